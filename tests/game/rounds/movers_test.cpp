/*
 * Checks what moves by itself in a round: carts on a path, people who run, a scarecrow that turns
 * its head and birds that fly up. A Ride builds a hidden location with a path and a cart. The
 * tests then set up the movement, call Start to switch the location on, and read the way taken
 * from Follow as a string of node numbers. The other tests place a player or a hole and look at
 * the object some seconds later.
 */
#include "engine/drawing/animator.h"
#include "engine/events/event_bus.h"
#include "engine/physics/collider.h"
#include "game/rounds/scenery/decorations.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/rounds/scenery/people_run_controller.h"
#include "game/rounds/scenery/polyline.h"
#include "game/shell/names/game_events.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using game::rounds::PathMovement;

namespace {

// The members are built in the order of their declaration, and the path and the cart need the
// location as their parent, so it has to stay first.
struct Ride {
    Object& location;
    game::rounds::Polyline& path;
    Object& cart;

    explicit Ride(std::vector<Vec3> nodes)
        : location(Hidden(Object::Create("Location"))), path(Object::Create("Path", &location).Add<game::rounds::Polyline>()),
          cart(Instantiate(*Resources::Load<Object>("farm/wheelbarrow"), &location)) {
        game::rounds::LocalInformation::locationGO = &location;
        path.nodes = std::move(nodes);
        PathMovement& movement = cart.Add<PathMovement>();
        movement.path = &path;
        movement.startPoint = 1;
        movement.rotationSpeed = 20;
    }

    // Comes after all settings of the movement and the location, which stay inactive until then.
    void Start() {
        location.SetActive(true);
        RoundWorld::StartFood(location);
    }

    // Where it comes past, by the nodes' numbers.
    std::string Follow(TestWorld& world, double seconds) {
        std::string passed;
        // A copy, so that the numbers keep their meaning even if the order of the path's nodes
        // changes on the way.
        const std::vector<Vec3> places = path.nodes;
        for (int i = 0; i < seconds * 60; ++i) {
            world.Frames(1);
            for (std::size_t node = 0; node < places.size(); ++node) {
                // Measured in the location's own space, so a turned map gives the same string. The
                // nodes of the square are 12 apart, so at 1.3 the cart is never at two of them at
                // once.
                const bool isThere = glm::distance(location.transform.ToLocal(cart.transform.Position()), places[node]) < 1.3f;
                const char name = static_cast<char>('0' + node);
                // A node is written once however many frames the cart spends there, and again only
                // after another node has come between.
                if (isThere && (passed.empty() || passed.back() != name)) passed += name;
            }
        }
        return passed;
    }

private:
    // Works inside the initialiser list, so that the path and the cart are already created below
    // an inactive parent.
    static Object& Hidden(Object& object) {
        object.SetActive(false);
        return object;
    }
};

const std::vector<Vec3> square{{0, 0, 0}, {0, 0, 12}, {12, 0, 12}, {12, 0, 0}};

}

TEST_CASE("What follows a path goes on, back or stands still at its end") {
    // The string is the expected start of the way. With the loop point at 2, the cart goes on from
    // node 3 to node 2 and then swings between these two: 0123, then 232323.
    struct Case { std::string what; bool loops; int loopPoint; bool goesBack; std::string passed; };
    const Case cases[] = {{"round and round", true, 0, false, "0123012301"},
                          {"on at another point than the first", true, 2, false, "0123232323"},
                          {"back", true, 0, true, "0123210123"},
                          {"stands at the end", false, 0, false, "0123"}};
    for (const Case& c : cases) {
        INFO(c.what);
        RoundWorld world;
        Ride ride(square);
        PathMovement& movement = *ride.cart.Get<PathMovement>();
        movement.lootMove = c.loops;
        movement.loopPoint = c.loopPoint;
        movement.moveBack = c.goesBack;
        ride.Start();
        // Half a minute is 1800 frames. For the cart that stands at the end the whole string is
        // shorter than ten characters, so any further node would fail the check.
        CHECK(ride.Follow(world, 30).substr(0, 10) == c.passed);

        // A restart begins anew, with the points in their first order.
        for (auto* actor : ride.cart.GetAll<game::rounds::IResettableFood>()) actor->ResetActor();
        for (auto* actor : ride.cart.GetAll<game::rounds::IResettableFood>()) actor->PostResetActor();
        CHECK(ride.Follow(world, 4).substr(0, 3) == "012");
    }
}

TEST_CASE("Paths turn with the map") {
    RoundWorld world;
    Ride ride(square);
    ride.location.transform.SetAngles({0, 90, 0});
    ride.Start();
    CHECK(ride.Follow(world, 8).substr(0, 4) == "0123");
}

TEST_CASE("People run once the player's hole comes near, and stop when they topple") {
    RoundWorld world;
    Ride ride(square);
    Object& person = Instantiate(*Resources::Load<Object>("people/runner"), &ride.location);
    person.Get<PathMovement>()->path = &ride.path;
    person.Get<PathMovement>()->startPoint = 1;
    ride.Start();

    // The mean speed over the next half second, in a straight line. Calling it lets that time
    // pass, so each check also moves the world on.
    const auto speed = [&] {
        const Vec3 before = person.transform.Position();
        world.Seconds(0.5);
        return glm::distance(before, person.transform.Position()) / 0.5f;
    };
    // Both holes appear at the same place and differ only in their tag, so the tag alone decides
    // whether the person runs.
    const auto come = [&](const char* tag) {
        Object& hole = Object::Create("Hole");
        hole.tag = tag;
        hole.Add<SphereCollider>().SetTrigger(true);
    };
    // The second round shows that a reset makes the person wait again, and that a new hole can set
    // them off once more.
    for (int round = 0; round < 2; ++round) {
        INFO("round " << round);
        world.Seconds(1);
        CHECK(speed() == 0);
        come("enemy");
        CHECK(speed() == 0);
        come("Player");
        world.Seconds(0.2);
        CHECK(speed() > 6);
        person.transform.SetAngles({0, 0, 90});
        world.Frames(2);
        CHECK(speed() == 0);

        // Each round leaves two holes, the enemy's and the player's. The loop relies on a
        // destroyed hole no longer being found.
        for (Object* hole = FindObject("Hole"); hole; hole = FindObject("Hole")) Destroy(hole);
        for (auto* actor : person.GetAll<game::rounds::IResettable>()) actor->ResetActor();
        for (auto* actor : person.GetAll<game::rounds::IResettable>()) actor->PostResetActor();
    }
}

TEST_CASE("A scarecrow keeps looking at the player once a hole has come near, and falls over as a whole") {
    RoundWorld world;
    Object& scarecrow = Instantiate(*Resources::Load<Object>("farm/scarecrow-watchful"), Vec3(0), FromAngles({0, 90, 0}));
    const Object& figure = *scarecrow.Find("Figure");
    auto& player = world.PutPlayer(4, {0, 0, 60});
    const auto looksAlong = [&](Vec3 way) {
        world.Seconds(3.5);
        // Above 0.99 the two directions are within about 8 degrees of each other.
        return glm::dot(figure.transform.Forward(), way) > 0.99f;
    };
    // The scarecrow was placed with a turn of 90 degrees, so it faces along x. The player at 60
    // units is too far off to draw its look.
    CHECK(looksAlong({1, 0, 0}));
    player.transform.SetPosition({0, 0, 20});
    CHECK(looksAlong({0, 0, 1}));
    // As far away as at the start, but now the figure follows, because the player has been near
    // once.
    player.transform.SetPosition({0, 0, -60});
    CHECK(looksAlong({0, 0, -1}));
    scarecrow.transform.SetAngles({90, 90, 0});
    world.Frames(1);
    // With the scarecrow on its face, the figure's own up direction has to be level too, which it
    // wouldn't be if the figure went on standing by itself.
    CHECK(std::abs(figure.transform.Up().y) < 0.01f);
}

TEST_CASE("Birds that have flown up before the player stay away, also when the round begins anew") {
    RoundWorld world;
    const Object& quails = Instantiate(*Resources::Load<Object>("effects/quails"));
    auto& player = world.PutPlayer(4, {0, 0, 60});
    world.Seconds(0.5);
    CHECK(!quails.Child(0).IsActive());
    player.transform.SetPosition({0, 0, 3});
    world.Seconds(0.5);
    CHECK(quails.Child(0).IsActive());
    player.transform.SetPosition({0, 0, 60});
    EventBus::Broadcast(game::shell::GameEvents::ToNextLevelOnCurrentScene);
    world.Frames(1);
    CHECK(quails.Child(0).IsActive());
}
