/*
 * Turns outlines from FreeType into cells of one grey texture. Add measures an outline, finds it a
 * place on a shelf, flattens its curves into short edges and leaves the rest to a job. The job
 * takes the distance to the nearest border for each texel, and the winding along its row to tell
 * inside from outside. Texture finishes the jobs, copies their cells into `texels` and uploads the
 * rows that changed. As `texels` stays in memory, a texture that was lost or outgrown can be made
 * again from it.
 */
#include "engine/interface/distance_atlas.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include FT_OUTLINE_H

#include "engine/drawing/gl/texture.h"
#include "engine/jobs/jobs.h"
#include "engine/log/log.h"

namespace engine {

namespace {

// IsBorder judges an edge by its middle alone, so a long line that runs partly inside another
// shape has to be judged in pieces.
constexpr float longestEdge = 6;  // texels

struct Edge {
    Vec2 from;
    Vec2 to;
};

// An outline as short straight edges, in texels.
class Edges {
public:
    explicit Edges(FT_Outline& outline) {
        // The functions get this object through the pointer handed to FT_Outline_Decompose, as
        // they can't capture anything. Returning 0 lets it go on. Shift and delta stay 0, so
        // coordinates arrive in 1/64 pixels.
        FT_Outline_Funcs steps{};
        steps.move_to = [](const FT_Vector* to, void* edges) { return Of(edges).Begin(ToTexels(to)); };
        steps.line_to = [](const FT_Vector* to, void* edges) { return Of(edges).Line(ToTexels(to)); };
        // A quadratic curve is exactly a cubic one whose control points lie two thirds of the way
        // to the bend: for 0, 3, 6 they are 2 and 4.
        steps.conic_to = [](const FT_Vector* bend, const FT_Vector* to, void* edges) {
            const Vec2 from = Of(edges).at, middle = ToTexels(bend), end = ToTexels(to);
            return Of(edges).Curve(glm::mix(from, middle, 2.0f / 3), glm::mix(end, middle, 2.0f / 3), end);
        };
        steps.cubic_to = [](const FT_Vector* first, const FT_Vector* second, const FT_Vector* to, void* edges) {
            return Of(edges).Curve(ToTexels(first), ToTexels(second), ToTexels(to));
        };
        FT_Outline_Decompose(&outline, &steps, this);
    }

    // How often the outline runs around a point; 0 is outside.
    int Winding(Vec2 point) const {
        // Follows a ray to the right and adds 1 for each edge that goes up, -1 for each that goes
        // down.
        int winding = 0;
        for (const Edge& edge : all) {
            if (Crosses(edge, point.y) && CrossingOf(edge, point.y) > point.x) winding += DirectionOf(edge);
        }
        return winding;
    }

    // Only one side of the comparison includes equality, so a ray through a corner that two edges
    // share isn't counted twice. Level edges never cross, which keeps CrossingOf from dividing by
    // zero: ask here before calling it.
    static bool Crosses(const Edge& edge, float y) { return (edge.from.y <= y) != (edge.to.y <= y); }
    static float CrossingOf(const Edge& edge, float y) {
        return edge.from.x + (edge.to.x - edge.from.x) * (y - edge.from.y) / (edge.to.y - edge.from.y);
    }
    static int DirectionOf(const Edge& edge) { return edge.from.y <= edge.to.y ? 1 : -1; }

    // Where shapes overlap, an edge may run inside; it's no border then.
    bool IsBorder(const Edge& edge) const {
        // Looks 0.02 texels to either side of the middle. Only where one side is outside and the
        // other isn't does the edge bound the shape.
        const Vec2 way = edge.to - edge.from;
        const Vec2 aside = Vec2(-way.y, way.x) * (0.02f / std::max(glm::length(way), 0.001f));
        const Vec2 middle = (edge.from + edge.to) * 0.5f;
        return (Winding(middle + aside) == 0) != (Winding(middle - aside) == 0);
    }

    std::vector<Edge> all;

private:
    static Edges& Of(void* edges) { return *static_cast<Edges*>(edges); }
    static Vec2 ToTexels(const FT_Vector* point) { return Vec2(point->x, point->y) / 64.0f; }

    int Begin(Vec2 to) {
        at = to;
        return 0;
    }
    int Line(Vec2 to) {
        const int parts = std::max(1, static_cast<int>(std::ceil(glm::length(to - at) / longestEdge)));
        // A copy, because Add moves `at` along with each piece. A line of 15 texels becomes 3
        // pieces of 5.
        const Vec2 from = at;
        for (int i = 1; i <= parts; ++i) Add(glm::mix(from, to, static_cast<float>(i) / static_cast<float>(parts)));
        return 0;
    }
    int Curve(Vec2 first, Vec2 second, Vec2 to) {
        const Vec2 from = at;
        // The way over the control points is never shorter than the curve. There is about one
        // piece for every 2 texels of it, so 30 gives 15.
        const float length = glm::length(first - from) + glm::length(second - first) + glm::length(to - second);
        const int parts = std::clamp(static_cast<int>(length / 2), 2, 48);
        for (int i = 1; i <= parts; ++i) {
            const float t = static_cast<float>(i) / static_cast<float>(parts), rest = 1 - t;
            Add(from * (rest * rest * rest) + first * (3 * rest * rest * t) + second * (3 * rest * t * t) + to * (t * t * t));
        }
        return 0;
    }
    void Add(Vec2 to) {
        // Edges without length are dropped, as SquaredDistances divides by the length.
        if (to != at) all.push_back({at, to});
        at = to;
    }

    Vec2 at{0};
};

// So many texels of a row are worked out at once: without a branch and for a fixed number, compilers do so.
constexpr int strip = 8;

// One for each texel of a cell whose lower left corner lies there, row by row; a row is filled up to whole strips. Those out of
// reach are all as far.
std::vector<float> SquaredDistances(const Edges& edges, Vec2 corner, int rowLength, int height) {
    constexpr float farthest = DistanceAtlas::reach;
    std::vector<float> distances(static_cast<std::size_t>(rowLength) * height, farthest * farthest);
    for (const Edge& edge : edges.all) {
        if (!edges.IsBorder(edge)) continue;
        const float half = glm::distance(edge.from, edge.to) * 0.5f;
        // Shifted by the corner and half a texel, so that whole numbers x and y below stand for
        // the centres of texels.
        const Vec2 along = (edge.to - edge.from) / (2 * half), middle = (edge.from + edge.to) * 0.5f - corner - 0.5f;
        const glm::ivec2 from(glm::max(glm::min(edge.from, edge.to) - corner - farthest, 0.0f));
        const glm::ivec2 to(glm::min(glm::max(edge.from, edge.to) - corner + farthest + 1.0f, Vec2(rowLength, height)));
        for (int y = from.y; y < to.y; ++y) {
            const float up = static_cast<float>(y) - middle.y;
            // Starts at a whole strip, so 13 becomes 8. As rowLength is a multiple of `strip`, the
            // last one still ends within the row.
            for (int x = from.x / strip * strip; x < to.x; x += strip) {
                float* const texels = &distances[static_cast<std::size_t>(y) * rowLength + x];
                const float start = static_cast<float>(x) - middle.x;
                for (int i = 0; i < strip; ++i) {
                    const float right = start + static_cast<float>(i);
                    // The distance splits into a part across the edge and a part beyond its end.
                    // With `half` 3, a texel 5 along from the middle and 2 aside is 2 past the
                    // end: 4 + 4 = 8, squared. Adding the absolute value and halving turns a
                    // negative `past` into 0 without a branch.
                    const float aside = right * along.y - up * along.x;
                    const float past = std::abs(right * along.x + up * along.y) - half;  // the edge's end
                    const float beyond = (past + std::abs(past)) * 0.5f;                 // or 0
                    const float distance = aside * aside + beyond * beyond;
                    texels[i] = distance < texels[i] ? distance : texels[i];
                }
            }
        }
    }
    return distances;
}

struct Crossing {
    float x;
    int direction;
    bool operator<(const Crossing& other) const { return x < other.x; }
};

// Where the outline crosses the middle of each row, from the left.
std::vector<std::vector<Crossing>> Crossings(const Edges& edges, float low, int height) {
    std::vector<std::vector<Crossing>> rows(height);
    for (const Edge& edge : edges.all) {
        const auto [lowest, highest] = std::minmax(edge.from.y, edge.to.y);
        // With `low` 0, an edge from 1.2 to 3.6 gets rows 1 to 3. Crosses then decides for the
        // middle of each.
        const int end = std::min(height, static_cast<int>(highest - low + 1));
        for (int y = std::max(0, static_cast<int>(lowest - low)); y < end; ++y) {
            const float middle = low + static_cast<float>(y) + 0.5f;
            if (Edges::Crosses(edge, middle)) rows[y].push_back({Edges::CrossingOf(edge, middle), Edges::DirectionOf(edge)});
        }
    }
    for (std::vector<Crossing>& row : rows) std::sort(row.begin(), row.end());
    return rows;
}

// The texels themselves: grey at the edge, brighter inside.
std::vector<std::uint8_t> TexelsOf(const Edges& edges, Vec2 corner, int width, int height) {
    const int rowLength = (width + strip - 1) / strip * strip;
    const std::vector<float> distances = SquaredDistances(edges, corner, rowLength, height);
    const std::vector<std::vector<Crossing>> crossings = Crossings(edges, corner.y, height);
    std::vector<std::uint8_t> texels(static_cast<std::size_t>(width) * height);
    auto texel = texels.begin();
    for (int y = 0; y < height; ++y) {
        const float* const row = &distances[static_cast<std::size_t>(y) * rowLength];
        int winding = 0;
        auto next = crossings[y].begin();
        for (int x = 0; x < width; ++x) {
            // The crossings are sorted, so one pass serves the whole row. It counts from the left,
            // where Winding counts to the right; for closed outlines both are zero at the same
            // places.
            for (; next != crossings[y].end() && next->x <= corner.x + static_cast<float>(x) + 0.5f; ++next) winding += next->direction;
            const float distance = std::sqrt(row[x]);
            // The edge itself is 0.5. A texel 6 pixels inside gets 0.5 + 6 / 24 = 0.75, stored as
            // 191; at 12 pixels or more it's fully white inside and black outside.
            const float value = 0.5f + (winding != 0 ? distance : -distance) / DistanceAtlas::range;
            *texel++ = static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
        }
    }
    return texels;
}

}

// Has its own edges and texels, so the work touches neither FreeType's outline nor the atlas.
struct DistanceAtlas::Cell final : Job {
    Cell(Edges edges, Vec2 corner, glm::ivec2 place, glm::ivec2 size) : edges(std::move(edges)), corner(corner), place(place), size(size) {}
    void Work() override { texels = TexelsOf(edges, corner, size.x, size.y); }

    Edges edges;
    Vec2 corner;  // of the outline's pixels
    glm::ivec2 place, size;
    std::vector<std::uint8_t> texels;
};

DistanceAtlas::DistanceAtlas() {
    texels.reserve(width * highest);  // room that isn't used yet costs nothing, but moving would
}
DistanceAtlas::~DistanceAtlas() = default;

// Cells stand side by side on a shelf as high as its highest cell; when a row is full, the next
// shelf begins above it.
bool DistanceAtlas::FindPlace(int cellWidth, int cellHeight, int& x, int& y) {
    if (cellWidth > width || cellHeight > highest) return false;
    if (shelfX + cellWidth > width) {
        shelfY += shelfHeight;
        shelfX = shelfHeight = 0;
    }
    while (shelfY + cellHeight > height) {
        if (height == highest) return false;
        // Only the height grows, so places given out before stay valid. The texture is dropped
        // here, and Texture makes one of the new size.
        height *= 2;
        texture.reset();
    }
    x = shelfX;
    y = shelfY;
    shelfX += cellWidth;
    shelfHeight = std::max(shelfHeight, cellHeight);
    // New texels are 0, which reads as far outside, so gaps on a shelf stay invisible.
    texels.resize(static_cast<std::size_t>(width) * (shelfY + shelfHeight));
    return true;
}

AtlasCell DistanceAtlas::Add(FT_Outline& outline) {
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    // A space, for example, has no points; it gets an empty cell and takes no room.
    if (outline.n_points == 0 || box.xMax <= box.xMin) return {};
    // Rounds down to whole pixels, and up at the other side, then adds `reach` all around. From
    // xMin -10 and xMax 650 come -13 and 23, so the cell is 36 wide.
    const int left = static_cast<int>(box.xMin >> 6) - reach, low = static_cast<int>(box.yMin >> 6) - reach;
    const int cellWidth = static_cast<int>((box.xMax + 63) >> 6) + reach - left;
    const int cellHeight = static_cast<int>((box.yMax + 63) >> 6) + reach - low;
    int placeX = 0, placeY = 0;
    if (!FindPlace(cellWidth, cellHeight, placeX, placeY)) {
        Log::Error("The atlas of letters and icons has no room for one of {} x {} texels; it stays invisible", cellWidth, cellHeight);
        return {};
    }

    const Vec2 corner(left, low);
    begun.push_back(std::make_shared<Cell>(Edges(outline), corner, glm::ivec2(placeX, placeY), glm::ivec2(cellWidth, cellHeight)));
    Jobs::Add(begun.back());

    // Half a texel less on each side, so that filtering never reaches the neighbour.
    const Vec2 place(placeX, placeY), size(cellWidth, cellHeight);
    return {.source = Vec4(place + 0.5f, place + size - 0.5f), .area = {corner + 0.5f, corner + size - 0.5f}};
}

void DistanceAtlas::Finish(Cell& cell) {
    cell.Job::Finish();
    for (int y = 0; y < cell.size.y; ++y) {
        const auto row = cell.texels.begin() + static_cast<std::ptrdiff_t>(y) * cell.size.x;
        std::copy(row, row + cell.size.x, texels.begin() + static_cast<std::ptrdiff_t>(cell.place.y + y) * width + cell.place.x);
    }
    // Equal means that no rows are waiting. Without this, the 0 left by the last upload would win
    // the minimum, and all rows from the bottom up would go again.
    if (changedFrom == changedTo) changedFrom = cell.place.y;
    changedFrom = std::min(changedFrom, cell.place.y);
    changedTo = std::max(changedTo, cell.place.y + cell.size.y);
}

void DistanceAtlas::LoseTexture() { texture.reset(); }

const gl::Texture& DistanceAtlas::Texture() {
    // Only here do finished cells get into `texels`, so Add may resize it while jobs still run.
    for (const std::shared_ptr<Cell>& cell : begun) Finish(*cell);
    begun.clear();
    if (!texture) {
        texture = std::make_unique<gl::Texture>(width, height, gl::PixelFormat::Grey);
        // A new texture has nothing yet, so all rows in use count as changed. If nothing was ever
        // added the range is empty, and `texels` isn't touched.
        changedFrom = 0;
        changedTo = shelfY + shelfHeight;
    }
    if (changedFrom < changedTo) {
        const std::uint8_t* rows = &texels[static_cast<std::size_t>(changedFrom) * width];
        texture->Write(0, changedFrom, width, changedTo - changedFrom, rows);
    }
    changedFrom = changedTo = 0;
    return *texture;
}

}
