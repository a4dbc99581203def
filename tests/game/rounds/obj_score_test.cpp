/*
 * Follows food through its life in a round: it falls into a hole or stays, is hidden while eaten,
 * comes back, and is put back by a restart. Some tests leave the outcome to physics and only move
 * the player's hole; others call EatFoodMath directly to skip the fall into the hole. Nearly all
 * of them read the result from isActive, the position and the tag, or from the shared figures in
 * LocalInformation. Trials that vary a size or a path build a new world each time, so that nothing
 * is carried over.
 */
#include "engine/events/event_bus.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/rounds/holes/leaning_things.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/user_stats_prefs.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using namespace game::rounds;

TEST_CASE("The player's hole gets blocks up to the next size, by physics alone, and nothing larger") {
    // One entry more than there are levels, since each level is tried against the size after its
    // own.
    const float sizes[] = {4, 5.09f, 6.48f, 8.24f, 10.49f, 13.35f, 16.98f, 21.61f, 27.5f, 35, 44.5f};
    for (int level = 0; level < 10; ++level) {
        // Four per cent to either side of the next size. For the first level the block is 4.89 or
        // 5.29 wide; the first has to go down and the second has to stay.
        for (const float part : {0.96f, 1.04f}) {
            CAPTURE(level);
            CAPTURE(part);
            RoundWorld world;
            PlayerControl& player = world.PutPlayer(sizes[level]);
            const float width = part * sizes[level + 1];
            const ObjScore& block = world.PutFood({width, 0.8f * width, width});
            world.Seconds(3);
            CHECK(block.isActive == (part > 1));
            CHECK((LocalInformation::round.scores.Get(player) == 0) == (part > 1));
        }
    }
}

TEST_CASE("A small hole that is parked under a building for ten seconds doesn't get it") {
    for (const char* name : {"farm/tool-shed", "houses/garage"}) {
        // Shares of half the building's size: 0 is the middle, 1 and 1 is the corner, 1 and 0 the
        // middle of a side. The height is 0 throughout, which keeps the hole on the ground.
        for (const Vec3 spot : {Vec3(0), Vec3(0.5f, 0, 0.5f), Vec3(1, 0, 0), Vec3(0, 0, 1), Vec3(1, 0, 1), Vec3(0.8f, 0, 0.8f)}) {
            INFO(name << " at " << spot.x << ' ' << spot.z);
            RoundWorld world;
            Object& building = Instantiate(*Resources::Load<Object>(name), Vec3(0), Quat(1, 0, 0, 0));
            const Vec3 corner = building.Get<BoxCollider>()->Size() / 2.0f;
            world.StartFood(building);
            world.PutPlayer(4, corner * spot);
            world.Seconds(10);
            CHECK(building.Get<ObjScore>()->isActive);
        }
    }
}

TEST_CASE("A hole that rushes past below a bale or a horse, which only just fit, has them") {
    constexpr float fast = 14;  // units a second, with a quick skin
    int left = 0;
    for (const char* name : {"farm/hay-bale", "farm/horse"}) {
        // Eight directions from 5 to 162.5 degrees; with four offsets and two things that makes
        // the 64 passes.
        for (float yaw = 5; yaw < 180; yaw += 22.5f) {
            for (const float aside : {0.0f, 0.5f, 1.0f, 1.5f}) {
                RoundWorld world;
                const Object& thing = Instantiate(*Resources::Load<Object>(name), Vec3(0), FromAngles(Vec3(0, yaw, 0)));
                world.StartFood(const_cast<Object&>(thing));
                PlayerControl& player = world.PutPlayer(4, {-10, 0, aside});
                // 90 frames at 14 units a second are 21 units, so the hole comes from 10 units
                // before the thing and ends 11 units behind it.
                for (int frame = 0; frame < 90; ++frame) {
                    player.transform.Translate(right * (fast / 60));
                    world.Frames(1);
                }
                if (thing.Get<ObjScore>()->isActive) ++left;
            }
        }
    }
    CHECK(left <= 2);  // of 64
}

TEST_CASE("What a passing hole has only tipped comes to rest, standing or lying") {
    int tipped = 0;
    for (const float speed : {10.0f, 15.0f, 20.0f}) {
        // From well under the post to just past the rim, in steps fine enough that some passes
        // only take away part of its footing.
        for (float aside = 2; aside < 4.5f; aside += 0.1f) {
            CAPTURE(speed);
            CAPTURE(aside);
            RoundWorld world;
            PlayerControl& player = world.PutPlayer(4, {-12, 0, aside});
            const ObjScore& post = world.PutFood({1, 5, 1});
            // Four seconds: even the slowest hole is then 28 units beyond the post, which leaves
            // the post time to settle.
            for (int frame = 0; frame < 240; ++frame) {
                player.transform.Translate(right * (speed / 60));
                world.Frames(1);
            }
            if (!post.isActive) continue;
            const float upright = std::abs(post.transform.Up().y);
            if (upright < 0.5f) ++tipped;
            // Upright is 1 for a post that stands and 0 for one that lies, and both give 0 here.
            // One left leaning at 0.7 gives 0.3 and fails.
            CHECK(std::min(upright, 1 - upright) < 0.01f);
            // At rest it must also be out of the simulation again, so that it can't creep or
            // topple later.
            CHECK(post.object.Get<Body>()->IsKinematic());
        }
    }
    // Without a single tipped post the checks above would pass and prove nothing about lying ones.
    CHECK(tipped > 0);
}

TEST_CASE("Food comes back where it stood, and is eaten again if the hole still waits there") {
    RoundWorld world;
    game::shell::UserStatsPrefs::SetIsFirstGame(false);
    PlayerControl& player = world.PutPlayer(4);
    ObjScore& crate = world.PutFood({3, 3, 3}, {1, 0, 0});
    int meals = 0;
    crate.onEatPlayerAction.AddFunction(&world, [&] { ++meals; });

    world.Seconds(2);
    CHECK(meals == 1);
    // While it is gone it loses the tag that marks it as food, and gets it back on its return, as
    // checked below.
    CHECK(crate.object.tag == "Untagged");
    CHECK(LocalInformation::round.deadFood == 1);
    // The longest wait is 18 seconds; the two more are for being eaten a second time.
    world.Seconds(18 + 2);  // 15 s, give or take a fifth
    CHECK(meals == 2);

    player.transform.SetPosition({50, 0, 0});
    // Longer than the longest wait, so the crate is back, and with the hole moved away the number
    // of meals has to stay at 2.
    world.Seconds(19);
    CHECK(meals == 2);
    CHECK(crate.isActive);
    CHECK(crate.object.tag == "obj");
    // Compared exactly: place and size are put back, not merely approached.
    CHECK(crate.transform.Position() == Vec3(1, 0, 0));
    CHECK(crate.transform.LocalScale() == Vec3(1));
}

TEST_CASE("What has a sound is silent while it is eaten, and when the player wants no sounds") {
    RoundWorld world;
    game::shell::UserStatsPrefs::SetIsFirstGame(false);
    Object& clock = Instantiate(*Resources::Load<Object>("nursery/alarm-clock"));
    world.StartFood(clock);
    const AudioSource& sound = *clock.Get<AudioSource>();
    CHECK_FALSE(sound.isMuted);
    Preferences::SetInt(game::shell::PlayerPrefsController::Sounds, 0);
    // The stored setting alone changes nothing that already sounds; the event makes the source
    // read it again.
    EventBus::Broadcast(game::shell::GameEvents::SoundsStatus);
    CHECK(sound.isMuted);
    Preferences::SetInt(game::shell::PlayerPrefsController::Sounds, 1);
    EventBus::Broadcast(game::shell::GameEvents::SoundsStatus);
    CHECK_FALSE(sound.isMuted);

    clock.Get<ObjScore>()->EatFoodMath(Vec3(0), false);
    world.Seconds(0.6f);
    CHECK(sound.isMuted);
    // Long enough for the clock to come back, and then it has to be heard again without another
    // event.
    world.Seconds(60);
    CHECK(clock.Get<ObjScore>()->isActive);
    CHECK_FALSE(sound.isMuted);
}

TEST_CASE("What a rival eats falls slowly and spins, except trees; tasks and coins don't count it") {
    RoundWorld world;
    for (const bool isTree : {false, true}) {
        INFO(isTree);
        ObjScore& food = world.PutFood({2, 2, 2});
        // The name is the only difference between the two passes, so it is what makes the food
        // fall without a spin.
        if (isTree) food.object.name = "tree-palm";
        bool isPlayerTold = false;
        food.onEatPlayerAction.AddFunction(&world, [&] { isPlayerTold = true; });
        CHECK(food.EatFoodMath({5, 0, 0}, false) == 0);
        world.Seconds(0.2);
        CHECK(food.transform.Position().y == doctest::Approx(-10));
        // Both directions are checked at once: a tree has to be upright still, and anything else
        // has to have tilted by now.
        CHECK((food.transform.Up().y > 0.999f) == isTree);
        CHECK_FALSE(isPlayerTold);
    }
    CHECK(LocalInformation::round.collectedObjectsPerLastSecondAmount == 0);
}

TEST_CASE("What a rival swallows is below the ground before it is hidden, however high it is") {
    RoundWorld world;
    ObjScore& tower = world.PutFood({20, 44, 20});
    tower.EatFoodMath({5, 0, 0}, false);
    world.Seconds(0.48);
    // The small food above is only 10 units down after 0.2 seconds. At that pace it would be 24
    // down by now, so a high thing has to fall faster than a low one.
    CHECK(tower.transform.Position().y < -42);
}

TEST_CASE("A restart brings everything back, also in the middle of a fall") {
    RoundWorld world;
    ObjScore& crate = world.PutFood({3, 3, 3}, {1, 0, 0});
    ObjScore& gone = world.PutFood({3, 3, 3}, {20, 0, 0});
    crate.EatFoodMath(Vec3(0), true);
    gone.EatFoodMath(Vec3(0), true);
    // Now the first crate is in the middle of its fall, and the second is switched off as if its
    // fall were over.
    world.Seconds(0.3);
    gone.DisableObject();
    // The shared figures are cleared before the food is reset. The food then enters itself again,
    // which the two counts at the end show: 2, and not 4 or 0.
    LocalInformation::Reset();
    for (ObjScore* food : {&crate, &gone}) food->ResetActor();
    for (ObjScore* food : {&crate, &gone}) food->PostResetActor();
    world.Seconds(5);
    for (const ObjScore* food : {&crate, &gone}) {
        CHECK(food->isActive);
        CHECK(food->object.IsActive());
        CHECK(food->object.tag == "obj");
        CHECK(food->transform.Position().y == 0);
    }
    CHECK(LocalInformation::round.foodModels.size() == 2);
    CHECK(LocalInformation::round.totalLocationScores == 2);
}

TEST_CASE("What stands over a rival's pit leans into it, and stands as before when she has passed") {
    RoundWorld world;
    ObjScore& crate = world.PutFood({1, 2, 1}, {3, 0, 0});
    world.Frames(1);
    LeaningThings below;
    below.Add(crate);
    below.Lean(Vec3(0), 4);
    // The pit lies at the origin and the crate at x = 3, so leaning into it tips the top towards
    // negative x.
    CHECK(crate.transform.Up().x < -0.1f);
    CHECK(crate.transform.Position().y < 0);
    // The same call with the pit 17 units away undoes the lean; nothing else has to be called to
    // set the crate upright.
    below.Lean({20, 0, 0}, 4);
    CHECK(crate.transform.Up().y == doctest::Approx(1));
    CHECK(crate.transform.Position() == Vec3(3, 0, 0));
}

TEST_CASE("A magnet pulls food towards the player until it is told to stop") {
    RoundWorld world;
    world.PutPlayer(4);
    ObjScore& far = world.PutFood({2, 2, 2}, {14, 0, 0});
    ObjScore& near = world.PutFood({2, 2, 2}, {12, 0, 0});
    for (ObjScore* food : {&far, &near}) food->Magneto(10, 4);  // reaches 4 x sqrt(10) = 12.6 units
    world.Seconds(0.5);
    CHECK(far.getPosition().x == 14);
    // Two units in half a second. If the pull went on after the stop, the food would be near 8 at
    // the second check instead of still at 10.
    CHECK(near.getPosition().x == doctest::Approx(10));
    EventBus::Broadcast(game::shell::GameEvents::StopMagneto);
    world.Seconds(0.5);
    CHECK(near.getPosition().x == doctest::Approx(10));
}
