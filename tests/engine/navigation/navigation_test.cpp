/*
 * Lays out flat grounds and box walls in an empty world and asks for nearest points and paths on
 * them. Expected numbers follow from the layout and the agent's radius, which keeps paths away
 * from edges and walls; tolerances allow for a result that isn't exact. Where a wall is added
 * after a query, Refresh has to come before the next one.
 */
#include "engine/navigation/navigation.h"

#include "engine/physics/collider.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

// The position is the centre: a size of 20 reaches 10 to each side.
WalkableGround& MakeGround(Vec3 position, Vec2 size, int area = 0) {
    Object& object = Object::Create("ground");
    object.transform.SetPosition(position);
    WalkableGround& ground = object.Add<WalkableGround>();
    ground.size = size;
    ground.area = area;
    return ground;
}

void MakeWall(Vec3 position, Vec3 size) {
    Object& wall = Object::Create("wall");
    wall.transform.SetPosition(position);
    wall.Add<BoxCollider>().SetSize(size);
}

float LengthOf(const std::vector<Vec3>& corners) {
    float length = 0;
    for (std::size_t i = 1; i < corners.size(); ++i) length += glm::distance(corners[i - 1], corners[i]);
    return length;
}

}

TEST_CASE("The nearest point on walkable ground lies within the distance or isn't found") {
    TestWorld world;
    CHECK_FALSE(Navigation::NearestPoint(Vec3(0), 100));
    MakeGround({0, 0, 0}, {20, 20});
    const auto above = Navigation::NearestPoint({3, 2, 4}, 3);
    REQUIRE(above);
    CHECK(glm::distance(*above, Vec3(3, 0, 4)) < 0.25f);
    // The point is 2 above the ground, so a distance of 3 finds it and 1 doesn't.
    CHECK_FALSE(Navigation::NearestPoint({3, 2, 4}, 1));
    // An agent of radius 0.5 stays that far from the edge at x = 10.
    CHECK(Navigation::NearestPoint({14, 0, 0}, 5)->x == doctest::Approx(9.5).epsilon(0.03));
    // From 14 to 9.5 it is 4.5, which lies between the two distances asked for.
    CHECK_FALSE(Navigation::NearestPoint({14, 0, 0}, 4));
}

TEST_CASE("A path leads around walls, and says whether it arrives") {
    TestWorld world;
    MakeGround({0, 0, 0}, {40, 40});
    MakeWall({0, 1, -5}, {2, 2, 30});  // leaves a gap from z = 10 to 20
    std::vector<Vec3> corners;

    CHECK(Navigation::FindPath({-10, 0, 0}, {-5, 0, 5}, corners) == PathStatus::Complete);
    // Nothing is in the way on this side of the wall, so start and end are enough.
    CHECK(corners.size() == 2);

    CHECK(Navigation::FindPath({-10, 0, 0}, {10, 0, 0}, corners) == PathStatus::Complete);
    // Past the wall's end: twice from (10, 0) to (1.5, 10.5), and 3 across.
    CHECK(LengthOf(corners) == doctest::Approx(2 * 13.5 + 3).epsilon(0.03));
    CHECK(glm::distance(corners.back(), Vec3(10, 0, 0)) < 0.25f);

    CHECK(Navigation::FindPath({-10, 0, 0}, {100, 0, 0}, corners) == PathStatus::Invalid);
    // A goal off the ground also empties the list, which still held the path before.
    CHECK(corners.empty());

    MakeWall({0, 1, 15}, {2, 2, 12});
    Navigation::Refresh();
    CHECK(Navigation::FindPath({-10, 0, 0}, {10, 0, 0}, corners) == PathStatus::Partial);
    // The second wall closes the gap from 9 to 21. The path ends as near as it gets: the wall's
    // face at -1, less the radius of 0.5.
    CHECK(corners.back().x == doctest::Approx(-1.5).epsilon(0.2));
}

TEST_CASE("Areas can be left out, and wide agents need wide gaps") {
    TestWorld world;
    Navigation::SetAgentTypes({{.radius = 0.5f}, {.radius = 3}});
    MakeGround({-10, 0, 0}, {20, 20});
    MakeGround({10, 0, 0}, {20, 20}, 1);
    std::vector<Vec3> corners;
    CHECK(Navigation::FindPath({-5, 0, 0}, {5, 0, 0}, corners) == PathStatus::Complete);
    // The areas are a mask: 1 admits area 0 but not area 1, where the goal lies.
    CHECK(Navigation::FindPath({-5, 0, 0}, {5, 0, 0}, corners, {.areas = 1}) == PathStatus::Invalid);

    MakeWall({0, 1, -8}, {2, 2, 12});
    MakeWall({0, 1, 8}, {2, 2, 12});  // a gap of 4 between them
    Navigation::Refresh();
    CHECK(Navigation::FindPath({-5, 0, 0}, {5, 0, 0}, corners, {.agent = 0}) == PathStatus::Complete);
    // A radius of 3 needs a gap of 6, while 0.5 is content with 1.
    CHECK(Navigation::FindPath({-5, 0, 0}, {5, 0, 0}, corners, {.agent = 1}) == PathStatus::Partial);
    // There is no agent type 7; the result is that of the last type.
    CHECK(Navigation::FindPath({-5, 0, 0}, {5, 0, 0}, corners, {.agent = 7}) == PathStatus::Partial);
}
