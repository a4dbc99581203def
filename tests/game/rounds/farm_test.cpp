/*
 * Checks the Farm as it is built and as it is played: how many things it has and where, whether
 * cars keep to the road, and which holes can swallow what. The layout tests work on a flat list of
 * places and half sizes taken from the scene, with no physics involved. The others let a
 * RoundWorld run for some seconds and look at the outcome. Since a round may turn the Farm by
 * quarter turns, several tests go through all four.
 */
#include <filesystem>

#include "engine/physics/collider.h"
#include "game/rounds/scenery/path_movement.h"
#include "tests/game/rounds/played_round.h"
#include "tests/game/rounds/round_world.h"
#include "tests/support/yard.h"

using namespace engine;
using game::rounds::ObjScore;

namespace {

// A thing seen from above: the y of both vectors is the world's z.
struct Thing {
    Vec2 place;
    Vec2 half;  // as turned
    int level;
    std::string name;
};

// Half sides of the upright rectangle that encloses the turned box, seen from above. Each axis of
// the box adds its share to x and z: a box of 4 by 2 turned by 90 degrees gives (1, 2) instead of
// (2, 1).
Vec2 HalfOf(const ObjScore& food) {
    const Vec3 box = food.object.Get<BoxCollider>()->Size();
    const Vec3 along = glm::abs(food.transform.Right()), across = glm::abs(food.transform.Forward());
    const Vec3 half = (along * box.x + across * box.z) / 2.0f;
    return {half.x, half.z};
}

// The places are copied in world coordinates, so the list has to be made anew after the farm is
// turned.
std::vector<Thing> EdibleThings(const Object& farm) {
    std::vector<Thing> things;
    for (const ObjScore* food : farm.GetAllBelow<ObjScore>()) {
        const Vec3 place = food->transform.Position();
        things.push_back({{place.x, place.z}, HalfOf(*food), food->foodLevel, food->object.name});
    }
    return things;
}

// Subfolders are left out, and the order is up to the file system, so no test may rely on it.
std::vector<std::string> FarmTemplates() {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(DataFile::Folder() / "resources/farm")) {
        if (entry.is_regular_file()) names.push_back("farm/" + entry.path().stem().string());
    }
    return names;
}

// Puts one template at the origin and starts it as food. The callers make a fresh RoundWorld for
// each, so that nothing else lies near the hole.
const ObjScore& Put(const std::string& name, Vec3 angles) {
    Object& thing = Instantiate(*Resources::Load<Object>(name), Vec3(0), FromAngles(angles));
    RoundWorld::StartFood(thing);
    return *thing.Get<ObjScore>();
}

// The callers use it as the size of a hole that has just reached this level; at() throws for a
// level outside the list.
float LimitOf(int level) { return game::shell::ApplicationController::gameController->levelsLimits.at(level); }

}

TEST_CASE("The Farm has as many things of each size as its rounds are balanced for, and food where holes come in") {
    RoundWorld world;
    Object& farm = world.MakeFarm();
    CHECK(world.log.empty());  // all found a place

    std::vector<int> counts(10);
    for (const Thing& thing : EdibleThings(farm)) {
        // The index isn't checked, so levels have to lie between 0 and 9.
        ++counts[thing.level];
        // The outer edge counts, not the centre: no thing may reach beyond 180 from the middle on
        // either axis.
        const Vec2 reach = glm::abs(thing.place) + thing.half;
        INFO(thing.name << " at " << thing.place.x << ' ' << thing.place.y);
        CHECK(std::max(reach.x, reach.y) <= 180);
    }
    CHECK(fmt::format("{}", fmt::join(counts, " ")) == "968 113 94 59 43 25 18 10 6 3");

    // Three groups of four; within each, a quarter turn leads from one entry to the next.
    constexpr Vec2 entries[] = {{-63, 63}, {63, 63}, {63, -63}, {-63, -63}, {-117, 135}, {135, 117},
                                {117, -135}, {-135, -117}, {-135, 9}, {9, 135}, {135, -9}, {-9, -135}};
    for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f}) {
        farm.transform.SetAngles({0, turn, 0});
        const std::vector<Thing> things = EdibleThings(farm);
        for (const Vec2 entry : entries) {
            INFO("turned by " << turn << ", at " << entry.x << ' ' << entry.y);
            int near = 0, nearest = 0, buildings = 0;
            for (const Thing& thing : things) {
                const float distance = glm::distance(thing.place, entry);
                // From the entry to the nearest edge of the thing, and 0 on an axis where they
                // overlap. A barn 30 away in x and 5 in y, with half sides of 12 and 8, leaves
                // (18, 0) and is too near at 18 < 20.
                const Vec2 gap = glm::max(glm::abs(thing.place - entry) - thing.half, Vec2(0));
                if (thing.level == 0 && distance < 25) ++near;
                // These are counted in near as well, so 13 of the 20 may be the same things.
                if (thing.level == 0 && distance < 15) ++nearest;
                if (thing.level >= 5 && glm::length(gap) < 20) ++buildings;
            }
            CHECK(near >= 20);
            CHECK(nearest >= 13);
            CHECK(buildings == 0);
        }
    }
}

TEST_CASE("The Farm has each of its landmarks once") {
    using enum game::progress::ObjectType::UniqueObjets;
    RoundWorld world;
    std::vector<game::progress::ObjectType::UniqueObjets> found;
    for (const ObjScore* food : world.MakeFarm().GetAllBelow<ObjScore>()) {
        if (food->thisType.IsUnique()) found.push_back(food->thisType.uniqueObjectType);
    }
    // The scene's order doesn't matter after this, but the expected list has to be in the order of
    // the enum. As a whole vector is compared, a landmark that stands there twice fails, too.
    std::ranges::sort(found);
    CHECK(found == std::vector{Blue_Harvester, Man_on_Pig, Man_run_from_Bull, Pig_on_Barn, Windmill});
}

// Nobody knows yet where to go: any way out of the first garden has to lead over food.
TEST_CASE("A blind walk from the first garden pays off within five seconds") {
    RoundWorld world;
    Object& farm = world.MakeFarm();
    constexpr float speed = 10, opening = 3.6f;
    // 16 starts are 4 turns of the farm, 2 first directions and 2 ways to bend. Start 13, for
    // example, has the farm at 90 degrees, goes towards -y and has a side of -1, as 13 / 4 % 2 is
    // 1.
    for (int start = 0; start < 16; ++start) {
        farm.transform.SetAngles({0, 90.0f * static_cast<float>(start % 4), 0});
        const std::vector<Thing> things = EdibleThings(farm);
        Vec2 hole{-63, 63};
        Vec2 way = start < 8 ? Vec2(0, 1) : Vec2(0, -1);
        const float side = start / 4 % 2 == 0 ? 1.0f : -1.0f;
        std::vector<bool> isEaten(things.size());
        // The legs are 10, 10, 15 and 15 long at this speed, 50 in 5 seconds. The hole doesn't
        // grow on the way.
        for (const float seconds : {1.0f, 1.0f, 1.5f, 1.5f}) {  // a square spiral
            for (float walked = 0; walked < seconds * speed; walked += 0.5f) {
                for (std::size_t i = 0; i < things.size(); ++i) {
                    // Food counts when its centre is within 3.1, half a unit inside the opening.
                    // The flag keeps it from being counted again at the next step.
                    if (things[i].level == 0 && glm::distance(things[i].place, hole) < opening - 0.5f) isEaten[i] = true;
                }
                hole += way * 0.5f;
            }
            // A quarter turn, always to the same side: (0, 1) becomes (1, 0) for a side of 1 and
            // (-1, 0) for -1.
            way = Vec2(way.y, -way.x) * side;
        }
        INFO("start " << start);
        CHECK(std::count(isEaten.begin(), isEaten.end(), true) >= 12);
    }
}

TEST_CASE("Cars stay on the ring road for a whole round, however the Farm is turned") {
    constexpr float middle = 99, bend = 26, halfWidth = 10.5f;
    // Symmetry reduces it to one quarter. Beyond 99 - 26 = 73 on both axes the road is an arc
    // around (73, 73): (95, 95) is 31.1 from there and so 5.1 off the middle. Elsewhere the larger
    // coordinate is compared with 99.
    const auto distanceToMiddle = [](Vec2 place) {  // of the road, which is a square with round corners
        const Vec2 away = glm::abs(place), corner = away - Vec2(middle - bend);
        if (std::min(corner.x, corner.y) > 0) return std::abs(glm::length(corner) - bend);
        return std::abs(std::max(away.x, away.y) - middle);
    };
    for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f}) {
        RoundWorld world;
        Object& farm = world.MakeFarm(turn);
        std::vector<ObjScore*> cars;
        for (ObjScore* food : farm.GetAllBelow<ObjScore>()) {
            // Cars without a PathMovement are parked and needn't be on the road.
            if (food->thisType.baseGroup == game::progress::ObjectType::ObjectGroup::cars && food->object.Get<game::rounds::PathMovement>()) {
                cars.push_back(food);
            }
        }
        CHECK(cars.size() == 14);
        const Vec3 before = cars[0]->transform.Position();
        world.Seconds(5);
        // Cars that stood still would pass the check below, so the first one has to have moved.
        CHECK(glm::distance(before, cars[0]->transform.Position()) > 30);
        float farthest = 0;
        for (int second = 5; second < 120; ++second) {
            for (const ObjScore* car : cars) {
                const Vec3 box = car->object.Get<BoxCollider>()->Size();
                // All four corners of the box are measured, so that a car can't cut a bend with
                // its nose or tail.
                for (const float side : {-0.5f, 0.5f}) {
                    for (const float end : {-0.5f, 0.5f}) {
                        const Vec3 corner = car->transform.ToWorld({box.x * side, 0, box.z * end});
                        farthest = std::max(farthest, distanceToMiddle({corner.x, corner.z}));
                    }
                }
            }
            world.Seconds(1);
        }
        INFO("turned by " << turn);
        CHECK(farthest < halfWidth);
    }
}

TEST_CASE("A hole swallows everything of its own level") {
    for (const std::string& name : FarmTemplates()) {
        RoundWorld world;
        const ObjScore& food = Put(name, {0, 20, 0});
        INFO(name);
        // The hole has just the size at which this level begins to fit.
        yard::MakeHole(LimitOf(food.foodLevel));
        world.Seconds(4);
        CHECK(yard::IsEaten(food.object));
    }
}

// Compact buildings may fall a level early, vehicles and long sheds two, and trees more, as their trunks are thin.
TEST_CASE("A hole three levels too small gets no vehicle and no building, wherever it is parked") {
    for (const std::string& name : FarmTemplates()) {
        // Nine spots on a 3 by 3 grid from the centre to one corner of the box. Spot 5 is at the
        // full half width in x (5 % 3 = 2) and at half of the depth in z (5 / 3 = 1).
        for (int spot = 0; spot < 9; ++spot) {
            RoundWorld world;
            const ObjScore& food = Put(name, Vec3(0));
            // The level is known only once the template stands there. Below 3 there is no limit
            // three levels lower, and break goes on with the next template.
            if (food.foodLevel < 3 || name.find("tree-") != std::string::npos) break;
            INFO(name << " at spot " << spot);
            const Vec3 toCorner = food.object.Get<BoxCollider>()->Size() / 2.0f;
            yard::MakeHole(LimitOf(food.foodLevel - 3), toCorner * Vec3(0.5f * static_cast<float>(spot % 3), 0, 0.5f * static_cast<float>(spot / 3)));
            world.Seconds(4);
            CHECK_FALSE(yard::IsEaten(food.object));
        }
    }
}

// Each of them costs every restart 32 ms.
TEST_CASE("A restart of the Farm puts back few actors one by one") {
    PlayedRound game;
    CHECK(FindAllAnywhere<game::rounds::IResettableActor>(true).size() <= 24);
}
