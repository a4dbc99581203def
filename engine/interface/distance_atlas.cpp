#include "engine/interface/distance_atlas.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include FT_OUTLINE_H

#include "engine/drawing/gl/texture.h"
#include "engine/interface/font.h"
#include "engine/log/log.h"

namespace engine {

namespace {

// The shape is first drawn with this many pixels for a texel, which keeps thin strokes and corners true.
constexpr int fineness = 2;

constexpr float far = 1e10f;

struct Memory {
    std::vector<float> line;
    std::vector<int> apex;     // of each parabola of the envelope
    std::vector<float> start;  // where it begins to be the lowest
};

// Squared distances to the nearest pixel of a line, when `values` are the squared distances that lie in the other
// direction: the lower envelope of one parabola for each pixel.
void SpreadAlongLine(float* values, int count, int step, Memory& memory) {
    auto& [line, apex, start] = memory;
    for (int i = 0; i < count; ++i) line[i] = values[i * step];
    int last = 0;
    apex[0] = 0;
    start[0] = -far;
    start[1] = far;
    for (int i = 1; i < count; ++i) {
        float meeting;
        do {
            const int other = apex[last];
            const float squares = static_cast<float>(i * i - other * other);
            meeting = (line[i] - line[other] + squares) / static_cast<float>(2 * (i - other));
        } while (meeting <= start[last] && --last >= 0);
        ++last;
        apex[last] = i;
        start[last] = meeting;
        start[last + 1] = far;
    }
    for (int i = 0, k = 0; i < count; ++i) {
        while (start[k + 1] < static_cast<float>(i)) ++k;
        const float way = static_cast<float>(i - apex[k]);
        values[i * step] = line[apex[k]] + way * way;
    }
}

void Spread(std::vector<float>& grid, int width, int height) {
    const std::size_t longest = std::max(width, height) + 1;
    Memory memory{std::vector<float>(longest), std::vector<int>(longest), std::vector<float>(longest + 1)};
    for (int x = 0; x < width; ++x) SpreadAlongLine(&grid[x], height, width, memory);
    for (int y = 0; y < height; ++y) SpreadAlongLine(&grid[y * width], width, 1, memory);
}

}

DistanceAtlas::DistanceAtlas() : texels(width * height, 0) {}
DistanceAtlas::~DistanceAtlas() = default;

bool DistanceAtlas::FindPlace(int cellWidth, int cellHeight, int& x, int& y) {
    if (shelfX + cellWidth > width) {
        shelfY += shelfHeight;
        shelfX = shelfHeight = 0;
    }
    while (shelfY + cellHeight > height) {
        if (height == highest) return false;
        height *= 2;
        texels.resize(static_cast<std::size_t>(width) * height, 0);
        texture.reset();
    }
    x = shelfX;
    y = shelfY;
    shelfX += cellWidth;
    shelfHeight = std::max(shelfHeight, cellHeight);
    return true;
}

AtlasCell DistanceAtlas::Add(FT_Outline& outline) {
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    if (outline.n_points == 0 || box.xMax <= box.xMin) return {};
    const int left = static_cast<int>(box.xMin >> 6) - reach, low = static_cast<int>(box.yMin >> 6) - reach;
    const int cellWidth = static_cast<int>((box.xMax + 63) >> 6) + reach - left;
    const int cellHeight = static_cast<int>((box.yMax + 63) >> 6) + reach - low;
    int placeX = 0, placeY = 0;
    if (!FindPlace(cellWidth, cellHeight, placeX, placeY)) {
        Log::Error("The atlas of letters and icons is full; a new one stays invisible");
        return {};
    }

    const int fineWidth = cellWidth * fineness, fineHeight = cellHeight * fineness;
    std::vector<unsigned char> coverage(static_cast<std::size_t>(fineWidth) * fineHeight, 0);
    FT_Bitmap bitmap{};
    bitmap.rows = fineHeight;
    bitmap.width = fineWidth;
    bitmap.pitch = -fineWidth;  // the lowest row first
    bitmap.buffer = coverage.data();
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    bitmap.num_grays = 256;
    FT_Outline_Translate(&outline, -left * 64, -low * 64);
    const FT_Matrix finer{fineness << 16, 0, 0, fineness << 16};
    FT_Outline_Transform(&outline, &finer);
    FT_Outline_Get_Bitmap(Font::Library(), &outline, &bitmap);

    std::vector<float> toShape(coverage.size()), toGround(coverage.size());
    for (std::size_t i = 0; i < coverage.size(); ++i) {
        const float share = static_cast<float>(coverage[i]) / 255;
        const float edge = 0.5f - share;  // where the edge runs through the pixel, seen from its middle
        toShape[i] = share <= 0 ? far : edge > 0 ? edge * edge : 0;
        toGround[i] = share >= 1 ? far : edge < 0 ? edge * edge : 0;
    }
    Spread(toShape, fineWidth, fineHeight);
    Spread(toGround, fineWidth, fineHeight);

    for (int y = 0; y < cellHeight; ++y) {
        for (int x = 0; x < cellWidth; ++x) {
            float distance = 0;
            for (int i = 0; i < fineness * fineness; ++i) {
                const int at = (y * fineness + i / fineness) * fineWidth + x * fineness + i % fineness;
                distance += std::sqrt(toShape[at]) - std::sqrt(toGround[at]);
            }
            distance /= fineness * fineness * fineness;
            const float value = std::clamp(0.5f - distance / range, 0.0f, 1.0f);
            const std::size_t at = static_cast<std::size_t>(placeY + y) * width + placeX + x;
            texels[at] = static_cast<std::uint8_t>(value * 255 + 0.5f);
        }
    }
    if (changedFrom == changedTo) changedFrom = placeY;
    changedFrom = std::min(changedFrom, placeY);
    changedTo = std::max(changedTo, placeY + cellHeight);

    // Half a texel less on each side, so that filtering never reaches the neighbour.
    const Vec2 place(placeX, placeY), corner(left, low), size(cellWidth, cellHeight);
    return {.source = Vec4(place + 0.5f, place + size - 0.5f), .area = {corner + 0.5f, corner + size - 0.5f}};
}

const gl::Texture& DistanceAtlas::Texture() {
    if (!texture) {
        texture = std::make_unique<gl::Texture>(width, height, gl::PixelFormat::Grey, texels.data());
    } else if (changedFrom < changedTo) {
        const std::uint8_t* rows = &texels[static_cast<std::size_t>(changedFrom) * width];
        texture->Write(0, changedFrom, width, changedTo - changedFrom, rows);
    }
    changedFrom = changedTo = 0;
    return *texture;
}

}
