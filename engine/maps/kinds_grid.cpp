/*
 * Samples the ground at the points of a grid, then answers from these samples alone. The
 * constructor stores a label for each point and, for neighbours that differ, the place where their
 * kinds meet. Every square is split into two triangles along its diagonal. At and Borders both
 * read them through TriangleIn and divide them by the same rule, so a place looked up agrees with
 * the lines drawn.
 */
#include "engine/maps/kinds_grid.h"

namespace engine {

namespace {

// Above zero if `other` lies against the clock from `way`: (1, 0) and (0, 1) give 1.
float Turn(Vec2 way, Vec2 other) { return way.x * other.y - way.y * other.x; }

// Between two directions from a point, against the clock.
bool IsBetween(Vec2 place, Vec2 point, Vec2 from, Vec2 to) {
    const bool isPastFrom = Turn(from - point, place - point) >= 0, isBeforeTo = Turn(place - point, to - point) >= 0;
    // A sector below half a turn needs both tests to hold, a wider one either. At exactly half a
    // turn both ask for the same side of one line.
    return Turn(from - point, to - point) > 0 ? isPastFrom && isBeforeTo : isPastFrom || isBeforeTo;
}

}

KindsGrid::KindsGrid(const MapPlan& plan, Vec2 low, Vec2 high, float gap)
    : kinds(plan), low(low), count(glm::ceil((high - low) / gap)), gap((high - low) / Vec2(count)) {
    points.reserve(IndexOf(0, count.y + 1));
    for (int row = 0; row <= count.y; ++row) {
        // Row by row, in the order IndexOf counts on. Triangles point into this vector, so it must
        // not grow once they are in use.
        for (int column = 0; column <= count.x; ++column) points.push_back(kinds.At(low + Vec2(column, row) * this->gap));
    }
    meetings.resize(points.size());
    for (int row = 0; row <= count.y; ++row) {
        for (int column = 0; column <= count.x; ++column) {
            const int point = IndexOf(column, row);
            // Worked out once for each side and shared by the triangles on both sides of it, so
            // their borders join without a gap.
            if (column < count.x) meetings[point].along = Meeting(point, IndexOf(column + 1, row));
            if (row < count.y) meetings[point].across = Meeting(point, IndexOf(column, row + 1));
            if (column < count.x && row < count.y) meetings[point].diagonal = Meeting(point, IndexOf(column + 1, row + 1));
        }
    }
}

Vec2 KindsGrid::Meeting(int point, int other) const {
    // The zero stands for no border and is no place, so compare the labels before using a meeting.
    return points[point].label == points[other].label ? Vec2(0) : kinds.Border(points[point], points[other]);
}

// Meeting i lies between corner i and the next one, in both halves. At and Borders rely on that
// order.
KindsGrid::Triangle KindsGrid::TriangleIn(int column, int row, bool isUpper) const {
    const int first = IndexOf(column, row), right = first + 1, upper = IndexOf(column, row + 1), last = upper + 1;
    if (isUpper) {
        return {{&points[first], &points[last], &points[upper]},
                {meetings[first].diagonal, meetings[upper].along, meetings[first].across}};
    }
    return {{&points[first], &points[right], &points[last]},
            {meetings[first].along, meetings[right].across, meetings[first].diagonal}};
}

GroundKinds::Label KindsGrid::At(Vec2 place) const {
    // Places outside take the nearest square. The small margin keeps the far rim in the last
    // square rather than one past it.
    const Vec2 inSquares = glm::clamp((place - low) / gap, Vec2(0), Vec2(count) - 0.001f);
    const glm::ivec2 square(inSquares);
    const Vec2 within = inSquares - Vec2(square);
    const Triangle triangle = TriangleIn(square.x, square.y, within.y > within.x);
    const auto& [a, b, c] = triangle.corners;
    if (triangle.AreAllAlike()) return a->label;
    const bool differ = a->label != b->label && b->label != c->label && c->label != a->label;
    for (int i = 0; i < 3; ++i) {
        const int next = (i + 1) % 3, before = (i + 2) % 3;
        const GroundKinds::Label own = triangle.corners[i]->label;
        // Only a corner unlike both others has an area of its own to test here. Its area runs from
        // the meeting before it to the one after it.
        if (own == triangle.corners[next]->label || own == triangle.corners[before]->label) continue;
        const Vec2 from = triangle.meetings[before], to = triangle.meetings[i];
        // With three labels the areas join in the middle of the triangle. With two, the halfway
        // point of the border turns the test into one for a side of a straight line.
        if (IsBetween(place, differ ? triangle.Middle() : (from + to) / 2.0f, from, to)) return own;
        if (!differ) return triangle.corners[next]->label;
    }
    // Reached only if rounding leaves a place outside all three areas.
    return a->label;
}

std::vector<KindsGrid::Line> KindsGrid::Borders() const {
    std::vector<Line> lines;
    for (int row = 0; row < count.y; ++row) {
        for (int column = 0; column < count.x; ++column) {
            for (const bool isUpper : {false, true}) {
                const Triangle triangle = TriangleIn(column, row, isUpper);
                if (triangle.AreAllAlike()) continue;
                Vec2 found[3];
                int kindsMet = 0;
                for (int i = 0; i < 3; ++i) {
                    if (triangle.corners[i]->label != triangle.corners[(i + 1) % 3]->label) found[kindsMet++] = triangle.meetings[i];
                }
                // One differing side alone can't occur: if two sides join equal labels, so does
                // the third. Two give one line across, three give a line from each to the middle.
                if (kindsMet == 2) {
                    lines.push_back({found[0], found[1]});
                } else {
                    for (const Vec2 each : found) lines.push_back({each, triangle.Middle()});
                }
            }
        }
    }
    return lines;
}

}
