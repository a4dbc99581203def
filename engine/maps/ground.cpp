#include "engine/maps/ground.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/maths/random.h"

namespace engine {

namespace {

// What lies on top is drawn a little higher.
constexpr float bandHeight = 0.01f;
constexpr float layerStep = 0.004f;

constexpr float partSize = 20;  // units; smaller ones leave out more of what isn't in view, and take longer to look through
constexpr float overlap = 0.01f;  // of neighbours: no hairline shows between them

class GroundMaker {
public:
    explicit GroundMaker(const MapPlan& plan) : plan(plan), palette(plan.Colors()) {}

    Mesh Make() {
        AddSurroundings();
        for (int row = -1; row <= plan.Rows(); ++row) {
            for (int column = -1; column <= plan.Columns(); ++column) AddCell<6>(plan.CellMiddle(column, row), Vec2(plan.cell));
        }
        for (const GroundRidges& ridges : plan.ridges) AddRidges(ridges);
        for (const GroundTufts& tufts : plan.tufts) AddTufts(tufts);
        // All edges lie below all bands, so that roads run into each other, and all dashes above them.
        float height = bandHeight;
        ForEachColor(&GroundBand::edge, height, [&](const GroundBand& band, float layer) {
            AddBand(band, band.width / 2 + band.edgeWidth, layer, band.edge);
        });
        const std::vector<int> layers = Layers();
        for (std::size_t i = 0; i < layers.size(); ++i) {
            AddBand(plan.bands[i], plan.bands[i].width / 2, height + layerStep * static_cast<float>(layers[i]), plan.bands[i].color);
        }
        if (!layers.empty()) height += layerStep * static_cast<float>(*std::ranges::max_element(layers) + 1);
        ForEachColor(&GroundBand::dashes, height, [&](const GroundBand& band, float layer) { AddDashes(band, layer); });
        for (auto* const all : {&parts, &partsAround}) {
            for (std::vector<std::uint32_t>& part : *all) {
                TurnOver(part);
                mesh.AddPart(part);
            }
        }
        mesh.ComputeBounds();
        mesh.ShrinkToFit();
        return std::move(mesh);
    }

private:
    // What lies on top has come last. Drawn first, it spares the work on what it hides.
    static void TurnOver(std::vector<std::uint32_t>& part) {
        std::ranges::reverse(part);
        for (std::size_t i = 0; i < part.size(); i += 3) std::swap(part[i], part[i + 2]);  // still clockwise
    }

    // A band lies above those before it that it may touch, and no higher: what lies on the ground is to be seen on all of them.
    std::vector<int> Layers() const {
        std::vector<int> layers;
        for (const GroundBand& band : plan.bands) {
            int layer = 0;
            for (std::size_t i = 0; i < layers.size(); ++i) {
                const GroundBand& below = plan.bands[i];
                const Vec2 gap = glm::max(band.lowest - below.highest, below.lowest - band.highest) - (band.width + below.width) / 2;
                if (std::max(gap.x, gap.y) < 0) layer = std::max(layer, layers[i] + 1);
            }
            layers.push_back(layer);
        }
        return layers;
    }

    // What has the same colour may lie at the same height: where two meet it doesn't matter which is seen.
    template<class Add>
    void ForEachColor(Paint GroundBand::* paint, float& height, Add add) {
        std::vector<std::string> colors;
        for (const GroundBand& band : plan.bands) {
            const std::string& color = (band.*paint).name;
            if (color.empty()) continue;
            const auto layer = std::ranges::find(colors, color) - colors.begin();
            if (layer == std::ssize(colors)) colors.push_back(color);
            add(band, height + layerStep * static_cast<float>(layer));
        }
        height += layerStep * static_cast<float>(colors.size());
    }

    enum Part { Whole, Edge, Patches };
    struct Label {
        int kind;
        Part part;
        bool operator==(const Label&) const = default;
    };
    struct Point {
        Vec2 place;
        MapPlan::Blend blend;
        Label label;
    };

    std::uint32_t Color(const Paint& paint) const { return PackColor(Vec3(palette.Find(paint.name))); }

    std::uint32_t Color(Label label) const {
        const GroundKind& kind = plan.kinds[label.kind];
        return Color(label.part == Edge ? kind.edge : label.part == Patches ? kind.patches : kind.color);
    }

    struct Corner {
        Vec2 place;
        float height;
        std::uint32_t color;
        bool operator==(const Corner&) const = default;

        struct Hash {
            std::size_t operator()(const Corner& corner) const {
                const auto* const bytes = reinterpret_cast<const char*>(&corner);
                return std::hash<std::string_view>{}({bytes, sizeof(Corner)});
            }
        };
    };

    // The indices of what lies there. What is larger than a part comes first, among all that is.
    std::vector<std::uint32_t>& PartOf(Vec2 from, Vec2 to) {
        const Vec2 extent = glm::abs(to - from), middle = (from + to) / 2.0f;
        if (glm::any(glm::greaterThan(glm::abs(middle), inner))) {
            const Vec2 share = (middle + outer) / (2.0f * outer);
            const glm::ivec2 part = glm::clamp(glm::ivec2(share * static_cast<float>(partsAcross)), 0, partsAcross - 1);
            return partsAround[part.x + part.y * partsAcross];
        }
        if (std::max(extent.x, extent.y) > 2 * partSize) return parts.front();
        const glm::ivec2 last = partCounts - 1;
        const glm::ivec2 part = glm::clamp(glm::ivec2((middle + plan.Size() * 0.5f) / partSize), glm::ivec2(0), last);
        return parts[1 + part.x + part.y * partCounts.x];
    }

    // Flat, corners clockwise seen from above.
    void AddFace(std::initializer_list<Vec2> corners, float height, std::uint32_t color) {
        Vec2 lowest = *corners.begin(), highest = lowest;
        for (const Vec2 corner : corners) {
            lowest = glm::min(lowest, corner);
            highest = glm::max(highest, corner);
        }
        std::vector<std::uint32_t>& part = PartOf(lowest, highest);
        const auto indexOf = [&](Vec2 corner) {
            const auto next = static_cast<std::uint32_t>(mesh.vertices.size());
            const auto [found, isNew] = flatCorners.try_emplace({corner, height, color}, next);
            if (isNew) mesh.vertices.push_back({{corner.x, height, corner.y}, up, color});
            return found->second;
        };
        const Vec2* const all = corners.begin();
        for (std::size_t i = 2; i < corners.size(); ++i) {
            part.insert(part.end(), {indexOf(all[0]), indexOf(all[i - 1]), indexOf(all[i])});
        }
    }
    // Its neighbours have the same colour where they meet.
    void AddSquare(Vec2 from, Vec2 to, std::uint32_t color) {
        from -= overlap;
        to += overlap;
        AddFace({from, {from.x, to.y}, to, {to.x, from.y}}, 0, color);
    }

    // How strongly a kind, its edge or its patches claim a place. The greatest wins, and borders run where two are equal:
    // the edge takes over where the kind itself has less than a half.
    float Claim(Label label, const Point& point) const {
        const GroundKind& kind = plan.kinds[label.kind];
        const float part = point.blend.PartOf(kind.sign[0]);
        const bool hasEdge = !kind.edge.name.empty();
        const float edge = hasEdge ? 2 * kind.edgeWidth / plan.cell : 0;
        if (label.part == Edge) return part + edge;
        const float own = hasEdge ? 5 * part - 2 + edge : part;
        if (label.part == Whole) return own;
        const Vec2 p = point.place;
        const float wave = std::sin(p.x * 0.061f + std::sin(p.y * 0.043f) * 1.7f) +
                           std::sin(p.y * 0.078f + std::sin(p.x * 0.037f) * 2);
        return own + (wave - 0.5f) * 0.2f;
    }

    Point PointAt(Vec2 place) const {
        Point point{place, plan.BlendAt(place), {0, Whole}};
        float most = -1;
        for (int kind = 0; kind < static_cast<int>(plan.kinds.size()); ++kind) {
            const GroundKind& ground = plan.kinds[kind];
            if (point.blend.PartOf(ground.sign[0]) <= 0) continue;
            for (const Part part : {Whole, Edge, Patches}) {
                if ((part == Edge && ground.edge.name.empty()) || (part == Patches && ground.patches.name.empty())) continue;
                const float claim = Claim({kind, part}, point);
                if (claim <= most) continue;
                most = claim;
                point.label = {kind, part};
            }
        }
        return point;
    }

    // Where the border between the labels of two points cuts the line from one to the other.
    Vec2 Border(const Point& a, const Point& b) const {
        const float atA = Claim(a.label, a) - Claim(b.label, a), atB = Claim(b.label, b) - Claim(a.label, b);
        return glm::mix(a.place, b.place, atA + atB > 0 ? atA / (atA + atB) : 0.5f);
    }

    void AddTriangle(const Point& a, const Point& b, const Point& c) {
        if (a.label == b.label && b.label == c.label) return AddFace({a.place, b.place, c.place}, 0, Color(a.label));
        if (a.label == b.label) return AddCut(c, a, b);
        if (b.label == c.label) return AddCut(a, b, c);
        if (c.label == a.label) return AddCut(b, c, a);
        const Vec2 middle = (a.place + b.place + c.place) / 3.0f, ab = Border(a, b), bc = Border(b, c), ca = Border(c, a);
        AddFace({a.place, ab, middle, ca}, 0, Color(a.label));
        AddFace({b.place, bc, middle, ab}, 0, Color(b.label));
        AddFace({c.place, ca, middle, bc}, 0, Color(c.label));
    }
    // `tip` differs from the two others, which are alike.
    void AddCut(const Point& tip, const Point& b, const Point& c) {
        const Vec2 toB = Border(tip, b), toC = Border(tip, c);
        AddFace({tip.place, toB, toC}, 0, Color(tip.label));
        AddFace({toB, b.place, c.place, toC}, 0, Color(b.label));
    }

    template<int stepsInCell>  // how finely borders are cut
    void AddCell(Vec2 middle, Vec2 size) {
        std::array<std::array<Point, stepsInCell + 1>, stepsInCell + 1> points;
        const Vec2 start = middle - size / 2.0f;
        bool isUniform = true;
        for (int y = 0; y <= stepsInCell; ++y) {
            for (int x = 0; x <= stepsInCell; ++x) {
                points[y][x] = PointAt(start + Vec2(x, y) * size / static_cast<float>(stepsInCell));
                isUniform = isUniform && points[y][x].label == points[0][0].label;
            }
        }
        if (isUniform) return AddSquare(start, start + size, Color(points[0][0].label));
        for (int y = 0; y < stepsInCell; ++y) {
            for (int x = 0; x < stepsInCell;) {
                // As far as the row goes on without a border, it is one square.
                const Label own = points[y][x].label;
                const auto isPlain = [&](int at) { return points[y][at].label == own && points[y + 1][at].label == own; };
                int end = x;
                while (end < stepsInCell && isPlain(end) && isPlain(end + 1)) ++end;
                if (end > x) {
                    AddSquare(points[y][x].place, points[y + 1][end].place, Color(points[y][x].label));
                    x = end;
                    continue;
                }
                AddTriangle(points[y][x], points[y + 1][x], points[y + 1][x + 1]);
                AddTriangle(points[y][x], points[y + 1][x + 1], points[y][x + 1]);
                ++x;
            }
        }
    }

    // Four fields around the plan.
    void AddSurroundings() {
        if (plan.beyond <= plan.cell) return;
        AddField(-outer, {outer.x, -inner.y});
        AddField({-outer.x, inner.y}, outer);
        AddField({-outer.x, -inner.y}, {-inner.x, inner.y});
        AddField({inner.x, -inner.y}, {outer.x, inner.y});
    }
    // In large cells, but not too large, as fog is worked out at their corners.
    void AddField(Vec2 from, Vec2 to) {
        const Vec2 count = glm::ceil((to - from) / (2 * partSize)), size = (to - from) / count;
        for (float y = 0; y < count.y; ++y) {
            for (float x = 0; x < count.x; ++x) AddCell<3>(from + (Vec2(x, y) + 0.5f) * size, size);
        }
    }

    // With more points where two are far apart: light is worked out at the corners of faces.
    static std::vector<Vec2> Divided(const std::vector<Vec2>& line) {
        std::vector<Vec2> points;
        for (std::size_t i = 0; i < line.size(); ++i) {
            const int steps = i == 0 ? 1 : std::max(1, static_cast<int>(std::ceil(glm::distance(line[i - 1], line[i]) / partSize)));
            for (int k = 1; k <= steps; ++k) {
                points.push_back(k == steps ? line[i] : glm::mix(line[i - 1], line[i], static_cast<float>(k) / static_cast<float>(steps)));
            }
        }
        return points;
    }

    void AddBand(const GroundBand& band, float half, float height, const Paint& paint) {
        const std::uint32_t color = Color(paint);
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
            AddFace({a + sides[i - 1], a - sides[i - 1], b - sides[i], b + sides[i]}, height, color);
        }
        if (band.isClosed || count < 2) return;
        AddRoundEnd(line.front(), sides.front(), height, color);
        AddRoundEnd(line.back(), -sides.back(), height, color);
    }
    void AddRoundEnd(Vec2 middle, Vec2 side, float height, std::uint32_t color) {
        const int steps = std::clamp(static_cast<int>(glm::length(side) / 2), 6, 14);
        const Vec2 back{side.y, -side.x};
        const auto rim = [&](int i) {
            const float angle = glm::radians(180.0f) * static_cast<float>(i) / static_cast<float>(steps);
            return middle + side * std::cos(angle) + back * std::sin(angle);
        };
        for (int i = 0; i < steps; ++i) AddFace({middle, rim(i), rim(i + 1)}, height, color);
    }

    // One dash and one gap after the other, each dash straight, also in a bend.
    void AddDashes(const GroundBand& band, float height) {
        const std::uint32_t color = Color(band.dashes);
        float walked = 0, middle = band.dashLength / 2;
        for (std::size_t i = 1; i < band.line.size(); ++i) {
            const Vec2 a = band.line[i - 1], way = Normalized(band.line[i] - a);
            const Vec2 half = way * band.dashLength / 2.0f, side = Vec2(way.y, -way.x) * band.dashWidth / 2.0f;
            walked += glm::distance(a, band.line[i]);
            for (; middle <= walked; middle += 2 * band.dashLength) {
                const Vec2 place = band.line[i] - way * (walked - middle);
                AddFace({place - half + side, place - half - side, place + half - side, place + half + side}, height, color);
            }
        }
    }

    // With both its sides, or it would stick out over a shore.
    bool HasRidge(const GroundRidges& ridges, Vec2 place, Vec2 side) const {
        constexpr float certain = 0.75f;  // of a kind; with less, another's edge or patches may lie there
        const auto isOnIt = [&](Vec2 point) {
            const float part = plan.BlendAt(point).PartOf(ridges.on[0]);
            return part > certain || (part > 0 && plan.kinds[PointAt(point).label.kind].sign == ridges.on);
        };
        return isOnIt(place) && isOnIt(place + side) && isOnIt(place - side) && !plan.IsOnBand(place, ridges.width / 2);
    }

    void AddRidges(const GroundRidges& ridges) {
        const Vec2 half = plan.Size() / 2.0f;
        const Vec2 along = ridges.isAcross ? Vec2(0, 1) : Vec2(1, 0), across = ridges.isAcross ? Vec2(1, 0) : Vec2(0, 1);
        const float length = glm::dot(half, along), depth = glm::dot(half, across);
        const float step = std::max(ridges.width / 2, 0.5f);
        for (float row = -depth + ridges.gap / 2; row < depth; row += ridges.gap) {
            float start = 0;
            bool isInside = false;
            for (float at = -length; at <= length + step; at += step) {
                const bool has = at <= length && HasRidge(ridges, along * at + across * row, across * ridges.width / 2.0f);
                if (has && !isInside) start = at;
                if (!has && isInside && at - start > 2 * ridges.width) {
                    AddRidge(ridges, along * start + across * row, along * (at - step) + across * row);
                }
                isInside = has;
            }
        }
    }

    void AddRidge(const GroundRidges& ridges, Vec2 from, Vec2 to) {
        const Vec2 way = Normalized(to - from);
        const Vec2 side = Vec2(way.y, -way.x) * (ridges.width / 2);
        const Vec2 inner = side * 0.45f, in = way * (ridges.width / 3);
        const std::uint32_t color = Color(ridges.color), top = ridges.top.name.empty() ? color : Color(ridges.top);
        const float h = ridges.height;
        const auto low = [](Vec2 p) { return Vec3(p.x, 0, p.y); };
        const auto high = [h](Vec2 p) { return Vec3(p.x, h, p.y); };
        const auto add = [&](std::array<Vec3, 4> corners, std::uint32_t paint) {
            std::vector<std::uint32_t>& part = PartOf({corners[0].x, corners[0].z}, {corners[2].x, corners[2].z});
            const auto start = static_cast<std::uint32_t>(mesh.vertices.size());
            const Vec3 normal = Normalized(Normalized(glm::cross(corners[1] - corners[0], corners[2] - corners[0])) + up);
            for (const Vec3& corner : corners) mesh.vertices.push_back({corner, normal, paint});
            for (const std::uint32_t i : {0, 1, 2, 0, 2, 3}) part.push_back(start + i);
        };
        // From its first two corners to the other two, cut across as the bands are.
        const float steps = std::ceil(glm::distance(from, to) / partSize);
        const auto addLong = [&](const std::array<Vec3, 4>& corners, std::uint32_t paint) {
            const auto across = [&](float step) {
                return std::pair(glm::mix(corners[0], corners[3], step / steps), glm::mix(corners[1], corners[2], step / steps));
            };
            for (float step = 0; step < steps; ++step) {
                const auto [a, b] = across(step);
                const auto [d, c] = across(step + 1);
                add({a, b, c, d}, paint);
            }
        };
        addLong({high(from + in + inner), high(from + in - inner), high(to - in - inner), high(to - in + inner)}, top);
        addLong({low(from + side), high(from + in + inner), high(to - in + inner), low(to + side)}, color);
        addLong({low(to - side), high(to - in - inner), high(from + in - inner), low(from - side)}, color);
        add({low(from - side), high(from + in - inner), high(from + in + inner), low(from + side)}, color);
        add({low(to + side), high(to - in + inner), high(to - in - inner), low(to - side)}, color);
    }

    void AddTufts(const GroundTufts& tufts) {
        RandomStream random(static_cast<std::uint64_t>(plan.seed));
        const Vec2 half = plan.Size() / 2.0f;
        const int count = static_cast<int>(4 * half.x * half.y / tufts.each);
        for (int i = 0; i < count; ++i) {
            const Vec2 place{random.Float(-half.x, half.x), random.Float(-half.y, half.y)};
            if (tufts.on.find(plan.SignAt(place)) == tufts.on.npos || plan.IsOnBand(place, tufts.width)) continue;
            const auto isNear = [&](Vec2 clearing) { return glm::distance(clearing, place) < plan.clearingRadius; };
            if (std::ranges::any_of(plan.clearings, isNear)) continue;  // beds lie there, and someone weeds them
            for (int blade = 0; blade < tufts.blades; ++blade) {
                const float angle = random.Float(0, 6.28f);
                const Vec2 away{std::cos(angle), std::sin(angle)};
                const float height = random.Float(0.6f, 1) * tufts.height;
                AddBlade(place + away * tufts.width * 0.6f, away * tufts.height * 0.4f, tufts, height);
            }
        }
    }
    void AddBlade(Vec2 foot, Vec2 lean, const GroundTufts& tufts, float height) {
        std::vector<std::uint32_t>& part = PartOf(foot, foot);
        const std::uint32_t color = Color(tufts.color);
        const Vec3 tip{foot.x + lean.x, height, foot.y + lean.y};
        const auto corner = [&](int i) {
            const float angle = glm::radians(120.0f * static_cast<float>(i));
            return Vec3(foot.x + std::cos(angle) * tufts.width / 2, 0, foot.y + std::sin(angle) * tufts.width / 2);
        };
        for (int i = 0; i < 3; ++i) {
            const Vec3 a = corner(i), b = corner(i + 1);
            const Vec3 normal = Normalized(Normalized(glm::cross(tip - a, b - a)) + up);
            for (const Vec3& point : {a, tip, b}) {
                part.push_back(static_cast<std::uint32_t>(mesh.vertices.size()));
                mesh.vertices.push_back({point, normal, color});
            }
        }
    }

    static constexpr int partsAcross = 6;  // of the ground around the plan

    const MapPlan& plan;
    const Palette& palette;
    const Vec2 inner = plan.Size() / 2.0f + plan.cell;    // where the fields around it begin
    const Vec2 outer = plan.Size() / 2.0f + plan.beyond;  // and end
    std::vector<std::vector<std::uint32_t>> partsAround = std::vector<std::vector<std::uint32_t>>(partsAcross * partsAcross);
    const glm::ivec2 partCounts = glm::max(glm::ivec2(glm::ceil(plan.Size() / partSize)), glm::ivec2(1));
    std::vector<std::vector<std::uint32_t>> parts = std::vector<std::vector<std::uint32_t>>(1 + partCounts.x * partCounts.y);
    Mesh mesh;
    std::unordered_map<Corner, std::uint32_t, Corner::Hash> flatCorners;  // the index of each
};

}

Mesh MakeGround(const MapPlan& plan) {
    if (plan.kinds.empty() || plan.Rows() == 0) return {};
    return GroundMaker(plan).Make();
}

}
