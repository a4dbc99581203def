#pragma once

#include <array>
#include <vector>

#include "engine/maps/ground_kinds.h"

namespace engine {

// The kinds of ground in a rectangle, looked up at the points of a grid. In between their borders run straight.
class KindsGrid {
public:
    struct Line {
        Vec2 from;
        Vec2 to;
    };

    KindsGrid(const MapPlan& plan, Vec2 low, Vec2 high, float gap);  // between its points, or a little less

    GroundKinds::Label At(Vec2 place) const;
    std::vector<Line> Borders() const;

private:
    using Point = GroundKinds::Point;
    // Half a square.
    struct Triangle {
        std::array<const Point*, 3> corners;  // against the clock where y points up
        std::array<Vec2, 3> meetings;         // where a corner's kind meets the next one's, if they differ
        Vec2 Middle() const { return (corners[0]->place + corners[1]->place + corners[2]->place) / 3.0f; }  // where all meet
        bool AreAllAlike() const { return corners[0]->label == corners[1]->label && corners[1]->label == corners[2]->label; }
    };

    int IndexOf(int column, int row) const { return column + row * (count.x + 1); }
    Triangle TriangleIn(int column, int row, bool isUpper) const;
    Vec2 Meeting(int point, int other) const;

    const GroundKinds kinds;
    const Vec2 low;
    const glm::ivec2 count;  // of squares
    const Vec2 gap;
    std::vector<Point> points;
    struct Meetings {
        Vec2 along, across, diagonal;  // on the way to the next point
    };
    std::vector<Meetings> meetings;  // of each point
};

}
