#include <algorithm>
#include <cmath>
#include <string>

#include "engine/maps/flat_ground.h"
#include "engine/maps/ground_layers.h"

namespace engine {

namespace {

// What lies on top is drawn a little higher.
constexpr float bandHeight = 0.01f;
constexpr float layerStep = 0.004f;

// A band lies above those before it that it may touch, and no higher: what lies on the ground is to be seen on all of them.
std::vector<int> LayersOf(const std::vector<GroundBand>& bands) {
    std::vector<int> layers;
    for (const GroundBand& band : bands) {
        int layer = 0;
        for (std::size_t i = 0; i < layers.size(); ++i) {
            const GroundBand& below = bands[i];
            const Vec2 gap = glm::max(band.lowest - below.highest, below.lowest - band.highest) - (band.width + below.width) / 2;
            if (std::max(gap.x, gap.y) < 0) layer = std::max(layer, layers[i] + 1);
        }
        layers.push_back(layer);
    }
    return layers;
}

// What has the same colour may lie at the same height: where two meet it doesn't matter which is seen.
struct Heights {
    std::vector<float> ofBands;
    float above;  // all of them
};

Heights HeightsByColor(const std::vector<GroundBand>& bands, Paint GroundBand::*paint, float lowest) {
    std::vector<std::string> colors;
    Heights heights;
    for (const GroundBand& band : bands) {
        const std::string& color = (band.*paint).name;
        const auto layer = std::ranges::find(colors, color) - colors.begin();
        if (layer == std::ssize(colors) && !color.empty()) colors.push_back(color);
        heights.ofBands.push_back(lowest + layerStep * static_cast<float>(layer));
    }
    heights.above = lowest + layerStep * static_cast<float>(colors.size());
    return heights;
}

// A band or its edge: part of the flat ground, or above it.
class Strip {
public:
    Strip(FlatGround& flat, GroundMesh& ground, const GroundBand& band, const Paint& paint, float height)
        : flat(flat), ground(ground), isRaised(band.isRaised), color(ground.Color(paint)), height(height) {}

    void AddFace(std::initializer_list<Vec2> corners) {
        if (isRaised) ground.AddFlat(corners, height, color);
        else flat.AddFace(corners, height, color);
    }
    void AddOutline(Vec2 from, Vec2 to) {
        if (!isRaised) flat.AddOutline(from, to);
    }

private:
    FlatGround& flat;
    GroundMesh& ground;
    const bool isRaised;
    const std::uint32_t color;
    const float height;
};

// With more points where two are far apart: a corner makes the band narrower only nearby.
std::vector<Vec2> Divided(const std::vector<Vec2>& line) {
    std::vector<Vec2> points;
    for (std::size_t i = 0; i < line.size(); ++i) {
        const float length = i == 0 ? 0 : glm::distance(line[i - 1], line[i]);
        const int steps = std::max(1, static_cast<int>(std::ceil(length / GroundMesh::partSize)));
        for (int k = 1; k <= steps; ++k) {
            points.push_back(k == steps ? line[i] : glm::mix(line[i - 1], line[i], static_cast<float>(k) / static_cast<float>(steps)));
        }
    }
    return points;
}

void AddRoundEnd(Strip& strip, Vec2 middle, Vec2 side) {
    const int steps = std::clamp(static_cast<int>(glm::length(side) / 2), 6, 14);
    const Vec2 back{side.y, -side.x};
    const auto rim = [&](int i) {
        const float angle = glm::radians(180.0f) * static_cast<float>(i) / static_cast<float>(steps);
        return middle + side * std::cos(angle) + back * std::sin(angle);
    };
    for (int i = 0; i < steps; ++i) {
        strip.AddFace({middle, rim(i), rim(i + 1)});
        strip.AddOutline(rim(i), rim(i + 1));
    }
}

void AddBand(Strip strip, const GroundBand& band, float half) {
    const std::vector<Vec2> line = Divided(band.line);
    std::vector<Vec2> sides;  // to the right of each point; to the left it is the opposite
    const std::size_t count = line.size();
    for (std::size_t i = 0; i < count; ++i) {
        // The first point of a closed line is also its last.
        const std::size_t before = i > 0 ? i - 1 : band.isClosed ? count - 2 : 0;
        const std::size_t after = i + 1 < count ? i + 1 : band.isClosed ? 1 : i;
        const Vec2 way = Normalized(Normalized(line[i] - line[before]) + Normalized(line[after] - line[i]));
        sides.push_back(Vec2(way.y, -way.x) * half);
    }
    for (std::size_t i = 1; i < count; ++i) {
        const Vec2 a = line[i - 1], b = line[i];
        strip.AddFace({a + sides[i - 1], a - sides[i - 1], b - sides[i], b + sides[i]});
        strip.AddOutline(a + sides[i - 1], b + sides[i]);
        strip.AddOutline(a - sides[i - 1], b - sides[i]);
    }
    if (band.isClosed || count < 2) return;
    AddRoundEnd(strip, line.front(), sides.front());
    AddRoundEnd(strip, line.back(), -sides.back());
}

// One dash and one gap after the other, each dash straight, also in a bend.
void AddDashes(GroundMesh& ground, const GroundBand& band, float height) {
    const std::uint32_t color = ground.Color(band.dashes);
    float walked = 0, middle = band.dashLength / 2;
    for (std::size_t i = 1; i < band.line.size(); ++i) {
        const Vec2 a = band.line[i - 1], way = Normalized(band.line[i] - a);
        const Vec2 half = way * band.dashLength / 2.0f, side = Vec2(way.y, -way.x) * band.dashWidth / 2.0f;
        walked += glm::distance(a, band.line[i]);
        for (; middle <= walked; middle += 2 * band.dashLength) {
            const Vec2 place = band.line[i] - way * (walked - middle);
            ground.AddFlat({place - half + side, place - half - side, place + half - side, place + half + side}, height, color);
        }
    }
}

}

// All edges lie below all bands, so that roads run into each other, and all dashes above them.
void AddBands(const MapPlan& plan, FlatGround& flat, GroundMesh& ground) {
    const std::vector<GroundBand>& bands = plan.bands;
    if (bands.empty()) return;
    const std::vector<int> layers = LayersOf(bands);
    const Heights edges = HeightsByColor(bands, &GroundBand::edge, bandHeight);
    const float aboveBands = edges.above + layerStep * static_cast<float>(*std::ranges::max_element(layers) + 1);
    const Heights dashes = HeightsByColor(bands, &GroundBand::dashes, aboveBands);
    const auto forEach = [&](auto add) {  // from the top
        for (std::size_t i = bands.size(); i-- > 0;) add(bands[i], i);
    };
    forEach([&](const GroundBand& band, std::size_t i) {
        if (!band.dashes.name.empty()) AddDashes(ground, band, dashes.ofBands[i]);
    });
    forEach([&](const GroundBand& band, std::size_t i) {
        const float height = edges.above + layerStep * static_cast<float>(layers[i]);
        AddBand({flat, ground, band, band.color, height}, band, band.width / 2);
    });
    forEach([&](const GroundBand& band, std::size_t i) {
        if (!band.edge.name.empty()) AddBand({flat, ground, band, band.edge, edges.ofBands[i]}, band, band.width / 2 + band.edgeWidth);
    });
}

void AddBorder(const MapPlan& plan, FlatGround& flat, GroundMesh& ground) {
    if (plan.border.name.empty()) return;
    constexpr float half = 0.45f, onTop = 1;
    const Vec2 edge = plan.Size() / 2.0f;
    const auto addSide = [&](Vec2 from, Vec2 to) {
        const Vec2 low = from - half, high = to + half;
        const Vec2 corners[] = {low, {low.x, high.y}, high, {high.x, low.y}};
        flat.AddFace({corners[0], corners[1], corners[2], corners[3]}, onTop, ground.Color(plan.border));
        for (int i = 0; i < 4; ++i) flat.AddOutline(corners[i], corners[(i + 1) % 4]);
    };
    for (const float side : {-1.0f, 1.0f}) {
        addSide({-edge.x, side * edge.y}, {edge.x, side * edge.y});
        addSide({side * edge.x, -edge.y}, {side * edge.x, edge.y});
    }
}

}
