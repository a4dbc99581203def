/*
 * Covers the ground with flat faces of one kind each, by asking for the kind at a grid of points
 * in each cell. A cell whose points agree becomes one square; otherwise it goes row by row, with
 * squares where a row stays plain and pairs of triangles where it doesn't, cut where kinds meet.
 * AddCells lays fine cells over the map and one cell around it, and coarser ones further out.
 */
#include <array>

#include "engine/maps/ground_kinds.h"
#include "engine/maps/ground_layers.h"

namespace engine {

namespace {

constexpr float overlap = 0.01f;  // of neighbours: no hairline shows between them

// Cuts cells into faces of one kind each.
class CellCutter {
public:
    CellCutter(const MapPlan& plan, GroundMesh& ground) : kinds(plan), ground(ground) {}

    // With 6 steps a cell has 7 x 7 points, the last ones where the next cell's begin.
    template<int steps>  // how finely borders are cut
    void AddCell(Vec2 middle, Vec2 size) {
        std::array<std::array<Point, steps + 1>, steps + 1> points;
        const Vec2 start = middle - size / 2.0f;
        bool isUniform = true;
        for (int y = 0; y <= steps; ++y) {
            for (int x = 0; x <= steps; ++x) {
                points[y][x] = kinds.At(start + Vec2(x, y) * size / static_cast<float>(steps));
                isUniform = isUniform && points[y][x].label == points[0][0].label;
            }
        }
        // Only the points are compared, so a patch that lies wholly between them goes unnoticed.
        if (isUniform) return AddSquare(start, start + size, points[0][0].label);
        for (int y = 0; y < steps; ++y) AddRow(points[y], points[y + 1]);
    }

private:
    using Point = GroundKinds::Point;
    using Label = GroundKinds::Label;

    template<std::size_t count> void AddRow(const std::array<Point, count>& upper, const std::array<Point, count>& lower) {
        for (std::size_t x = 0; x + 1 < count;) {
            // As far as the row goes on without a border, it is one square.
            const Label own = upper[x].label;
            // With labels A A A B above and A A A A below, columns 0 to 2 become one square, and
            // two triangles fill the rest.
            const auto isPlain = [&](std::size_t at) { return upper[at].label == own && lower[at].label == own; };
            std::size_t end = x;
            while (end + 1 < count && isPlain(end) && isPlain(end + 1)) ++end;
            if (end > x) {
                AddSquare(upper[x].place, lower[end].place, own);
                x = end;
                continue;
            }
            AddTriangle(upper[x], lower[x], lower[x + 1]);
            AddTriangle(upper[x], lower[x + 1], upper[x + 1]);
            ++x;
        }
    }

    // Its neighbours have the same colour where they meet.
    void AddSquare(Vec2 from, Vec2 to, Label label) {
        from -= overlap;
        to += overlap;
        AddFace({from, {from.x, to.y}, to, {to.x, from.y}}, label);
    }

    void AddTriangle(const Point& a, const Point& b, const Point& c) {
        if (a.label == b.label && b.label == c.label) return AddFace({a.place, b.place, c.place}, a.label);
        // The corners are passed on in turned order, not swapped, so the faces keep going round
        // the same way.
        if (a.label == b.label) return AddCut(c, a, b);
        if (b.label == c.label) return AddCut(a, b, c);
        if (c.label == a.label) return AddCut(b, c, a);
        // Three kinds meet in the middle, and each gets the four-cornered piece at its own point.
        const Vec2 middle = (a.place + b.place + c.place) / 3.0f;
        const Vec2 ab = kinds.Border(a, b), bc = kinds.Border(b, c), ca = kinds.Border(c, a);
        AddFace({a.place, ab, middle, ca}, a.label);
        AddFace({b.place, bc, middle, ab}, b.label);
        AddFace({c.place, ca, middle, bc}, c.label);
    }
    // `tip` differs from the two others, which are alike.
    void AddCut(const Point& tip, const Point& b, const Point& c) {
        const Vec2 toB = kinds.Border(tip, b), toC = kinds.Border(tip, c);
        AddFace({tip.place, toB, toC}, tip.label);
        AddFace({toB, b.place, c.place, toC}, b.label);
    }

    void AddFace(std::initializer_list<Vec2> corners, Label label) { ground.AddFlat(corners, 0, ground.Color(kinds.PaintOf(label))); }

    const GroundKinds kinds;
    GroundMesh& ground;
};

// In large cells, but not too large, as fog is worked out at their corners.
void AddField(CellCutter& cutter, Vec2 from, Vec2 to) {
    // Rounded up, so cells are at most 2 * partSize wide and fill the field exactly.
    const Vec2 count = glm::ceil((to - from) / (2 * GroundMesh::partSize)), size = (to - from) / count;
    for (float y = 0; y < count.y; ++y) {
        for (float x = 0; x < count.x; ++x) cutter.AddCell<3>(from + (Vec2(x, y) + 0.5f) * size, size);
    }
}

void AddFieldsAround(CellCutter& cutter, Vec2 inner, Vec2 outer) {
    // The first two take the full width with the corners, the others only the height between them,
    // so the corners aren't laid twice.
    AddField(cutter, -outer, {outer.x, -inner.y});
    AddField(cutter, {-outer.x, inner.y}, outer);
    AddField(cutter, {-outer.x, -inner.y}, {-inner.x, inner.y});
    AddField(cutter, {inner.x, -inner.y}, {outer.x, inner.y});
}

}

void AddCells(const MapPlan& plan, GroundMesh& ground) {
    CellCutter cutter(plan, ground);
    // The loop below already goes one cell past the map, from row -1 to plan.Rows(), so more is
    // needed only when the ground reaches further.
    if (plan.beyond > plan.cell) AddFieldsAround(cutter, ground.inner, ground.outer);
    for (int row = -1; row <= plan.Rows(); ++row) {
        for (int column = -1; column <= plan.Columns(); ++column) cutter.AddCell<6>(plan.CellMiddle(column, row), Vec2(plan.cell));
    }
}

}
