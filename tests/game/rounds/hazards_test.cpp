/*
 * Puts tanks, soldiers, fire-leaving looks and lava particles into a small world and checks what
 * they produce as time passes. Each case builds its own RoundWorld, creates objects from prefabs
 * or by hand, steps the world with Frames or Seconds, and then counts objects or reads state.
 * Clones are told apart by type or by exact name. The cases on tanks and soldiers also go through
 * the reset calls that stand between two rounds, where ResetActor comes before PostResetActor.
 */
#include "engine/drawing/animator.h"
#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/interface/joystick.h"
#include "engine/physics/solid_ground.h"
#include "engine/scenes/scenes.h"
#include "game/boosters/active_boosters.h"
#include "game/powers/look_effects.h"
#include "game/rounds/scenery/shooting_vehicles.h"
#include "game/rounds/scenery/soldiers.h"
#include "game/shell/names/game_events.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using game::rounds::LocalInformation;
using game::rounds::ObjScore;
using game::rounds::ProjectileTank;

namespace {

template<class T>
int CountOf() { return static_cast<int>(FindAllAnywhere<T>().size()); }

}

TEST_CASE("A tank fires until it is eaten, and again when it is back; its corks burst once and push nothing") {
    RoundWorld world;
    Object& tank = Instantiate(*Resources::Load<Object>("military/tank"));
    RoundWorld::StartFood(tank);
    world.Frames(2);
    CHECK(CountOf<ProjectileTank>() == 1);
    ObjScore& target = RoundWorld::PutFood({6, 30, 6}, {0, 0, 20});  // in its way
    // A kinematic body would stay put whatever hits it, so the distance check below would prove
    // nothing about the corks.
    target.object.Get<Body>()->SetKinematic(false);
    Object::Create("Ground").Add<SolidGround>();
    world.Seconds(1);
    CHECK(glm::length(target.transform.Position() - Vec3(0, 0, 20)) < 0.1f);
    const auto bursts = [] {
        int count = 0;
        for (const Particles* each : FindAllAnywhere<Particles>()) count += each->object.name == "Cork burst(Clone)";
        return count;
    };
    CHECK(bursts() == 1);

    auto& food = *tank.Get<ObjScore>();
    // A frame passes between the two reset calls, so the checks see the state in which shots and
    // bursts are cleared and firing hasn't begun again.
    food.ResetActor();
    world.Frames(1);
    CHECK(CountOf<ProjectileTank>() == 0);  // the next round begins without them
    CHECK(bursts() == 0);
    food.PostResetActor();

    food.EatFoodMath(Vec3(0), false);
    world.Seconds(110);  // longer than between any two shots
    CHECK(CountOf<ProjectileTank>() == 0);
    CHECK(bursts() == 0);
    food.ResetActor();
    food.PostResetActor();
    world.Frames(2);
    CHECK(CountOf<ProjectileTank>() == 1);
}

TEST_CASE("A soldier reloads after his last shot, in every round") {
    RoundWorld world;
    Object& soldier = Instantiate(*Resources::Load<Object>("military/rifleman"));
    Animator& animator = *soldier.Get<Animator>();
    // The second pass starts from what Reset and PostResetActor leave behind, so a shot count that
    // isn't restored gives a number other than 7.
    for (int round = 0; round < 2; ++round) {
        int shots = 0;
        std::string_view before;
        // The limit of 3600 frames lets a soldier who never reloads fail the checks instead of
        // hanging the test.
        for (int frame = 0; frame < 60 * 60 && animator.State() != "Reload"; ++frame) {
            world.Frames(1);
            // Counts the entry into the state, so a shot that lasts several frames is still one.
            if (animator.State() == "Shoot" && before != "Shoot") ++shots;
            before = animator.State();
        }
        CHECK(shots == 7);
        CHECK(animator.Get("Shoot_b") == 0);
        world.Seconds(3.5);
        CHECK(animator.State() == "Shoot");
        CHECK(animator.Get("ShootsCount") == 0);
        animator.Reset();
        soldier.Get<game::rounds::SetMilitaryAnimatorValues>()->PostResetActor();
    }
}

TEST_CASE("Looks leave fires behind the player's hole alone, and only while a finger steers it") {
    RoundWorld world;
    auto& player = world.PutPlayer(10);
    auto& joystick = Object::Create("Joystick").Add<Joystick>();
    LocalInformation::display.joystick = &joystick;
    Object& rival = Object::Create("Rival");
    for (Object* const hole : {&player.object, &rival}) Object::Create("Look", hole).Add<game::powers::CreateFire>();
    const auto fires = [] {
        int count = 0;
        for (const Object* each : Scenes::TopLevelObjects()) count += each->name == "Small fire(Clone)";
        return count;
    };
    world.Seconds(3.5);
    CHECK(fires() == 0);
    joystick.visible = true;
    // The rival has the same component, so fires from both holes would push the count above 2.
    world.Seconds(2.1);
    CHECK(fires() == 2);
}

TEST_CASE("The larger the hole, the lower its lava leaps") {
    RoundWorld world;
    auto& player = world.PutPlayer(4);
    auto& fireballs = Object::Create("Fireballs", &player.object).Add<Particles>();
    fireballs.object.Add<game::powers::LavaFireballsVelocityCorrection>();
    world.Frames(1);
    Vec2 before(1, 3);  // of the smallest hole
    for (int level = 0; level < 8; ++level) {
        player.FakeLevelUp(1);
        CHECK(fireballs.speed.x < before.x);
        CHECK(fireballs.speed.y < before.y);
        CHECK(fireballs.speed.y > fireballs.speed.x);
        // Each level is compared with the one before it, so a single step that doesn't lower the
        // speed fails.
        before = fireballs.speed;
    }
}
