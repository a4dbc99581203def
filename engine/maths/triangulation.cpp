/*
 * Grows a mesh of triangles over a square, with all corners at whole numbers. Find walks from the
 * last hit to the triangle around a place, Add splits it in three, and Improve works through the
 * shared list `changed`, turning sides over where a neighbour's corner lies in a triangle's
 * circle. AddEdge turns over what crosses the way between two points, or leaves a crossing with an
 * earlier edge to Cross, which calls Add and AddEdge in turn. Flip reuses both triangle numbers:
 * they stay valid, but what they cover changes.
 */
#include "engine/maths/triangulation.h"

#include <cmath>
#include <deque>
#include <utility>

namespace engine {

namespace {

constexpr int border = 1 << 19;  // of the square: the product of two distances still is a whole number that a double holds

}

// Begins with two triangles that share the diagonal from corner 0 to corner 2. Places nearer than
// `reach` come out at most at border - 1, so added points lie inside the square and are surrounded
// by triangles, which the walks rely on.
Triangulation::Triangulation(float reach)
    : scale((border - 1) / reach),
      points{{-border, -border}, {border, -border}, {border, border}, {-border, border}},
      triangles{{{0, 1, 2}, {-1, -1, 1}, {}}, {{0, 2, 3}, {0, -1, -1}, {}}},
      triangleOf{0, 0, 0, 1} {}

Vec2 Triangulation::MiddleOf(const Triangle& triangle) const {
    const auto [a, b, c] = triangle.corners;
    return Vec2(points[a] + points[b] + points[c]) / (3 * scale);
}

// Twice the area of the triangle, exact in 64 bits, and 0 if the three lie in line. From (0, 0)
// over (4, 0) to (0, 3) it is 12.
std::int64_t Triangulation::Turn(int a, int b, Point c) const {
    const Point ab = points[b] - points[a], ac = c - points[a];
    return std::int64_t{ab.x} * ac.y - std::int64_t{ab.y} * ac.x;
}

// What rounding may have decided doesn't count, or two triangles could flip for ever.
bool Triangulation::IsInCircle(const Triangle& triangle, int point) const {
    using Exact = glm::dvec2;
    const auto offset = [&](int corner) { return Exact(points[triangle.corners[corner]] - points[point]); };
    const auto cross = [](Exact u, Exact v) { return u.x * v.y - u.y * v.x; };
    const Exact a = offset(0), b = offset(1), c = offset(2);
    // The sum is above 0 if the point lies inside the circle, given corners against the clock.
    // These products can reach about 2^82, more than a double holds exactly, so the limit below
    // grows with them.
    const double fromA = glm::dot(a, a) * cross(b, c), fromB = glm::dot(b, b) * cross(c, a), fromC = glm::dot(c, c) * cross(a, b);
    return fromA + fromB + fromC > 1e-12 * (std::abs(fromA) + std::abs(fromB) + std::abs(fromC));
}

// A point on a side counts as inside, so it can be in two triangles at once.
bool Triangulation::IsIn(int triangle, Point point) const {
    const auto [a, b, c] = triangles[triangle].corners;
    return Turn(a, b, point) >= 0 && Turn(b, c, point) >= 0 && Turn(c, a, point) >= 0;
}

// Walks towards it from triangle to triangle. Around edges such a way can lead in a circle; then all are asked.
int Triangulation::Find(Point point) {
    const int count = static_cast<int>(triangles.size());
    for (int steps = 0; steps < count; ++steps) {
        const Triangle& triangle = triangles[last];
        // The side asked first changes from step to step, which varies the way. A side with the
        // point on its right is crossed at once.
        int side = steps % 3, tried = 0;
        while (tried < 3 && Turn(triangle.corners[side], triangle.corners[Next(side)], point) >= 0) {
            side = Next(side);
            ++tried;
        }
        if (tried == 3) return last;
        last = triangle.neighbours[side];
    }
    // The last triangle is taken without asking, as one of them must hold the point.
    for (last = 0; last + 1 < count && !IsIn(last, point);) ++last;
    return last;
}

int Triangulation::Add(Point point) {
    const int at = Find(point);
    // A copy, since the list grows below and this triangle's own place is overwritten by the first
    // part.
    const Triangle whole = triangles[at];
    for (const int corner : whole.corners) {
        // A second point at the same place would make flat triangles, so the earlier number is
        // returned.
        if (points[corner] == point) return corner;
    }
    const int added = PointCount(), next = static_cast<int>(triangles.size());
    points.push_back(point);
    triangleOf.push_back(at);
    triangles.resize(triangles.size() + 2);
    const int parts[] = {at, next, next + 1};
    for (int i = 0; i < 3; ++i) {
        // Part i keeps side i of the whole as its side 0 and has the new point as corner 2. Its
        // other two sides border on the other parts.
        triangles[parts[i]] = {{whole.corners[i], whole.corners[Next(i)], added},
                               {whole.neighbours[i], parts[Next(i)], parts[Before(i)]},
                               {whole.isEdge[i], false, false}};
        // The outer neighbour still names `at`, which now is only the first part.
        SetNeighbour(whole.neighbours[i], at, parts[i]);
        triangleOf[whole.corners[i]] = parts[i];
        changed.push_back(parts[i]);
    }
    for (int i = 0; i < 3; ++i) {
        const int from = whole.corners[i], to = whole.corners[Next(i)];
        if (Turn(from, to, point) != 0) continue;
        Flip({parts[i], 0});  // the point lies on this side, so its part is flat
        // The given edge ran through the new point, and Flip has removed it as one side, so both
        // halves are marked again.
        if (whole.isEdge[i]) {
            MarkEdge(from, added, true);
            MarkEdge(added, to, true);
        }
        break;
    }
    Improve(1);  // what has been added is the last corner of them all, and stays so when the first side is turned over
    return added;
}

void Triangulation::AddEdge(Vec2 from, Vec2 to) {
    const int start = AddPoint(from);
    // Points are never renumbered, so `start` still holds after the second one is added.
    AddEdge(start, AddPoint(to));
}

void Triangulation::AddEdge(int from, int to) {
    while (from != to) {
        // Around the first point, to the triangle through which the way leads.
        Side side{triangleOf[from], 0};
        int onRight, onLeft;
        while (true) {
            const Triangle& triangle = triangles[side.triangle];
            side.side = triangle.corners[0] == from ? 1 : triangle.corners[1] == from ? 2 : 0;
            onRight = triangle.corners[side.side];
            onLeft = triangle.corners[Next(side.side)];
            // The way must lead between the two corners. One that runs exactly along a side
            // belongs to the triangle that has that side on its right, so one triangle fits.
            if (Turn(from, onRight, points[to]) >= 0 && Turn(from, onLeft, points[to]) < 0) break;
            side.triangle = triangle.neighbours[Next(side.side)];
        }
        if (Turn(from, onRight, points[to]) == 0) {
            // The side is there already and only needs its mark. The way then goes on from its
            // end, which may lie short of `to`.
            MarkEdge(from, onRight, true);
            from = onRight;
            continue;
        }
        // On to the next point or edge that lies on it.
        std::deque<std::pair<int, int>> crossed;
        int end = -1;
        while (end < 0 && !triangles[side.triangle].isEdge[side.side]) {
            // Kept as pairs of points, because the flips below change which triangle has which
            // side.
            crossed.emplace_back(onRight, onLeft);
            const Side entered = Beyond(side);
            const int beyond = CornerBeyond(side);
            const std::int64_t turn = Turn(from, to, points[beyond]);
            if (turn == 0) end = beyond;
            else (turn > 0 ? onLeft : onRight) = beyond;
            // The way leaves between the new corner and the one on its other side. A corner on the
            // left replaces `onLeft`, so the way out is the side from `onRight` to it.
            side = {entered.triangle, turn > 0 ? Next(entered.side) : Before(entered.side)};
        }
        if (end < 0) {
            // A given edge is in the way. Nothing has been turned over in this round yet, so the
            // search can simply begin anew from the meeting point.
            from = Cross(from, to, onRight, onLeft);
            continue;
        }
        // Sides are turned over until none crosses it. Those that can't be turned yet can once others have been.
        while (!crossed.empty()) {
            const auto [a, b] = crossed.front();
            crossed.pop_front();
            const Side each = SideBetween(a, b);
            if (!CanFlip(each)) {
                crossed.emplace_back(a, b);
                continue;
            }
            // Read before the flip: these are the ends of the side that it will make.
            const int left = triangles[each.triangle].corners[Before(each.side)], right = CornerBeyond(each);
            changed.push_back(each.triangle);
            changed.push_back(triangles[each.triangle].neighbours[each.side]);
            Flip(each);
            const std::int64_t ofLeft = Turn(from, end, points[left]), ofRight = Turn(from, end, points[right]);
            // The new side may cross the way too and then has to wait for another turn. One that
            // ends on the way gives 0 and is done.
            if ((ofLeft > 0 && ofRight < 0) || (ofLeft < 0 && ofRight > 0)) crossed.emplace_back(left, right);
        }
        // Marked before Improve runs, which would otherwise be free to turn it over again.
        MarkEdge(from, end, true);
        Improve(3);
        from = end;
    }
}

// Lets the way and an edge meet in a point. Returns how far the way has come.
int Triangulation::Cross(int from, int to, int edgeFrom, int edgeTo) {
    const auto before = static_cast<double>(Turn(edgeFrom, edgeTo, points[from]));
    const auto after = static_cast<double>(Turn(edgeFrom, edgeTo, points[to]));
    // The ends lie on opposite sides of the edge, so the signs differ: 6 before and -2 after give
    // 6 / 8, three quarters of the way.
    const glm::dvec2 place = glm::mix(glm::dvec2(points[from]), glm::dvec2(points[to]), before / (before - after));
    const int meeting = Add(Point(glm::round(place)));
    // Rounding can put the meeting point on an end of the edge, which then stays whole.
    if (meeting != edgeFrom && meeting != edgeTo) {
        // Without this the old line would stay fixed beside its two halves, as rounding may have
        // moved the point off it. If Add has split the edge already, no such side is found and
        // nothing happens.
        MarkEdge(edgeFrom, edgeTo, false);
        AddEdge(edgeFrom, meeting);
        AddEdge(meeting, edgeTo);
    }
    AddEdge(from, meeting);
    return meeting;
}

// The side must have a neighbour, as -1 is no index. The neighbour's matching side is the one that
// names this triangle.
Triangulation::Side Triangulation::Beyond(Side side) const {
    const int neighbour = triangles[side.triangle].neighbours[side.side];
    const int* const back = triangles[neighbour].neighbours;
    return {neighbour, back[0] == side.triangle ? 0 : back[1] == side.triangle ? 1 : 2};
}

int Triangulation::CornerBeyond(Side side) const {
    const Side beyond = Beyond(side);
    return triangles[beyond.triangle].corners[Before(beyond.side)];
}

Triangulation::Side Triangulation::SideBetween(int from, int to) const {
    // Around the point, and once more the other way, as the square's corners aren't surrounded.
    for (const bool isAgainstClock : {true, false}) {
        int triangle = triangleOf[from];
        do {
            const Triangle& each = triangles[triangle];
            const int side = each.corners[0] == from ? 0 : each.corners[1] == from ? 1 : 2;
            if (each.corners[Next(side)] == to) return {triangle, side};
            // The side that ends at the point leads on against the clock, the one that begins
            // there leads on with it.
            triangle = each.neighbours[isAgainstClock ? Before(side) : side];
        } while (triangle >= 0 && triangle != triangleOf[from]);
    }
    // No triangle joins the two points directly. MarkEdge counts on this answer.
    return {-1, 0};
}

// The triangles on both sides hold a mark of their own, and the two must agree, since a walk may
// come from either.
void Triangulation::MarkEdge(int from, int to, bool isEdge) {
    for (const Side side : {SideBetween(from, to), SideBetween(to, from)}) {
        if (side.triangle >= 0) triangles[side.triangle].isEdge[side.side] = isEdge;
    }
}

void Triangulation::SetNeighbour(int triangle, int old, int neighbour) {
    if (triangle < 0) return;
    int* const all = triangles[triangle].neighbours;
    // The third side is taken without a check, so `old` must be one of the neighbours.
    all[all[0] == old ? 0 : all[1] == old ? 1 : 2] = neighbour;
}

// Whether the four corners around a side make a shape without a dent.
bool Triangulation::CanFlip(Side side) const {
    const Triangle& triangle = triangles[side.triangle];
    const Point left = points[triangle.corners[Before(side.side)]];
    const int right = CornerBeyond(side);
    // These are the two triangles that Flip would make. Above 0 also keeps out flat ones, with
    // three corners in line.
    return Turn(triangle.corners[side.side], right, left) > 0 && Turn(right, triangle.corners[Next(side.side)], left) > 0;
}

// The side between two triangles becomes the other diagonal of what they cover.
void Triangulation::Flip(Side side) {
    const Side beyond = Beyond(side);
    const int first = side.triangle, second = beyond.triangle;
    // Copies, as both places are overwritten before all of their old values have been used.
    const Triangle one = triangles[first], two = triangles[second];
    const int oneNext = Next(side.side), oneLast = Before(side.side), twoNext = Next(beyond.side), twoLast = Before(beyond.side);
    const int a = one.corners[side.side], b = one.corners[oneNext], left = one.corners[oneLast], right = two.corners[twoLast];
    triangles[first] = {{a, right, left},
                        {two.neighbours[twoNext], second, one.neighbours[oneLast]},
                        {two.isEdge[twoNext], false, one.isEdge[oneLast]}};
    triangles[second] = {{right, b, left},
                         {two.neighbours[twoLast], one.neighbours[oneNext], first},
                         {two.isEdge[twoLast], one.isEdge[oneNext], false}};
    // Two of the four outer sides change their triangle, and only their neighbours need to be
    // told.
    SetNeighbour(two.neighbours[twoNext], second, first);
    SetNeighbour(one.neighbours[oneNext], first, second);
    // All four corners are set anew: `a` may have named the second triangle and `b` the first,
    // which no longer touch them.
    triangleOf[a] = triangleOf[left] = triangleOf[right] = first;
    triangleOf[b] = second;
}

void Triangulation::Improve(int sides) {
    while (!changed.empty()) {
        const int each = changed.back();
        changed.pop_back();
        for (int side = 0; side < sides; ++side) {
            const int neighbour = triangles[each].neighbours[side];
            // CanFlip needn't be asked: if the corner beyond lies inside the circle, the other
            // diagonal crosses this side. The check for a neighbour has to come first, as
            // CornerBeyond needs one.
            if (neighbour < 0 || triangles[each].isEdge[side] || !IsInCircle(triangles[each], CornerBeyond({each, side}))) continue;
            Flip({each, side});
            changed.push_back(each);
            changed.push_back(neighbour);
            // This triangle has other corners now. It is queued again with its neighbour, so the
            // sides left out here get their turn.
            break;
        }
    }
}

void Triangulation::ShortenSides() {
    const auto length = [&](int a, int b) {
        const Point way = points[b] - points[a];
        return std::int64_t{way.x} * way.x + std::int64_t{way.y} * way.y;
    };
    for (int i = 0; i < static_cast<int>(triangles.size()); ++i) changed.push_back(i);
    while (!changed.empty()) {
        const int each = changed.back();
        changed.pop_back();
        for (int side = 0; side < 3; ++side) {
            const Triangle& triangle = triangles[each];
            const int neighbour = triangle.neighbours[side];
            if (neighbour < 0 || triangle.isEdge[side]) continue;
            const int across = CornerBeyond({each, side});
            // Squares in whole numbers compare exactly. Only a strictly shorter side is taken, so
            // the total length falls with each flip and the loop ends.
            if (length(triangle.corners[Before(side)], across) >= length(triangle.corners[side], triangle.corners[Next(side)])) continue;
            // Unlike in Improve this must be asked: in a shape with a dent, the shorter diagonal
            // can lie outside it.
            if (!CanFlip({each, side})) continue;
            Flip({each, side});
            changed.push_back(each);
            changed.push_back(neighbour);
            break;
        }
    }
}

}
