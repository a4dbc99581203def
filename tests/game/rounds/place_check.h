#pragma once

#include <string>
#include <vector>

#include "tests/game/rounds/place_world.h"

// Something edible on a map, seen from above.
struct Standing {
    explicit Standing(const game::rounds::ObjScore& food);
    float DistanceTo(engine::Vec2 point) const;  // from its edge
    float DepthIn(const Standing& other) const;  // as seen from above; below 0 they are apart

    const game::rounds::ObjScore* food;
    std::string name;
    engine::Vec2 place;
    engine::Vec2 half;  // as turned
    engine::Vec3 box;
    int level;
};
std::vector<Standing> EdibleThings(const PlaceWorld& place);

// What is wrong with a place, each with the thing's name and where it stands: whether there is enough of each size, food where
// holes come in, no house in the way there, nothing out of reach or in something else, each landmark once.
std::vector<std::string> ProblemsOf(PlaceWorld& place);
