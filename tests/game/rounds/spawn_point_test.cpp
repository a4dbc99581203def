/*
 * Checks that SpawnPoint draws from enabled points and gives null when there are none.
 */
#include "game/rounds/holes/spawn_point.h"

#include <set>

#include "tests/support/world.h"

using namespace engine;
using game::rounds::SpawnPoint;

TEST_CASE("Holes come in at free points, and the point that one stood on becomes free") {
    TestWorld world;
    std::vector<Ref<SpawnPoint>> points;
    for (int i = 0; i < 3; ++i) points.push_back(&Object::Create("Point").Add<SpawnPoint>());
    points[1]->SetEnableState(false);
    CHECK(SpawnPoint::GetEnabledPointsCount(points) == 2);

    std::set<SpawnPoint*> chosen;
    // With even odds, fifty draws miss one of two points about twice in 2^50 runs.
    for (int i = 0; i < 50; ++i) chosen.insert(SpawnPoint::GetRandomEnablePoint(points));
    CHECK(chosen == std::set{points[0].Get(), points[2].Get()});

    Object& hole = Object::Create("Hole", &points[1]->object);
    SpawnPoint::SetEnableState(points, false);
    CHECK(SpawnPoint::GetRandomEnablePoint(points) == nullptr);
    // Free is given just the hole; the point above it in the tree is the one enabled.
    SpawnPoint::Free(hole);
    CHECK(SpawnPoint::GetRandomEnablePoint(points) == points[1].Get());
}
