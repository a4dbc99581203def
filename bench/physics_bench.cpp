/*
 * Measures physics in a busy round, where holes move through a full field, and at rest, where
 * things beside a hole have settled. In the busy case the player's hole reports what it swallows
 * to a refill component, which puts it back in a later call, so the load stays even however long
 * the run.
 */
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/application/application.h"
#include "tests/support/yard.h"

using namespace engine;

namespace {

// Puts what was swallowed back where it stood, so that the field stays full.
struct Refill : Component {
    std::vector<std::pair<Ref<Object>, Vec3>> swallowed;

    // Keeps x and z at the moment of swallowing and sets the height to 0, so a thing comes back at
    // ground level.
    void Take(Object& thing) { swallowed.push_back({&thing, {thing.transform.Position().x, 0, thing.transform.Position().z}}); }
    void OnFrame() override {
        for (const auto& [thing, place] : swallowed) {
            // Made kinematic before it is moved, so that it doesn't go on falling from its new
            // place.
            thing->Get<Body>()->SetKinematic(true);
            thing->transform.SetPositionAndRotation(place, Quat(1, 0, 0, 0));
            thing->tag = "obj";
            thing->Get<Collider>()->SetEnabled(true);
        }
        // Without this, things would be put back again in each later frame.
        swallowed.clear();
    }
};

// A full round as physics sees it: 2,000 things, the player's hole and 8 rivals on the move, 20 openings.
void PhysicsOfARound(benchmark::State& state) {
    Application::Start();
    Scenes::Replace("Round", 0);
    constexpr float side = 360;
    constexpr int row = 45;
    for (int i = 0; i < 2000; ++i) {
        const float size = 1 + static_cast<float>(i % 7);
        // 45 in a row over 360 gives steps of 8, and sizes run from 1 to 7, so neighbours start
        // apart.
        const Vec3 place(side * (static_cast<float>(i % row) / row - 0.5f), 0, side * (static_cast<float>(i / row) / row - 0.5f));
        yard::Put("thing", {size, size, size}, place);
    }
    const float scale = static_cast<float>(state.range(0));
    std::vector<Object*> holes{&yard::MakeHole(scale)};
    Refill& refill = Object::Create("refill").Add<Refill>();
    holes[0]->Find("below")->Get<EatingVolume>()->swallowed.Add(&refill, &Refill::Take);
    // 19 openings and the player's make 20. The first 8 also get a trigger and move; the other 11
    // stand still.
    for (int i = 0; i < 19; ++i) {
        Object& hole = Object::Create("rival");
        hole.transform.SetPosition({-150 + 15 * i, 0, 40});
        hole.transform.SetLocalScale(scale);
        hole.Add<Opening>();
        if (i >= 8) continue;
        hole.Add<SphereCollider>().SetTrigger(true);
        holes.push_back(&hole);
    }

    double angle = 0;
    double moving = 0;
    const CountedAllocations counted(state);
    for (auto _ : state) {
        angle += 0.002;
        // 14 units a second. Turning by 0.002 a frame makes a circle of about 117 in radius,
        // closed after some 3,140 frames.
        const Vec3 step = Vec3(std::cos(angle), 0, std::sin(angle)) * (14.0f / 60);
        for (Object* hole : holes) hole->transform.Translate(step);
        Application::Frame(1.0 / 60);
        moving += Physics::MovingBodies();
    }
    state.counters["moving"] = benchmark::Counter(moving, benchmark::Counter::kAvgIterations);
    Application::Stop();
}
BENCHMARK(PhysicsOfARound)->Arg(4)->Arg(13)->Arg(35)->Unit(benchmark::kMillisecond);

// What is near the hole has come to rest.
void PhysicsAtRest(benchmark::State& state) {
    Application::Start();
    Scenes::Replace("Rest", 0);
    yard::MakeHole(13);
    // 20 things on a ring of radius 14, 0.3 radians apart, close to a hole of scale 13.
    for (int i = 0; i < 20; ++i) yard::Put("thing", {3, 4, 3}, Vec3(std::cos(0.3f * i), 0, std::sin(0.3f * i)) * 14.0f);
    // 200 frames, over three seconds, for things to settle before anything is measured.
    for (int i = 0; i < 200; ++i) Application::Frame(1.0 / 60);
    const CountedAllocations counted(state);
    for (auto _ : state) Application::Frame(1.0 / 60);
    state.counters["moving"] = Physics::MovingBodies();
    Application::Stop();
}
BENCHMARK(PhysicsAtRest);

}
