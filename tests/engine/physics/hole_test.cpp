#include "tests/support/yard.h"

using namespace engine;

TEST_CASE("Physics alone decides what a hole of scale 4 swallows") {
    struct Case { const char* what; Vec3 size; Vec3 position; float yaw; bool isEaten; };
    const Case cases[] = {
        {"a crate over the opening", {2.2f, 2.2f, 2.2f}, {0, 0, 0}, 0, true},
        {"a crate turned by 30 degrees", {2.2f, 2.2f, 2.2f}, {1, 0, 0.5f}, 30, true},
        {"a block wider than the opening", {5.29f, 4.2f, 5.29f}, {0, 0, 0}, 0, false},
        {"a post with its foot over the opening", {0.5f, 8, 0.5f}, {2.5f, 0, 0}, 0, true},
        {"a post beside the opening", {0.5f, 8, 0.5f}, {4.5f, 0, 0}, 0, false},
        {"a crate half over the edge", {3, 3, 3}, {3.2f, 0, 0}, 0, true},
        {"a car across the opening", {9.6f, 4, 6.4f}, {0, 0, 0}, 0, false},
        {"a car with its nose over the opening", {9.6f, 4, 3.4f}, {2.5f, 0, 0}, 0, true},
        {"a garage with one corner over the opening", {15.6f, 10, 14}, {8, 0, 7}, 0, false},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        yard::MakeHole(4);
        const Object& thing = yard::Put(c.what, c.size, c.position, c.yaw);
        world.Seconds(3);
        CHECK(yard::IsEaten(thing) == c.isEaten);
    }
}
