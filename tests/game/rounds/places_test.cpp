/*
 * Checks the real maps and foods against the rules that rounds rest on: balance, fair starts, free
 * roads, and which hole swallows what. Some tests go through whole places and gather the faults as
 * text, so that one failure tells them all; others put single templates into an empty world and
 * let holes work on them. Food positions come as Standing values, which are snapshots: whoever
 * turns the map or lets things move has to take them again. Hole sizes come from the level limits
 * of the current round, so a world has to stand before they are asked for.
 */
#include <algorithm>
#include <set>

#include "engine/data/template_files.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/rounds/scenery/people_run_controller.h"
#include "tests/game/rounds/place_check.h"
#include "tests/game/rounds/played_round.h"
#include "tests/support/yard.h"

using namespace engine;
using game::progress::ObjectType;
using game::rounds::ObjScore;

namespace {

// Whatever can be eaten, wherever it stands.
std::vector<std::string> EdibleTemplates() {
    RoundWorld world;
    std::vector<std::string> names;
    for (const std::string& path : DataFile::List("resources")) {
        std::vector<std::string> here = TemplateFiles::ListedIn(path);
        // A file that lists no templates is one itself. Cutting "resources/" in front and four
        // characters of ending behind turns "resources/food/mill.xml" into "food/mill".
        if (here.empty()) here.push_back(path.substr(10, path.size() - 14));
        for (const std::string& name : here) {
            // Templates without an ObjScore give nothing here and are passed over.
            if (Resources::Load<ObjScore>(name)) names.push_back(name);
        }
    }
    return names;
}

const ObjScore& Put(const std::string& name, Vec3 angles, Vec3 place = Vec3(0)) {
    Object& thing = Instantiate(*Resources::Load<Object>(name), place, FromAngles(angles));
    RoundWorld::StartFood(thing);
    return *thing.Get<ObjScore>();
}

// A hole that loosens things as the player's does, and many of them at once.
Object& MakeHole(float scale, Vec3 position = Vec3(0)) {
    Object& hole = yard::MakeHole(scale, position);
    // Whatever reaches the volume has to carry an ObjScore, as the function takes it from there.
    hole.Get<NearVolume>()->reached.AddFunction(&hole, [](Object& near) { near.Get<ObjScore>()->physics.SetActivePhysics(true); });
    return hole;
}

// The scale of a hole, not its radius: it goes to MakeHole and SetLocalScale as it is. A level
// without a limit throws.
float LimitOf(int level) { return game::rounds::LocalInformation::round.place->levelsLimits.at(level); }

// Gives the first thing of that name, open to change, so that a test can move or destroy it.
// Throws if there is none, which ends the test there.
ObjScore& FindFood(const PlaceWorld& place, std::string_view name) {
    for (const Standing& thing : EdibleThings(place)) {
        if (thing.name == name) return const_cast<ObjScore&>(*thing.food);
    }
    throw std::runtime_error(fmt::format("there is no {}", name));
}

}

TEST_CASE("Every place has what its rounds are balanced for") {
    for (const int number : PlaceWorld::Numbers()) {
        PlaceWorld place(number);
        INFO(place.name);
        // Compared as one text, so that a failure prints every problem of the place and not just
        // the first.
        CHECK(fmt::format("{}", fmt::join(ProblemsOf(place), "\n")) == "");
    }
}

TEST_CASE("What isn't fair on a place is told by its name") {
    PlaceWorld place(0);
    // Spoils the place in four ways. This is the only one that takes something away, so it also
    // leaves its level one short.
    Destroy(&FindFood(place, "mill").object);
    FindFood(place, "bench").transform.SetPosition({176, 0, 176});
    // Distances count from a thing's edge. With its middle at 63 + 15 + 7 and 7 from there to its
    // edge, the garage begins 15 from the entry at 63 63.
    FindFood(place, "garage").transform.SetPosition({63, 0, 63 + 15 + 7});
    Instantiate(FindFood(place, "barn-with-pig").object, place.location);
    const std::string said = fmt::format("{}", fmt::join(ProblemsOf(place), "\n"));
    for (const char* part : {"mill, a landmark, stands there 0 times", "2 things of level 9, not 3 to 3",
                             "bench at 176 176 stands in a corner where no full-grown hole gets",
                             "garage is 15 from the entry at 63 63, map turned by 0", "barn-with-pig, a landmark, stands there 2 times"}) {
        INFO(said);
        // Looks for each part on its own, so neither their order nor further problems matter.
        CHECK(said.find(part) != said.npos);
    }
}

// Nobody knows yet where to go: any way out of the first entries has to lead over food.
TEST_CASE("A blind walk from each of the first entries pays off within five seconds") {
    constexpr float speed = 10, opening = 3.6f;
    for (const int number : PlaceWorld::Numbers()) {
        PlaceWorld place(number);
        const std::vector<float> turns = place.Turns();
        // The start number holds four choices: the turn in its remainder, the first direction in
        // start / 4, the side to bend to in start / 8 and one of four entries in start / 16. On a
        // map with four turns each combination comes once, with fewer turns some repeat. Start 22
        // is turn 2, south to north reversed, bending to the first side, from entry 1.
        for (int start = 0; start < 64; ++start) {
            const float turn = turns.at(static_cast<std::size_t>(start) % turns.size());
            place.location->transform.SetAngles({0, turn, 0});
            // Taken after the turn, as it moves everything but the entries.
            const std::vector<Standing> things = EdibleThings(place);
            const Vec2 entry = place.entries.at(start / 16);
            Vec2 hole = entry;
            Vec2 way = start / 4 % 2 == 0 ? Vec2(0, 1) : Vec2(0, -1);
            const float side = start / 8 % 2 == 0 ? 1.0f : -1.0f;
            std::vector<bool> isEaten(things.size());
            // The legs are 10, 10, 15 and 15 long, 50 in all, in steps of 0.5.
            for (const float seconds : {1.0f, 1.0f, 1.5f, 1.5f}) {  // a square spiral
                for (float walked = 0; walked < seconds * speed; walked += 0.5f) {
                    for (std::size_t i = 0; i < things.size(); ++i) {
                        // The hole doesn't grow on this walk, so only level 0 counts, and only if
                        // its middle comes within 3.1 of the hole's.
                        if (things[i].level == 0 && glm::distance(things[i].place, hole) < opening - 0.5f) isEaten[i] = true;
                    }
                    hole += way * 0.5f;
                }
                // A quarter turn: with side 1, (0, 1) becomes (1, 0) and then (0, -1). The side
                // stays the same for the whole walk, which makes it a spiral.
                way = Vec2(way.y, -way.x) * side;
            }
            INFO(place.name << " turned by " << turn << ", from " << entry.x << ' ' << entry.y << ", start " << start);
            // Things are marked, not counted in passing, so one that is passed twice is still one.
            CHECK(std::count(isEaten.begin(), isEaten.end(), true) >= 10);
        }
    }
}

// With all four corners. Paths turn with every map alike, so the first one stands for all in its other turns.
TEST_CASE("Vehicles and walkers stay on their ways for a whole round, and touch nothing") {
    std::vector<std::pair<int, float>> runs{{0, 90}, {0, 180}, {0, 270}};
    for (const int number : PlaceWorld::Numbers()) runs.emplace_back(number, 0);
    for (const auto& [number, turn] : runs) {
        PlaceWorld place(number, turn);
        std::vector<const ObjScore*> vehicles;
        std::vector<Standing> still;
        for (const Standing& thing : EdibleThings(place)) {
            const Object& object = thing.food->object;
            // What follows a path is not among the still things. Walkers on paths are in neither
            // list, and neither are the animals and boats on them, which have no road to keep to.
            if (!object.Get<game::rounds::PathMovement>()) still.push_back(thing);
            if (!object.Get<game::rounds::PathMovement>() || object.Get<game::rounds::PeopleRunController>()) continue;
            const ObjectType& kind = thing.food->thisType;
            const bool swims = kind.baseGroup == ObjectType::ObjectGroup::animals || kind.baseType == ObjectType::BaseTypeEnum::boats;
            if (!swims) vehicles.push_back(thing.food);
        }
        // Vehicle 0 is used below, and with too few of them the test would pass without showing
        // much.
        REQUIRE(vehicles.size() >= 9);
        const Vec3 before = vehicles[0]->transform.Position();
        // A set, because a fault that lasts is found again at every look and would fill the
        // report.
        std::set<std::string> faults;
        for (int look = 0; look < 4 * 120; ++look) {  // four a second, as small things are passed quickly
            place.Seconds(0.25f);
            for (const ObjScore* vehicle : vehicles) {
                const Vec3 box = vehicle->object.Get<BoxCollider>()->Size();
                for (const Vec2 corner : {Vec2(-0.5f, -0.5f), Vec2(-0.5f, 0.5f), Vec2(0.5f, -0.5f), Vec2(0.5f, 0.5f)}) {
                    // The plan knows nothing of the turn, so each corner goes from the vehicle to
                    // the world and back into the location's own space.
                    const Vec3 there = place.location->transform.ToLocal(vehicle->transform.ToWorld({box.x * corner.x, 0, box.z * corner.y}));
                    if (!place.plan->IsOnBand({there.x, there.z}, 0)) faults.insert(vehicle->object.name + " leaves the road");
                }
                // Made anew at each look, since the vehicle has moved; the still things are
                // measured just once.
                const Standing passing(*vehicle);
                for (const Standing& thing : still) {
                    // Quick test with upright boxes: middles 5 apart with halves of 2 each leave a
                    // gap of 1, so they can't touch. Only what overlaps on both axes is measured
                    // exactly, and less than 0.3 of depth is let pass.
                    const Vec2 gap = glm::abs(thing.place - passing.place) - thing.half - passing.half;
                    if (std::max(gap.x, gap.y) > 0 || passing.DepthIn(thing) < 0.3f) continue;
                    const Vec2 at = thing.place;
                    faults.insert(fmt::format("{} drives through {} at {:.0f} {:.0f}", passing.name, thing.name, at.x, at.y));
                }
                for (const ObjScore* other : vehicles) {
                    if (other == vehicle) continue;
                    const float apart = glm::distance(other->transform.Position(), vehicle->transform.Position());
                    // Half of both widths: vehicles 2 and 3 wide may come as near as 2.5, middle
                    // to middle. Lengths don't count here.
                    const float widths = (box.x + other->object.Get<BoxCollider>()->Size().x) / 2;
                    if (apart < widths) faults.insert(vehicle->object.name + " touches " + other->object.name);
                }
            }
            // Proves once, after 17 looks or 4.25 seconds, that the traffic runs at all. Parked
            // vehicles would pass the other checks.
            if (look == 4 * 4) CHECK(glm::distance(before, vehicles[0]->transform.Position()) > 20);
        }
        INFO(place.name << " turned by " << turn);
        CHECK(fmt::format("{}", fmt::join(faults, "\n")) == "");
    }
}

TEST_CASE("Rivals alone play a whole round on every place") {
    for (int number = 0; number < PlaceWorld::CountInPlay(); ++number) {
        PlayedRound game(number);
        INFO("map " << number);
        // PlayedRound has switched them off. Nobody steers the player, so the points are the
        // rivals' own.
        for (const auto& rival : game.round().enemies) rival->SetEnabled(true);
        game.Seconds(60);
        int total = 0;
        for (const auto& rival : game.round().enemies) total += game.round().scores.Get(*rival);
        CHECK(total > 100);
        CHECK(FindAllAnywhere<game::rounds::IResettableActor>(true).size() <= 24);  // each costs every restart 32 ms
    }
}

TEST_CASE("A hole swallows everything of its own level") {
    for (const std::string& name : EdibleTemplates()) {
        RoundWorld world;
        const ObjScore& food = Put(name, {0, 20, 0});
        INFO(name);
        // The hole has exactly the limit of the food's level, the size at which it has to fit even
        // when turned by 20 degrees.
        MakeHole(LimitOf(food.foodLevel));
        world.Seconds(4);
        CHECK(yard::IsEaten(food.object));
    }
}

// He lies in pieces, so close that they could hold each other.
TEST_CASE("A growing hole eats the Castle's dragon from the tip of his tail to his head, and is never ahead of its size") {
    // A position in the list of places, so it changes if maps are put in before it.
    constexpr int castle = 11;
    PlaceWorld place(castle);
    std::vector<Standing> dragon;
    for (const Standing& thing : EdibleThings(place)) {
        if (thing.name.starts_with("dragon-")) dragon.push_back(thing);
    }
    REQUIRE(dragon.size() == 44);
    // The pieces are listed from the head on, and the eating starts at the tail.
    std::ranges::reverse(dragon);
    Object& hole = MakeHole(LimitOf(0));
    const auto stayAt = [&](const Standing& piece) {
        const Vec3 there = piece.food->transform.Position();  // the one before it may have dragged it along
        hole.transform.SetPosition({there.x, 0, there.z});
        place.Seconds(2);
        return yard::IsEaten(piece.food->object);
    };
    int level = 0;
    for (const Standing& piece : dragon) {
        INFO(piece.name << " at " << piece.place.x << ' ' << piece.place.y);
        // Below its level each size is tried and has to fail before the hole grows by one. At
        // level 0, a piece of level 2 is tried at 0 and 1 and eaten at 2. The level carries over
        // to the next piece and doesn't sink again.
        for (; level < piece.level; hole.transform.SetLocalScale(LimitOf(++level))) CHECK_FALSE(stayAt(piece));
        CHECK(stayAt(piece));
    }
    // The hole grows only when a piece needs it, so this is the highest level among them.
    CHECK(level == 8);
}

// Compact buildings may fall a level early, vehicles and long sheds two, and trees more, as their trunks are thin.
TEST_CASE(
    "What is too large for a pit stays, wherever that is; into a wider one it drops from one end, and into a still wider one from its "
    "middle") {
    constexpr int spots = 9;  // of a quarter of the thing
    // Far enough apart that no hole reaches its neighbour's thing. The pits are 3 percent below a
    // threshold or 8 percent above it.
    constexpr float apart = 120, less = 0.97f, more = 1.08f;
    const float perSize = Opening().radiusPerScale;
    for (const std::string& name : EdibleTemplates()) {
        RoundWorld world;
        // Only to be measured. It stands one step before the first parked one and gets no hole.
        const ObjScore& food = Put(name, Vec3(0), Vec3(-apart));
        if (food.foodLevel == 0 || food.IsTree()) continue;
        std::vector<const ObjScore*> parked;
        // Puts the next copy 120 further along x, with a pit of the given radius at an offset from
        // its middle. MakeHole wants a scale, hence the division.
        const auto park = [&](float radius, Vec3 from) {
            const Vec3 place = Vec3(static_cast<float>(parked.size()), 0, 0) * apart;
            parked.push_back(&Put(name, Vec3(0), place));
            MakeHole(radius / perSize, place + from);
        };
        const float belowEnd = food.physics.PitBelowEnd();
        const Vec3 toCorner = food.physics.Size() / 2.0f;
        for (int spot = 0; spot < spots; ++spot) {
            // A grid of three by three from the middle to the corner. Spot 5 has remainder 2 and
            // quotient 1: all the way out along x, half way along z.
            park(less * belowEnd, toCorner * Vec3(0.5f * static_cast<float>(spot % 3), 0, 0.5f * static_cast<float>(spot / 3)));
        }
        const Vec3 toEnd = toCorner.x > toCorner.z ? Vec3(toCorner.x, 0, 0) : Vec3(0, 0, toCorner.z);
        // Half way to the end of the longer side. The pit is at least as wide as that of a hole at
        // the limit of level 0.
        park(more * std::max(belowEnd, perSize * LimitOf(0)), 0.5f * toEnd);
        park(more * food.physics.PitBelowMiddle(), Vec3(0));
        world.Seconds(4);
        INFO(name);
        for (int i = 0; i < static_cast<int>(parked.size()); ++i) {
            INFO("spot " << i);
            // The nine narrow pits come first and must leave their thing standing; the two after
            // them must swallow it.
            CHECK(yard::IsEaten(parked[i]->object) == (i >= spots));
        }
        // Three levels early is too early for any of these. Below level 3 there is no such limit
        // to ask for.
        if (food.foodLevel >= 3) CHECK(perSize * LimitOf(food.foodLevel - 3) * less < belowEnd);
    }
}

TEST_CASE("A level in a mode that its location lacks is played in one that it has") {
    RoundWorld world;
    CHECK(RoundWorld::Play(game::shell::GameModeTypes::MultiplayerPvp).type() == game::shell::GameModeTypes::Classic);
    // The change of mode isn't silent: it logs exactly one error.
    CHECK(world.Logged(LogLevel::Error) == 1);
}
