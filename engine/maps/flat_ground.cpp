/*
 * Gathers coloured faces and the lines where colours may change, then turns them into one layer of
 * triangles at height 0. Faces and outlines must be added before Finish, which triangulates twice:
 * a sketch with all lines shows where colours really differ, and those borders, simplified, shape
 * the triangulation that is drawn. A triangle takes the colour found at its middle, from the
 * highest face there or else from the kinds. A face's height therefore only decides what hides
 * what.
 */
#include "engine/maps/flat_ground.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/surroundings.h"
#include "engine/maps/color_borders.h"

namespace engine {

namespace {

constexpr float longest = 20;                 // of triangles' sides: light, fog and broad patches are worked out at their corners
constexpr float longestAround = 2 * longest;  // of what is only seen from afar
constexpr float tolerance = 0.2f;             // of borders between kinds, which wander anyway
constexpr float outlineTolerance = 0.1f;      // of roads and paths, which would show it
constexpr float cellSize = 12;

std::vector<Vec2> SquareOf(Vec2 half) { return {half, {half.x, -half.y}, -half, {-half.x, half.y}, half}; }

// Negative when the corners go the way AddFace wants them: (0,0), (0,1), (1,0) gives -1.
float Turn(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

}

FlatGround::FlatGround(const MapPlan& plan, GroundMesh& ground)
    : plan(plan),
      ground(ground),
      kinds(plan, -ground.inner, ground.inner, plan.cell / 6),
      kindsAround(plan, -ground.outer, ground.outer, plan.cell / 1.5f),
      cellCounts(glm::ceil(2.0f * ground.outer / cellSize)),
      facesIn(cellCounts.x * cellCounts.y) {
    // Three colours in a row for each kind, in the order that ColorAt counts on: kind 2, part 1 is
    // at 3 * 2 + 1 = 7.
    for (const GroundKind& kind : plan.kinds) {
        for (const Paint* const paint : {&kind.color, &kind.edge, &kind.patches}) kindColors.push_back(ground.Color(*paint));
    }
}

void FlatGround::AddFace(std::initializer_list<Vec2> corners, float height, std::uint32_t color) {
    const Vec2* const all = corners.begin();
    const auto cellOf = [&](Vec2 place) {
        // Places beyond the ground go to the cells at its rim. FaceAt does the same, so it still
        // finds faces that stick out. With outer 100, x = -70 gives 30 / 12, which is cell 2.
        return glm::clamp(glm::ivec2((place + ground.outer) / cellSize), glm::ivec2(0), cellCounts - 1);
    };
    for (std::size_t i = 2; i < corners.size(); ++i) {
        const Vec2 a = all[0], b = all[i - 1], c = all[i];
        if (Turn(a, b, c) >= 0) continue;  // turned over, as on the inner side of a narrow bend
        // The face is listed in all cells that its bounding box touches, so FaceAt has to look
        // into one cell only.
        const glm::ivec2 first = cellOf(glm::min(a, glm::min(b, c))), last = cellOf(glm::max(a, glm::max(b, c)));
        for (int y = first.y; y <= last.y; ++y) {
            for (int x = first.x; x <= last.x; ++x) facesIn[x + y * cellCounts.x].push_back(static_cast<int>(faces.size()));
        }
        faces.push_back({{a, b, c}, height, color});
    }
}

void FlatGround::Finish() {
    // All lines are drawn first. Those that show, as colours differ beside them, are drawn once more with fewer points.
    std::ranges::copy(kinds.Borders(), std::back_inserter(lines));
    std::ranges::copy_if(kindsAround.Borders(), std::back_inserter(lines),
                         [&](const KindsGrid::Line& line) { return !IsInside(line.from) || !IsInside(line.to); });
    AddSquareOutline(ground.inner);
    AddSquareOutline(ground.outer);
    // Outlines may reach past the outer square, so both triangulations are made large enough for
    // the furthest line.
    Vec2 reach(0);
    for (const KindsGrid::Line& line : lines) reach = glm::max(reach, glm::max(glm::abs(line.from), glm::abs(line.to)));
    Triangulation sketch(std::max(reach.x, reach.y)), drawing(std::max(reach.x, reach.y));
    for (const KindsGrid::Line& line : lines) sketch.AddEdge(line.from, line.to);
    for (std::vector<Vec2>& line : BordersBetween(sketch, ColorsOf(sketch))) {
        Simplify(line, IsOutline(line) ? outlineTolerance : tolerance);
        AddBorder(line, drawing);
    }
    if (plan.haze > 0) {
        for (const float beyond : {0.0f, Surroundings::softness}) AddBorder(SquareOf(plan.Size() / 2.0f + beyond), drawing);
    }
    AddPointsBetween(drawing, longest, -ground.inner, ground.inner);
    // The finer points come first; where they lie close, this wider pass leaves out its own.
    AddPointsBetween(drawing, longestAround, -ground.outer, ground.outer);
    drawing.ShortenSides();

    const std::vector<std::uint32_t> colors = ColorsOf(drawing);
    for (std::size_t i = 0; i < colors.size(); ++i) {
        const auto [a, b, c] = drawing.Triangles()[i].corners;
        // The second and third corners are exchanged to turn the triangle round. Colour 0 is where
        // the ground has ended, so nothing is drawn.
        if (colors[i] != 0) ground.AddFlat({drawing.PlaceOf(a), drawing.PlaceOf(c), drawing.PlaceOf(b)}, 0, colors[i]);
    }
}

const FlatGround::Face* FlatGround::FaceAt(Vec2 place) const {
    const glm::ivec2 cell = glm::clamp(glm::ivec2((place + ground.outer) / cellSize), glm::ivec2(0), cellCounts - 1);
    const Face* top = nullptr;
    for (const int i : facesIn[cell.x + cell.y * cellCounts.x]) {
        const Face& face = faces[i];
        const auto& [a, b, c] = face.corners;
        // At equal heights the face added later wins.
        if (top && face.height < top->height) continue;
        if (Turn(a, b, place) <= 0 && Turn(b, c, place) <= 0 && Turn(c, a, place) <= 0) top = &face;
    }
    return top;
}

bool FlatGround::IsOutline(const std::vector<Vec2>& line) const {
    // One stretch in the middle stands for the whole line, which needs at least 2 points. With 5
    // it is the stretch from line[1] to line[2].
    const std::size_t i = line.size() / 2;
    const Vec2 middle = (line[i - 1] + line[i]) / 2.0f, way = Normalized(line[i] - line[i - 1]) * 0.02f, side(-way.y, way.x);
    return FaceAt(middle + side) || FaceAt(middle - side);
}

std::uint32_t FlatGround::ColorAt(Vec2 place) const {
    if (const Face* const top = FaceAt(place)) return top->color;
    // Asked after the faces, so a face beyond the outer square still shows.
    if (glm::any(glm::greaterThan(glm::abs(place), ground.outer))) return 0;
    const GroundKinds::Label label = LabelAt(place);
    return kindColors[3 * label.kind + label.part];
}

std::vector<std::uint32_t> FlatGround::ColorsOf(const Triangulation& triangulation) const {
    std::vector<std::uint32_t> colors;
    colors.reserve(triangulation.Triangles().size());
    for (const Triangulation::Triangle& triangle : triangulation.Triangles()) colors.push_back(ColorAt(triangulation.MiddleOf(triangle)));
    return colors;
}

void FlatGround::AddSquareOutline(Vec2 half) {
    const std::vector<Vec2> corners = SquareOf(half);
    for (std::size_t i = 1; i < corners.size(); ++i) AddOutline(corners[i - 1], corners[i]);
}

void FlatGround::AddBorder(const std::vector<Vec2>& line, Triangulation& triangulation) const {
    for (std::size_t i = 1; i < line.size(); ++i) {
        const Vec2 from = line[i - 1], to = line[i];
        // Rounded up, so no piece is longer than allowed: 50 inside the inner square become 3
        // pieces of 16.7. Two equal points make 0 steps and add nothing.
        const float steps = std::ceil(glm::distance(from, to) / (IsInside((from + to) / 2.0f) ? longest : longestAround));
        const auto at = [&](float step) { return glm::mix(from, to, step / steps); };
        for (float step = 0; step < steps; ++step) triangulation.AddEdge(at(step), at(step + 1));
    }
}

// Where there are no others nearby.
void FlatGround::AddPointsBetween(Triangulation& triangulation, float gap, Vec2 from, Vec2 to) const {
    // The step shrinks until it fits a whole number of times: 90 with a gap of 20 become 5 steps
    // of 18, with points on both ends.
    const Vec2 count = glm::ceil((to - from) / gap), step = (to - from) / count;
    for (float y = 0; y <= count.y; ++y) {
        for (float x = 0; x <= count.x; ++x) {
            const Vec2 place = from + Vec2(x, y) * step;
            const auto isNear = [&](int corner) { return glm::distance(triangulation.PlaceOf(corner), place) < gap / 2; };
            if (std::ranges::none_of(triangulation.TriangleAt(place).corners, isNear)) triangulation.AddPoint(place);
        }
    }
}

}
