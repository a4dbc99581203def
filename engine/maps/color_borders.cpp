/*
 * Joins the triangle sides that part two colours into lines, and thins such lines out. Borders
 * counts the border sides that meet at each point, follows lines from the points where other than
 * two meet, and then takes the closed ones that are left. A side is seen from both of its
 * triangles, so both views are marked as done together. Simplify works on one finished line and
 * knows a closed one by its equal ends.
 */
#include "engine/maps/color_borders.h"

#include <algorithm>

namespace engine {

namespace {

using Side = Triangulation::Side;

class Borders {
public:
    Borders(const Triangulation& triangulation, const std::vector<std::uint32_t>& colors)
        : triangulation(triangulation),
          triangles(triangulation.Triangles()),
          colors(colors),
          isDone(3 * triangles.size()),
          countAt(triangulation.PointCount()) {
        // Two neighbours see their common side in opposite directions, so each of its ends is
        // counted once.
        ForEach([&](Side side) { ++countAt[From(side)]; });
    }

    std::vector<std::vector<Vec2>> Find() {
        std::vector<std::vector<Vec2>> lines;
        ForEach([&](Side side) {
            // These must come first: a line begun halfway would stop at the next meeting and come
            // out in two pieces.
            if (countAt[From(side)] != 2 && !IsDone(side)) lines.push_back(Follow(side));
        });
        ForEach([&](Side side) {  // what is left meets no others
            if (!IsDone(side)) lines.push_back(Follow(side));
        });
        return lines;
    }

private:
    template<class Do> void ForEach(Do what) const {
        for (int i = 0; i < static_cast<int>(triangles.size()); ++i) {
            for (int side = 0; side < 3; ++side) {
                if (IsBorder({i, side})) what(Side{i, side});
            }
        }
    }

    int From(Side side) const { return triangles[side.triangle].corners[side.side]; }
    bool IsBorder(Side side) const {
        const int neighbour = triangles[side.triangle].neighbours[side.side];
        return neighbour >= 0 && colors[neighbour] != colors[side.triangle];
    }
    std::vector<bool>::reference IsDone(Side side) { return isDone[3 * side.triangle + side.side]; }

    std::vector<Vec2> Follow(Side side) {
        const int first = From(side);
        std::vector<Vec2> line{triangulation.PlaceOf(first)};
        while (true) {
            IsDone(side) = IsDone(triangulation.Beyond(side)) = true;
            side.side = Triangulation::Next(side.side);
            const int reached = From(side);
            line.push_back(triangulation.PlaceOf(reached));
            if (reached == first || countAt[reached] != 2) return line;
            // Turns around the reached point: seen from beyond, a side runs towards that point, so
            // the one after it leaves it again.
            while (!IsBorder(side)) {
                side = triangulation.Beyond(side);
                side.side = Triangulation::Next(side.side);
            }
        }
    }

    const Triangulation& triangulation;
    const std::vector<Triangulation::Triangle>& triangles;
    const std::vector<std::uint32_t>& colors;
    std::vector<bool> isDone;
    std::vector<int> countAt;  // of the lines that begin or end at each point
};

float DistanceToLine(Vec2 place, Vec2 from, Vec2 to) {
    const Vec2 way = to - from, offset = place - from;
    // The limits keep the nearest point between both ends, and 1e-9 avoids a division by zero when
    // they coincide. From (0,0) to (10,0), the place (12,0) gives part 1 and distance 2.
    const float part = glm::clamp(glm::dot(offset, way) / std::max(glm::dot(way, way), 1e-9f), 0.0f, 1.0f);
    return glm::distance(offset, way * part);
}

// Adds what a part of a line needs after its first point.
void AddNeeded(const std::vector<Vec2>& line, std::size_t from, std::size_t to, float furthest, std::vector<Vec2>& needed) {
    std::size_t corner = from;
    float most = std::min(furthest, glm::distance(line[from], line[to]) * 0.1f);  // small curves stay round
    for (std::size_t i = from + 1; i < to; ++i) {
        const float distance = DistanceToLine(line[i], line[from], line[to]);
        if (distance <= most) continue;
        most = distance;
        corner = i;
    }
    // Each part adds just its last point, so a corner shared by two parts isn't doubled.
    if (corner == from) return needed.push_back(line[to]);
    AddNeeded(line, from, corner, furthest, needed);
    AddNeeded(line, corner, to, furthest, needed);
}

}

std::vector<std::vector<Vec2>> BordersBetween(const Triangulation& triangulation, const std::vector<std::uint32_t>& colors) {
    return Borders(triangulation, colors).Find();
}

void Simplify(std::vector<Vec2>& line, float furthest) {
    std::vector<Vec2> needed{line.front()};
    const std::size_t last = line.size() - 1;
    // A closed line has no distance between its ends to measure against, so it is split at the
    // point furthest from its start.
    if (line.front() == line.back()) {
        const auto distance = [&](Vec2 point) { return glm::distance(point, line.front()); };
        const std::size_t opposite = std::ranges::max_element(line, {}, distance) - line.begin();
        AddNeeded(line, 0, opposite, furthest, needed);
        AddNeeded(line, opposite, last, furthest, needed);
        // First, opposite and first again are 3 points that enclose nothing.
        if (needed.size() < 4) needed.clear();
    } else {
        AddNeeded(line, 0, last, furthest, needed);
    }
    line = std::move(needed);
}

}
