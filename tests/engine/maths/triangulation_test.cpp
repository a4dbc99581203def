/*
 * Adds edges to a square triangulation and checks the triangles that come out. LookAt sums up a
 * triangulation in three numbers, from which the tests conclude that edges were split and joined
 * properly and that the square is still covered. One test uses small cases with known counts, the
 * other many random edges, before and after sides are shortened.
 */
#include "engine/maths/triangulation.h"

#include <doctest/doctest.h>

#include "engine/maths/random.h"

using namespace engine;
using doctest::Approx;

namespace {

struct Found {
    int edges = 0;       // sides of triangles that are parts of given edges; each has a triangle on both of its sides
    float smallest = 0;  // area of a triangle
    float all = 0;
};

Found LookAt(const Triangulation& triangulation) {
    // The smallest starts far above any area here, or the minimum would stay at 0.
    Found found{0, 1e9f, 0};
    for (const Triangulation::Triangle& triangle : triangulation.Triangles()) {
        const auto [a, b, c] = triangle.corners;
        const Vec2 ab = triangulation.PlaceOf(b) - triangulation.PlaceOf(a), ac = triangulation.PlaceOf(c) - triangulation.PlaceOf(a);
        // Signed: a triangle that is turned over gets a negative area, so it shows in the smallest
        // and also spoils the sum.
        const float area = (ab.x * ac.y - ab.y * ac.x) / 2;
        found.smallest = std::min(found.smallest, area);
        found.all += area;
        for (const bool isEdge : triangle.isEdge) found.edges += isEdge;
    }
    return found;
}

}

TEST_CASE("Where given edges cross, touch or overlap, the triangles share points") {
    struct Case {
        std::vector<Vec2> ends;
        int points, parts;
    };
    const Case cases[] = {{{{-4, 0}, {4, 0}}, 2, 1},
                          {{{-4, 0}, {4, 0}, {0, -4}, {0, 4}}, 5, 4},                      // they cross
                          {{{-4, 0}, {4, 0}, {0, 0}, {0, 4}}, 4, 3},                       // one ends on the other
                          {{{-4, 0}, {2, 0}, {-2, 0}, {4, 0}}, 4, 3},                      // they run along each other
                          {{{-4, 0}, {4, 0}, {4, 0}, {-4, 0}}, 2, 1},                      // the same twice
                          {{{-4, 1}, {4, 1}, {-4, -1}, {4, -1}, {0, -4}, {0, 4}}, 8, 7}};  // one crosses two
    for (const Case& c : cases) {
        INFO(c.points, " points, ", c.parts, " parts");
        Triangulation triangulation(10);
        for (std::size_t i = 0; i < c.ends.size(); i += 2) triangulation.AddEdge(c.ends[i], c.ends[i + 1]);
        // The 4 are the corners of the surrounding square.
        CHECK(triangulation.PointCount() == 4 + c.points);
        CHECK(LookAt(triangulation).edges == 2 * c.parts);
    }
}

TEST_CASE("However edges lie, the triangles leave no gap and none is turned over") {
    RandomStream random(5);
    for (const int steps : {3, 20, 1000}) {  // the fewer, the more lies in one line
        for (int round = 0; round < 20; ++round) {
            Triangulation triangulation(10);
            const auto place = [&] {
                // The upper bound of Int is left out, hence the + 1. Scaled by 9 / steps, places
                // stay between -9 and 9 and so inside the square. With 3 steps there are just 49
                // places, so edges often share ends or lines, and some have no length.
                return Vec2(random.Int(-steps, steps + 1), random.Int(-steps, steps + 1)) * (9.0f / static_cast<float>(steps));
            };
            for (int i = 0; i < 30; ++i) triangulation.AddEdge(place(), place());
            for (const bool isShortened : {false, true}) {
                if (isShortened) triangulation.ShortenSides();
                const Found found = LookAt(triangulation);
                CHECK(found.smallest >= 0);
                // The square from -10 to 10 has an area of 400.
                CHECK(found.all == Approx(400).epsilon(0.001));
            }
        }
    }
}
