/*
 * Checks triggers, bodies, ray queries and the hole's near volume by building small scenes,
 * letting the world run and comparing what was reported with what the distances demand. Sensor and
 * Watcher only record or count what they are told, apart from the collider a Watcher may switch
 * off, while Meddler changes the scene from inside its calls. Physics moves in steps of 0.02
 * seconds, so a test must let time pass between a change and its check. The random generator at
 * the end is shared by the test and the Meddlers and is seeded anew for each run.
 */
#include "engine/physics/physics.h"

#include <random>

#include "tests/support/world.h"
#include "tests/support/yard.h"

using namespace engine;

namespace {

struct Sensor : Component {
    std::vector<std::string> heard;

    void OnTriggerEnter(Collider& other) override { heard.push_back("+" + other.object.name); }
    void OnTriggerExit(Collider& other) override { heard.push_back("-" + other.object.name); }
    void OnTouched(Collider& other) override { heard.push_back("touched " + other.object.name); }

    // Empties the list as it hands it over, so each check sees only what came since the one
    // before.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

using Names = std::vector<std::string>;

Object& MakeSensor(std::string name, Vec3 position, float radius, Object* parent = nullptr) {
    Object& object = Object::Create(std::move(name), parent);
    // Sets the place in the world, also for a child, so a parent that stands elsewhere doesn't
    // shift it.
    object.transform.SetPosition(position);
    SphereCollider& volume = object.Add<SphereCollider>();
    volume.SetTrigger(true);
    volume.SetRadius(radius);
    object.Add<Sensor>();
    return object;
}

}

TEST_CASE("A trigger tells who comes and goes, whoever moved and however") {
    TestWorld world;
    Object& sensor = MakeSensor("sensor", {0, 0, 0}, 5);
    Sensor& ears = *sensor.Get<Sensor>();
    Object& crate = yard::Put("crate", {2, 2, 2}, {3, 0, 0});
    yard::Put("far", {2, 2, 2}, {20, 0, 0});
    world.Seconds(0.1);
    // The crate spans x from 2 to 4 and lies within the radius of 5; the far one begins at 19.
    CHECK(ears.Heard() == Names{"+crate"});

    crate.transform.SetPosition({10, 0, 0});
    world.Seconds(0.1);
    CHECK(ears.Heard() == Names{"-crate"});
    sensor.transform.SetPosition({8, 0, 0});
    world.Seconds(0.1);
    // The sensor now reaches from 3 to 13, which takes in the crate at 9 to 11 but still not the
    // far one.
    CHECK(ears.Heard() == Names{"+crate"});

    // doctest runs the test case from the top for each subcase, so each begins with the sensor at
    // x 8 and the crate inside it.
    SUBCASE("A collider switched off and on between two steps enters again") {
        crate.Get<BoxCollider>()->SetEnabled(false);
        crate.Get<BoxCollider>()->SetEnabled(true);
        world.Seconds(0.1);
        // No step ran while the collider was off, yet the exit must be told, and before the new
        // entry.
        CHECK(ears.Heard() == Names{"-crate", "+crate"});
    }
    SUBCASE("Growing reaches further") {
        sensor.transform.SetLocalScale(3);
        world.Seconds(0.1);
        // The radius is now 15 and reaches x 23, past the far crate's near side at 19. The first
        // crate stayed inside and isn't told again.
        CHECK(ears.Heard() == Names{"+far"});
    }
    SUBCASE("Two triggers meet, and both are told") {
        // The middles are 8 apart and the radii add up to 9, so the triggers meet. The crate's
        // nearest edge is about 6.1 from the new one, beyond its radius of 4, so it isn't heard.
        Object& other = MakeSensor("other", {8, 8, 0}, 4);
        world.Seconds(0.1);
        CHECK(ears.Heard() == Names{"+other"});
        CHECK(other.Get<Sensor>()->Heard() == Names{"+sensor"});
    }
    SUBCASE("What is destroyed is gone without a word") {
        Destroy(&crate);
        world.Seconds(0.1);
        CHECK(ears.Heard().empty());
    }
}

TEST_CASE("A trigger below a body also reaches the body's object, but not the body's own collider") {
    TestWorld world;
    Object& person = yard::Put("person", {1, 2, 1}, {0, 0, 0});
    person.Add<Sensor>();
    Object& ears = MakeSensor("ears", {0, 1, 0}, 4, &person);
    MakeSensor("hole", {3, 0, 0}, 2);
    world.Seconds(0.1);
    // The person's box ends at x 0.5 and the hole begins at 1, so the person can have heard of it
    // only through the ears below it.
    CHECK(person.Get<Sensor>()->Heard() == Names{"+hole"});
    // The person's box lies well within the ears' radius of 4, but belongs to the same body and so
    // is missing here.
    CHECK(ears.Get<Sensor>()->Heard() == Names{"+hole"});
}

TEST_CASE("A body switches between standing and falling, and obeys scripts in both") {
    TestWorld world;
    Object& floor = Object::Create("floor");
    floor.Add<BoxCollider>().SetSize({100, 2, 100});
    Object& crate = yard::Put("crate", {2, 2, 2}, {0, 10, 0});
    crate.Add<Sensor>();
    Body& body = *crate.Get<Body>();
    world.Seconds(0.5);
    // yard::Put makes a kinematic body, which hangs where it was put until it is set free.
    CHECK(crate.transform.Position().y == 10);

    body.SetKinematic(false);
    world.Seconds(0.2);  // 10 steps: 60 × 0.02² × (1 + 2 + ... + 10) = 1.32
    CHECK(crate.transform.Position().y == doctest::Approx(8.68));
    // Gravity is 60, and 60 × 0.2 = 12.
    CHECK(body.Velocity().y == doctest::Approx(-12));
    crate.transform.SetPosition({5, 3, 0});
    world.Seconds(2);
    CHECK(crate.transform.Position().x == doctest::Approx(5).epsilon(0.01));
    // The floor is 2 high around the origin, so its top is at y 1, and the crate's position is at
    // its foot.
    CHECK(crate.transform.Position().y == doctest::Approx(1).epsilon(0.02));
    // The crate lay on the floor for many steps, but the touch is told once.
    CHECK(crate.Get<Sensor>()->Heard() == Names{"touched floor"});

    body.SetKinematic(true);
    const Vec3 rest = crate.transform.Position();
    world.Seconds(0.5);
    // Compared exactly, because a standing body must not be moved by the simulation at all.
    CHECK(crate.transform.Position() == rest);

    body.SetKinematic(false);
    crate.Get<BoxCollider>()->SetTrigger(true);  // it passes through everything now
    world.Seconds(1);
    // One second of free fall is about 30, so the crate ends near -29; had the floor held it, it
    // would still be at 1.
    CHECK(crate.transform.Position().y < -10);
}

TEST_CASE("A body that is set free while its object is off, or in its last calls, isn't simulated") {
    struct Rouser : Component {
        void OnCreated() override {
            object.Get<Body>()->SetKinematic(false);
            object.SetActive(false);
        }
        void OnDestroyed() override { object.Get<Body>()->SetKinematic(false); }
    };
    TestWorld world;
    Object& crate = Object::Create("crate");
    // Switched off first, so that OnCreated waits until both components are there and Rouser finds
    // the Body.
    crate.SetActive(false);
    crate.Add<Body>();
    crate.Add<Rouser>();
    crate.SetActive(true);
    // OnCreated ran inside SetActive, freed the body and switched the object off again before the
    // activation was over.
    CHECK(Physics::MovingBodies() == 0);
    crate.SetActive(true);
    // OnCreated doesn't run a second time, so the object stays on and the body freed earlier now
    // counts.
    CHECK(Physics::MovingBodies() == 1);
    Destroy(&crate);
    // OnDestroyed has just set the body free once more, which must not bring it back among the
    // moving ones.
    CHECK(Physics::MovingBodies() == 0);
    world.Frames(2);
}

TEST_CASE("A script may move a falling thing without looking where it is") {
    struct Lifter : Component {
        void OnFrame() override { transform.SetPosition({5, 50, 0}); }
    };
    TestWorld world;
    Object& crate = yard::Put("crate", {2, 2, 2}, {0, 100, 0});
    crate.Get<Body>()->SetKinematic(false);
    world.Frames(2);
    crate.Add<Lifter>();
    world.Frames(3);
    Destroy(crate.Get<Lifter>());
    world.Frames(2);
    // Only x is compared, since y goes on falling. It must stay where the Lifter put it and not
    // slide back to the 0 where the fall began.
    CHECK(crate.transform.Position().x == doctest::Approx(5));
}

TEST_CASE("What falls moves on evenly in each frame, whatever frames and steps have in common") {
    // None of these frames is a multiple of the step of 0.02, so the number of steps changes from
    // frame to frame, and some frames have none.
    for (const double frame : {1.0 / 60, 1.0 / 120, 1.0 / 43}) {
        CAPTURE(frame);
        TestWorld world;
        Object& crate = yard::Put("crate", {2, 2, 2}, {0, 100, 0});
        crate.Get<Body>()->SetKinematic(false);
        // Half a second of falling first, which brings the speed to about 30.
        world.Frames(static_cast<int>(0.5 / frame), frame);
        for (int i = 0; i < 20; ++i) {
            const float before = crate.transform.Position().y;
            const float speed = -crate.Get<Body>()->Velocity().y;
            world.Frames(1, frame);
            const float fallen = before - crate.transform.Position().y;
            // At speed 30 a step moves the body by 0.6, but a frame of 1/60 must show about 0.5.
            // Showing the bare steps would give 0 in a frame without one.
            CHECK(fallen == doctest::Approx(speed * frame).epsilon(0.1));
        }
    }
}

TEST_CASE("Rays find what lies on the wanted layers, the nearest first") {
    TestWorld world;
    const int walls = Layers::Find("IgnorePhisics");
    yard::Put("crate", {2, 2, 2}, {0, 0, 10});
    yard::Put("barn", {20, 10, 20}, {0, 0, 400}).layer = walls;
    yard::Put("silo", {4, 20, 4}, {0, 0, 300}).layer = walls;
    MakeSensor("sensor", {0, 0, 50}, 5);

    const auto nearest = Physics::RayCast({0, 1, 0}, forward, 1000);
    REQUIRE(nearest);
    CHECK(nearest->collider->object.name == "crate");
    // The crate is 2 deep around z 10, so its front is at 9.
    CHECK(nearest->distance == doctest::Approx(9));
    CHECK(nearest->normal.z == doctest::Approx(-1));
    // The mask leaves out the crate. The silo's front is at 300 - 2 = 298, the barn's at 400 - 10
    // = 390.
    CHECK(Physics::RayCast({0, 1, 0}, forward, 1000, Layers::Mask({"IgnorePhisics"}))->distance == doctest::Approx(298));
    // Ends at z 8, one short of the crate.
    CHECK_FALSE(Physics::LineCast({0, 1, 0}, {0, 1, 8}));
    CHECK_FALSE(Physics::LineCast({0, 1, 10}, {0, 1, 20}));  // begins inside the crate

    std::vector<RayHit> hits;
    Physics::RayCastAll({0, 1, 0}, forward, 1000, hits);
    Names names;
    for (const RayHit& hit : hits) names.push_back(hit.collider->object.name);
    // Without a mask all layers and triggers are found, sorted by distance: the barn was made
    // before the silo but comes after it.
    CHECK(names == Names{"crate", "sensor", "silo", "barn"});
}

TEST_CASE("An eaten thing that comes back while the hole is there is eaten again") {
    TestWorld world;
    yard::MakeHole(4);
    Object& crate = yard::Put("crate", {2, 2, 2}, {0, 0, 0});
    for (int meal = 0; meal < 2; ++meal) {
        CHECK_FALSE(yard::IsEaten(crate));
        world.Seconds(1);
        CHECK(yard::IsEaten(crate));
        // Being eaten changed the crate, so its body, place, tag and collider are all put back by
        // hand. It is switched on last, to wake with everything in order.
        crate.Get<Body>()->SetKinematic(true);
        crate.transform.SetPositionAndRotation(Vec3(0), Quat(1, 0, 0, 0));
        crate.tag = "obj";
        crate.Get<Collider>()->SetEnabled(true);
        crate.SetActive(true);
    }
}

namespace {

struct Watcher : Component {
    int reached = 0;
    bool takesCollider = false;
    void Note(Object& thing) {
        ++reached;
        if (takesCollider) thing.Get<Collider>()->SetEnabled(false);
    }
};

}

TEST_CASE("A near volume tells of what stands closer than twice the hole's scale") {
    TestWorld world;
    Object& hole = yard::MakeHole(4);
    // Without its Swallower the hole only tells of the car and doesn't eat it.
    Destroy(hole.Get<Swallower>());
    Watcher& watcher = hole.Add<Watcher>();
    // For scale 4 the limit is 8, measured to the middle: at 9.5 the car is outside although its
    // nose is at 4.5, and at 7.5 it is inside.
    hole.Get<NearVolume>()->reached.Add(&watcher, &Watcher::Note);
    Object& car = yard::Put("car", {10, 3, 4}, {9.5f, 0, 0});  // its nose is inside, its middle too far away
    world.Seconds(0.5);
    CHECK(watcher.reached == 0);

    watcher.takesCollider = true;
    car.transform.SetPosition({7.5f, 0, 0});
    world.Seconds(0.5);
    CHECK(watcher.reached == 1);  // and no more once its collider is off
}

namespace {

std::mt19937 chance;

// Gives 0 to count - 1; the count must be above 0, as it is the divisor.
int Below(int count) { return static_cast<int>(chance() % static_cast<unsigned>(count)); }

void Meddle(std::vector<Ref<Object>>& things);

// Interferes with everything around from inside the calls.
struct Meddler : Component {
    // Points to the test's own list and must be set before the first step, since the calls use it
    // unasked.
    std::vector<Ref<Object>>* things = nullptr;
    void OnTriggerEnter(Collider&) override { Meddle(*things); }
    void OnTriggerExit(Collider&) override { Meddle(*things); }
    void OnTouched(Collider&) override { Meddle(*things); }
};

void Meddle(std::vector<Ref<Object>>& things) {
    Object* const thing = things[Below(static_cast<int>(things.size()))].Get();
    Object* const other = things[Below(static_cast<int>(things.size()))].Get();
    // A destroyed thing stays in the list as an empty Ref, so picks of it do nothing and the
    // meddling thins out with time.
    if (!thing || !other) return;
    // Box and body are used below without a check, because the things come from yard::Put and
    // nothing here takes single components away.
    BoxCollider* const box = thing->Get<BoxCollider>();
    Body* const body = thing->Get<Body>();
    switch (Below(11)) {
        case 0: thing->SetActive(!thing->IsActiveSelf()); break;
        case 1: box->SetEnabled(!box->IsEnabled()); break;
        case 2: box->SetTrigger(!box->IsTrigger()); break;
        case 3: box->SetSize(Vec3(1 + Below(3))); break;
        // Both picks may be the same thing, so a thing may be asked to become its own parent.
        case 4: thing->SetParent(other); break;
        case 5: thing->SetParent(nullptr); break;
        case 6: body->SetEnabled(!body->IsEnabled()); break;
        case 7: thing->transform.SetPosition({Below(20) - 10, Below(8), Below(20) - 10}); break;
        case 8: thing->transform.SetLocalScale(0.5f + 0.5f * static_cast<float>(Below(3))); break;
        // One chance in 11 × 10 = 110 for each call, so that enough things are left to meddle
        // with.
        case 9: if (Below(10) == 0) Destroy(thing); break;
        default: body->SetKinematic(!body->IsKinematic());
    }
}

}

TEST_CASE("Anything may happen to bodies and colliders inside their own calls") {
    for (unsigned seed = 0; seed < 30; ++seed) {
        CAPTURE(seed);
        chance.seed(seed);
        TestWorld world;
        yard::MakeHole(4);
        std::vector<Ref<Object>> things;
        for (int i = 0; i < 30; ++i) {
            Object& thing = yard::Put("thing", Vec3(2), {Below(20) - 10, Below(8), Below(20) - 10});
            // The address of the list itself, not of an element, so it holds while the list still
            // grows.
            thing.Add<Meddler>().things = &things;
            things.push_back(&thing);
        }
        for (int frame = 0; frame < 200; ++frame) {
            Meddle(things);
            world.Frames(1);
            // The hit doesn't matter: the ray crosses the whole field to make a query over
            // whatever the meddling has left.
            Physics::RayCast({-20, 1, 0}, right, 40);
        }
        CHECK(world.Logged(LogLevel::Exception) == 0);
    }
}
