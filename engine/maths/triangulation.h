#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/vectors.h"

namespace engine {

// Covers a square with triangles whose corners are given points, as well shaped as these allow (after Delaunay). Given edges
// become sides of triangles; where two cross, a point is added. Places are rounded to a millionth of the square, so that all
// that is asked of them has an exact answer: there are no gaps, and nothing overlaps.
class Triangulation {
public:
    struct Triangle {
        int corners[3];     // against the clock where y points up
        int neighbours[3];  // beyond the side that begins at this corner; -1 at the square's border
        bool isEdge[3];     // whether this side is part of a given edge
    };
    struct Side {
        int triangle;
        int side;  // begins at this corner
    };
    static constexpr int Next(int side) { return side == 2 ? 0 : side + 1; }
    static constexpr int Before(int side) { return side == 0 ? 2 : side - 1; }

    explicit Triangulation(float reach);  // all places lie nearer to 0 than this, on both axes

    int AddPoint(Vec2 place) { return Add(Round(place)); }  // returns its number, which may be an earlier one's
    void AddEdge(Vec2 from, Vec2 to);

    const std::vector<Triangle>& Triangles() const { return triangles; }
    int PointCount() const { return static_cast<int>(points.size()); }
    Vec2 PlaceOf(int point) const { return Vec2(points[point]) / scale; }
    Vec2 MiddleOf(const Triangle& triangle) const;
    const Triangle& TriangleAt(Vec2 place) { return triangles[Find(Round(place))]; }
    Side Beyond(Side side) const;  // the same side of the neighbour

    // Turns sides over where that makes them shorter. Afterwards nothing can be added or looked up.
    void ShortenSides();

private:
    using Point = glm::ivec2;

    Point Round(Vec2 place) const { return Point(glm::round(place * scale)); }
    int Add(Point point);
    int Find(Point point);
    bool IsIn(int triangle, Point point) const;
    void AddEdge(int from, int to);
    int Cross(int from, int to, int edgeFrom, int edgeTo);

    std::int64_t Turn(int a, int b, Point c) const;  // above 0 if the way from a over b to c turns against the clock
    bool IsInCircle(const Triangle& triangle, int point) const;
    int CornerBeyond(Side side) const;
    Side SideBetween(int from, int to) const;  // of the triangle to its left
    void MarkEdge(int from, int to, bool isEdge);
    void SetNeighbour(int triangle, int old, int neighbour);
    bool CanFlip(Side side) const;
    void Flip(Side side);
    void Improve(int sides);  // so many of each changed triangle

    const float scale;
    std::vector<Point> points;  // the first four are the square's corners
    std::vector<Triangle> triangles;
    std::vector<int> triangleOf;  // one at each point
    std::vector<int> changed;     // triangles whose sides may have to be flipped
    int last = 0;                 // where the search for the next point begins
};

}
