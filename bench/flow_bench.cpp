/*
 * Measures what running tweens, waiting routines and event broadcasts cost, and what they take
 * from the heap. The first two run whole frames with a hundred of each at work; the last sends an
 * event directly, without frames.
 */
#include "bench/allocations.h"
#include "engine/application/application.h"
#include "engine/events/event_bus.h"
#include "engine/flow/routine.h"
#include "engine/tweens/transform_tweens.h"

using namespace engine;

namespace {

struct Actor : Component {
    int heard = 0;
    void Hear(int number) { heard += number; }
    // Never ends by itself and wakes once per frame, so the cost is that of resuming alone.
    Routine Wait() {
        while (true) co_await NextFrame();
    }
};

void HundredTweens(benchmark::State& state) {
    Application::Start();
    for (int i = 0; i < 100; ++i) {
        // Endless loops keep all hundred tweens alive however many rounds are run.
        MoveTo(Object::Create("card").transform, {1, 2, 3}, 1).Loops(endless);
    }
    // Lets the tweens get going before the count begins.
    Application::Frame(0);
    {
        // The inner block ends the count before the application stops, so that its closing work
        // isn't counted.
        const CountedAllocations counted(state);
        for (auto _ : state) Application::Frame(1.0 / 60);
    }
    Application::Stop();
}
BENCHMARK(HundredTweens);

void HundredRoutines(benchmark::State& state) {
    Application::Start();
    for (int i = 0; i < 100; ++i) {
        Actor& actor = Object::Create("actor").Add<Actor>();
        actor.StartRoutine(actor.Wait());
    }
    Application::Frame(0);
    {
        const CountedAllocations counted(state);
        for (auto _ : state) Application::Frame(1.0 / 60);
    }
    Application::Stop();
}
BENCHMARK(HundredRoutines);

void BroadcastToTenListeners(benchmark::State& state) {
    Application::Start();
    // Ten separate actors listen to one name, so a broadcast makes ten calls.
    for (int i = 0; i < 10; ++i) EventBus::Add("Score", &Object::Create("actor").Add<Actor>(), &Actor::Hear);
    {
        const CountedAllocations counted(state);
        for (auto _ : state) EventBus::Broadcast("Score", 1);
    }
    Application::Stop();
}
BENCHMARK(BroadcastToTenListeners);

}
