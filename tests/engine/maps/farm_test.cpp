/*
 * Checks the farm's map and models against the sizes of holes. The first two tests build the map
 * from its plan and only calculate: they count things by level and measure how much food lies near
 * the entries and along simulated walks. The other two drop each model over a real hole in the
 * physics and see whether it is swallowed. All of them rely on LevelOf, which turns the ground
 * size of a box into a level.
 */
#include <filesystem>

#include "engine/maps/map.h"
#include "engine/physics/collider.h"
#include "tests/support/world.h"
#include "tests/support/yard.h"

using namespace engine;

namespace {

// Sizes of holes, from level 0 on, and of the smallest things that count as this level.
constexpr float limits[] = {4, 5.09f, 6.48f, 8.24f, 10.49f, 13.35f, 16.98f, 21.61f, 27.5f, 35};

// As in play, trees count double and what is smaller than the first limit is of level 0.
int LevelOf(const Object& object) {
    const Vec3 box = object.Get<BoxCollider>()->Size();
    const float size = std::max(box.x, box.z) * (object.name.find("tree-") != std::string::npos ? 2.0f : 1.0f);
    // Counts the limits that aren't above the size, less one: 5.09 gives 2 - 1 = 1, and 3 gives
    // -1, which is raised to 0. A tree 3 wide counts as 6 and so is of level 1.
    return std::max(static_cast<int>(std::upper_bound(std::begin(limits), std::end(limits), size) - std::begin(limits)) - 1, 0);
}

struct Thing {
    Vec2 place;
    Vec2 half;  // as turned
    int level;
    std::string name;
};

std::vector<Thing> EdibleThings(const Object& map) {
    std::vector<Thing> things;
    for (const Object* object : map.Children()) {
        const BoxCollider* const box = object->Get<BoxCollider>();
        if (!box || object->tag != "obj") continue;
        const Vec3 along = glm::abs(object->transform.Right()), across = glm::abs(object->transform.Forward());
        // The half size along the world's axes, for a thing turned about its height: a box of 10 x
        // 4 turned by 90 degrees gets 2 x 5.
        const Vec3 half = (along * box->Size().x + across * box->Size().z) / 2.0f;
        const Vec3 place = object->transform.Position();
        things.push_back({{place.x, place.z}, {half.x, half.z}, LevelOf(*object), object->name});
    }
    return things;
}

}

TEST_CASE("The Farm has as many things of each size as its rounds are balanced for, and food where holes come in") {
    TestWorld world;
    Object& map = Object::Create("Map");
    // Switched off until the plan is set, so that the map has it when it goes to work.
    map.SetActive(false);
    map.Add<Map>().plan = Resources::Load<MapPlan>("farm");
    map.SetActive(true);
    CHECK(world.log.empty());  // all found a place

    std::vector<int> counts(std::size(limits));
    for (const Thing& thing : EdibleThings(map)) {
        ++counts[thing.level];
        // The farthest edge counts, not the middle, so nothing may stick out beyond 180 on any
        // side.
        const Vec2 reach = glm::abs(thing.place) + thing.half;
        INFO(thing.name << " at " << thing.place.x << ' ' << thing.place.y);
        CHECK(std::max(reach.x, reach.y) <= 180);
    }
    // From level 0 to 9. Compared as one string, so a failure shows all the counts at once.
    CHECK(fmt::format("{}", fmt::join(counts, " ")) == "960 113 94 59 43 25 18 10 6 3");

    constexpr Vec2 entries[] = {{-63, 63}, {63, 63}, {63, -63}, {-63, -63}, {-117, 135}, {135, 117},
                                {117, -135}, {-135, -117}, {-135, 9}, {9, 135}, {135, -9}, {-9, -135}};
    for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f}) {
        map.transform.SetAngles({0, turn, 0});
        // Read again after each turn, as places and half sizes are those in the world.
        const std::vector<Thing> things = EdibleThings(map);
        for (const Vec2 entry : entries) {
            INFO("turned by " << turn << ", at " << entry.x << ' ' << entry.y);
            int near = 0, nearest = 0, buildings = 0;
            for (const Thing& thing : things) {
                const float distance = glm::distance(thing.place, entry);
                // The way to the nearest edge, and 0 inside the box. A barn 40 wide whose middle
                // is 30 away along one axis leaves a gap of only 10, which the distance between
                // centres would hide.
                const Vec2 gap = glm::max(glm::abs(thing.place - entry) - thing.half, Vec2(0));
                if (thing.level == 0 && distance < 25) ++near;
                if (thing.level == 0 && distance < 15) ++nearest;
                if (thing.level >= 5 && glm::length(gap) < 20) ++buildings;
            }
            CHECK(near >= 20);
            CHECK(nearest >= 13);
            CHECK(buildings == 0);
        }
    }
}

// Nobody knows yet where to go: any way out of the first garden has to lead over food.
TEST_CASE("A blind walk from the first garden pays off within five seconds") {
    TestWorld world;
    Object& map = Object::Create("Map");
    map.SetActive(false);
    map.Add<Map>().plan = Resources::Load<MapPlan>("farm");
    map.SetActive(true);

    constexpr float speed = 10, opening = 3.6f;
    // Sixteen walks: the remainder by 4 turns the map, the first eight set out along +y and the
    // others along -y, and every four the side changes. Start 13 has the map at 90 degrees, goes
    // down and turns left.
    for (int start = 0; start < 16; ++start) {
        map.transform.SetAngles({0, 90.0f * static_cast<float>(start % 4), 0});
        const std::vector<Thing> things = EdibleThings(map);
        Vec2 hole{-63, 63};
        Vec2 way = start < 8 ? Vec2(0, 1) : Vec2(0, -1);
        const float side = start / 4 % 2 == 0 ? 1.0f : -1.0f;
        std::vector<bool> isEaten(things.size());
        // At a speed of 10 the legs are 10, 10, 15 and 15 long, five seconds in all.
        for (const float seconds : {1.0f, 1.0f, 1.5f, 1.5f}) {  // a square spiral
            for (float walked = 0; walked < seconds * speed; walked += 0.5f) {
                for (std::size_t i = 0; i < things.size(); ++i) {
                    // Food counts only well inside the opening, within 3.1 of its middle. The
                    // flags keep a thing from being counted again at the next step, and the hole
                    // doesn't grow on the way.
                    if (things[i].level == 0 && glm::distance(things[i].place, hole) < opening - 0.5f) isEaten[i] = true;
                }
                hole += way * 0.5f;
            }
            // A quarter turn to the right, from (0, 1) to (1, 0), or to the left where side is -1.
            way = Vec2(way.y, -way.x) * side;
        }
        INFO("start " << start);
        CHECK(std::count(isEaten.begin(), isEaten.end(), true) >= 12);
    }
}

TEST_CASE("A hole swallows everything of its own level") {
    for (const auto& entry : std::filesystem::directory_iterator(DataFile::Folder() / "resources/farm")) {
        if (!entry.is_regular_file()) continue;
        TestWorld world;
        const Object* const thing = Resources::Load<Object>("farm/" + entry.path().stem().string());
        REQUIRE(thing);
        INFO(thing->name);
        // The smallest hole of this level, so it is the hardest case for the thing. Turned by 20
        // degrees, the thing also doesn't line up with the axes.
        Object& hole = yard::MakeHole(limits[LevelOf(*thing)]);
        const Object& copy = Instantiate(*thing, hole.transform.Position(), FromAngles({0, 20, 0}));
        world.Seconds(4);
        CHECK(yard::IsEaten(copy));
    }
}

// Compact buildings may fall a level early, vehicles and long sheds two, and trees more, as their trunks are thin.
TEST_CASE("A hole three levels too small gets no vehicle and no building, wherever it is parked") {
    for (const auto& entry : std::filesystem::directory_iterator(DataFile::Folder() / "resources/farm")) {
        if (!entry.is_regular_file()) continue;
        for (int spot = 0; spot < 9; ++spot) {
            TestWorld world;
            const Object* const thing = Resources::Load<Object>("farm/" + entry.path().stem().string());
            REQUIRE(thing);
            const int level = LevelOf(*thing);
            // The level is the same at every spot, so the remaining ones can be left out too.
            // Below level 3 there would be no limit three levels down.
            if (level < 3 || thing->name.find("tree-") != std::string::npos) break;
            INFO(thing->name << " at spot " << spot);
            const Vec3 toCorner = thing->Get<BoxCollider>()->Size() / 2.0f;
            // The hole goes through a grid of 3 x 3 from the middle of the box to its corner. Spot
            // 5 is at the full half size in x and at half of it in z.
            yard::MakeHole(limits[level - 3], toCorner * Vec3(0.5f * static_cast<float>(spot % 3), 0, 0.5f * static_cast<float>(spot / 3)));
            const Object& copy = Instantiate(*thing);
            world.Seconds(4);
            CHECK_FALSE(yard::IsEaten(copy));
        }
    }
}
