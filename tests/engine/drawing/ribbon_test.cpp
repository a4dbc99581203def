/*
 * Moves an object with a trail and then lets it rest, checking where both ends of the trail lie.
 */
#include "engine/drawing/ribbon.h"
#include "engine/objects/object.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("A trail lies where its object has been, and ends after its time; who rests has one, too") {
    TestWorld world;
    Object& hole = Object::Create("hole");
    Trail& trail = hole.Add<Trail>();
    trail.lifetime = 1;
    for (int i = 1; i <= 50; ++i) {
        // A step of 0.1 in two frames of 0.02 s makes 2.5 units a second, so the end, one second
        // old, lies at 5 - 2.5.
        hole.transform.SetPosition({static_cast<float>(i) * 0.1f, 0, 0});
        world.Frames(2, 0.02);
    }
    CHECK(trail.Moves());
    CHECK(trail.Points().front().x == doctest::Approx(5));
    CHECK(trail.Points().back().x == doctest::Approx(2.5).epsilon(0.05));  // 2.5 units a second

    trail.flow = 3;
    hole.transform.SetLocalScale(2);
    world.Seconds(1.5);
    CHECK(!trail.Moves());
    // Flow 3 times scale 2 for a lifetime of 1 s.
    CHECK(trail.Points().back().z == doctest::Approx(-6).epsilon(0.05));

    hole.SetActive(false);
    CHECK(trail.Points().empty());
}
