/*
 * Measures copying a small tree of objects and running frames over many objects of which few do
 * anything. Two kinds of component make the difference: one that just holds fields and one that is
 * called in each frame.
 */
#include "bench/allocations.h"
#include "engine/application/application.h"
#include "engine/objects/object.h"

using namespace engine;

namespace {

struct Still : Component {
    float a = 1, b = 2, c = 3;
    static void Describe(Fields<Still>& fields) {
        fields("a", &Still::a);
        fields("b", &Still::b);
        fields("c", &Still::c);
    }
};

struct Ticking : Component {
    int frames = 0;
    void OnFrame() override { ++frames; }
};

void InstantiateTenObjects(benchmark::State& state) {
    Application::Start();
    Object& card = Object::Create("card");
    // Nine parts and the card itself make the ten objects.
    for (int i = 0; i < 9; ++i) Object::Create("part", &card).Add<Still>();
    for (auto _ : state) {
        Object& copy = Instantiate(card);
        // Removing the copy isn't timed, but must happen in each round, or copies would pile up
        // and slow the later ones.
        state.PauseTiming();
        Destroy(&copy);
        Application::Frame(0);
        state.ResumeTiming();
    }
    Application::Stop();
}
BENCHMARK(InstantiateTenObjects);

void FrameOverTwoThousandObjects(benchmark::State& state) {
    Application::Start();
    for (int i = 0; i < 2000; ++i) {
        Object& object = Object::Create("thing");
        for (int k = 0; k < 4; ++k) object.Add<Still>();
        // 50 ticking components among 8,000 still ones, so the time shows whether the still ones
        // cost anything.
        if (i % 40 == 0) object.Add<Ticking>();
    }
    Application::Frame(0);
    {
        const CountedAllocations counted(state);
        for (auto _ : state) Application::Frame(1.0 / 60);
    }
    Application::Stop();
}
BENCHMARK(FrameOverTwoThousandObjects);

}
