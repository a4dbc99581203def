/*
 * Lets blocks stand on or drop around a hole, runs the physics for a few seconds and checks which
 * of them were eaten. Each case builds a fresh TestWorld, places hole and things through the yard
 * helpers, and then asks yard::IsEaten. The first tests use fixed sizes and places whose outcome
 * is known; the last one draws random yards and asks only that nothing is left under the ground
 * uneaten.
 */
#include <random>

#include "tests/support/world.h"
#include "tests/support/yard.h"

using namespace engine;

TEST_CASE("Physics alone decides what a hole of scale 4 swallows") {
    struct Case { std::string what; Vec3 size; Vec3 position; float yaw; bool isEaten; };
    // The sizes lie close to the limits: the block of 5.29 is 4% wider than 5.09, the limit for
    // scale 4 in the next test. The garage at (8, 7) has its corner at (0.2, 0), almost in the
    // middle of the hole, and must still stand.
    const Case cases[] = {
        {"a crate over the opening", {2.2f, 2.2f, 2.2f}, {0, 0, 0}, 0, true},
        {"a crate half over the edge", {3, 3, 3}, {3, 0, 0}, 30, true},
        {"a crate with a corner over the edge", {3, 3, 3}, {4.6f, 0, 0}, 0, false},
        {"a block wider than the opening", {5.29f, 4.2f, 5.29f}, {0, 0, 0}, 0, false},
        {"a post with its foot over the opening", {0.5f, 8, 0.5f}, {2.5f, 0, 0}, 0, true},
        {"a post beside the opening", {0.5f, 8, 0.5f}, {4.5f, 0, 0}, 0, false},
        {"a car across the opening", {9.6f, 4, 3.4f}, {0, 0, 0}, 0, false},
        {"a car with its front half over the opening", {9.6f, 4, 3.4f}, {2.6f, 0, 0}, 0, true},
        {"a garage with one corner over the opening", {15.6f, 10, 14}, {8, 0, 7}, 0, false},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        yard::MakeHole(4);
        const Object& thing = yard::Put("thing", c.size, c.position, c.yaw);
        world.Seconds(3);
        CHECK(yard::IsEaten(thing) == c.isEaten);
        // What isn't eaten must not have slid or sunk either.
        if (!c.isEaten) CHECK(glm::distance(thing.transform.Position(), c.position) < 0.05f);
    }
}

TEST_CASE("At each size a hole swallows blocks up to the next limit") {
    // Each entry is both the scale of one hole and the widest block that the hole before it
    // swallows, so eleven entries make ten levels. At level 0 the scale is 4 and the widths tried
    // are 0.96 × 5.09 = 4.89, which is eaten, and 1.04 × 5.09 = 5.29, which isn't.
    const float limits[] = {4, 5.09f, 6.48f, 8.24f, 10.49f, 13.35f, 16.98f, 21.61f, 27.5f, 35, 44.5f};
    for (int level = 0; level < 10; ++level) {
        for (const float part : {0.96f, 1.04f}) {
            CAPTURE(level);
            CAPTURE(part);
            TestWorld world;
            yard::MakeHole(limits[level]);
            const float width = part * limits[level + 1];
            const Object& block = yard::Put("block", {width, 0.8f * width, width}, Vec3(0), 20);
            world.Seconds(3);
            CHECK(yard::IsEaten(block) == (part < 1));
        }
    }
}

TEST_CASE("A small hole parked anywhere under a building gets nothing") {
    for (const Vec3 size : {Vec3(10, 8.4f, 8.6f), Vec3(15.6f, 10, 14)}) {  // a tool shed and a garage
        // The building is symmetric, so one quarter of the places is enough. The shed gets x and z
        // from 0 to 8, which makes 25 worlds, and the garage 0 to 10, which makes 36.
        for (float x = 0; x < size.x / 2 + 4; x += 2) {
            for (float z = 0; z < size.z / 2 + 4; z += 2) {
                CAPTURE(size.x);
                CAPTURE(x);
                CAPTURE(z);
                TestWorld world;
                yard::MakeHole(4, {x, 0, z});
                const Object& building = yard::Put("building", size, Vec3(0));
                world.Seconds(10);
                CHECK_FALSE(yard::IsEaten(building));
                // Allows a tilt of about 2.6 degrees, so a building that leans into the hole fails
                // even if it isn't eaten.
                CHECK(building.transform.Up().y > 0.999f);
            }
        }
    }
}

// Holes that race and turn, frames that last too long, things that drop from the sky.
TEST_CASE("In a thousand yards everything ends up eaten or above the ground") {
    int eaten = 0;
    for (unsigned seed = 0; seed < 1000; ++seed) {
        CAPTURE(seed);
        std::mt19937 random(seed);
        // The standard doesn't fix the exact numbers of this distribution, so a seed stands for
        // the same yard only with the same standard library.
        const auto any = [&](float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); };
        TestWorld world;
        const float scale = any(4, 35);
        Object& hole = yard::MakeHole(scale);

        std::vector<Object*> things;
        for (int row = -1; row <= 1; ++row) {
            for (int column = -1; column <= 1; ++column) {
                const float width = any(0.15f, 1.2f) * scale;
                // With a shift of up to 0.1 the middles stay at least 1.7 scales apart, and two of
                // the widest blocks need 1.2 × √2 = 1.697 at the worst yaw, so none begin inside
                // each other.
                const Vec3 place = Vec3(column, 0, row) * (1.8f * scale) + Vec3(any(0, 0.1f), 0, any(0, 0.1f)) * scale;
                things.push_back(&yard::Put("thing", {width, width * any(0.4f, 1.5f), width * any(0.5f, 1)}, place, any(0, 360)));
            }
        }
        for (int i = 0; i < 3; ++i) {
            // The heights are 3, 5 and 7 scales, above the tallest standing block of 1.2 × 1.5 =
            // 1.8 and too far apart for the falling ones to touch at the start.
            const Vec3 above(any(-1.5f, 1.5f) * scale, (3 + 2 * static_cast<float>(i)) * scale, any(-1.5f, 1.5f) * scale);
            Object& thing = yard::Put("falling", Vec3(any(0.15f, 0.8f) * scale), above);
            thing.Get<Body>()->SetKinematic(false);
            // In a step of 0.02 seconds this is a move of 1.8, three times the height of the
            // smallest thing, 0.15 × 4 = 0.6.
            thing.Get<Body>()->SetVelocity({0, -90, 0});
            things.push_back(&thing);
        }

        float heading = 0;
        for (int frame = 0; frame < 60; ++frame) {
            if (frame % 20 == 0) heading = any(0, 6.28f);
            // About one frame in five lasts 0.1 seconds; the hole then jumps 2.8 at once, instead
            // of 0.47 in an ordinary frame.
            const double seconds = any(0, 1) < 0.2f ? 0.1 : 1.0 / 60;
            hole.transform.Translate(Vec3(std::cos(heading), 0, std::sin(heading)) * (28 * static_cast<float>(seconds)));
            world.Frames(1, seconds);
        }
        world.Seconds(2);
        for (const Object* thing : things) {
            const auto isAboveGround = [&] { return thing->Get<BoxCollider>()->WorldCenter().y > 0; };
            if (!yard::IsEaten(*thing) && !isAboveGround()) world.Seconds(1);  // it has only just tipped over
            if (yard::IsEaten(*thing)) ++eaten;
            else REQUIRE(isAboveGround());
        }
    }
    // Each yard has 9 standing and 3 falling things, 12000 in all; without this check the test
    // would also pass if the holes ate nothing.
    CHECK(eaten > 1000);
}
