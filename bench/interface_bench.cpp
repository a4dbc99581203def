#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/application/application.h"
#include "engine/data/resources.h"
#include "engine/interface/canvas_drawing.h"
#include "engine/interface/font.h"
#include "engine/interface/interface.h"
#include "engine/objects/object.h"

using namespace engine;

namespace {

struct SampleScreen {
    SampleScreen() {
        Application::Start();
        Scenes::Replace("Bench", 0);
        top = &Instantiate(*Resources::Load<Object>("samples/interface"));
        Application::Frame(1.0 / 60);
        Application::Frame(1.0 / 60);
    }
    ~SampleScreen() { Application::Stop(); }

    Object* top;
};

// Something moves on the screen: all that it shows is listed for the graphics card.
void ListAScreenAnew(benchmark::State& state) {
    const SampleScreen screen;
    DrawList list;
    CanvasDrawing::Build(*Interface::Canvases()[0], list);
    const CountedAllocations counted(state);
    for (auto _ : state) CanvasDrawing::Build(*Interface::Canvases()[0], list);
    state.counters["stamps"] = static_cast<double>(list.stamps.size());
}
BENCHMARK(ListAScreenAnew);

// All sizes and places, with all texts measured: what a new language or a turned phone costs.
void LayOutAScreen(benchmark::State& state) {
    const SampleScreen screen;
    for (auto _ : state) Interface::RebuildNow(*screen.top);
}
BENCHMARK(LayOutAScreen);

void FrameWithAScreenAtRest(benchmark::State& state) {
    const SampleScreen screen;
    const CountedAllocations counted(state);
    for (auto _ : state) Application::Frame(1.0 / 60);
}
BENCHMARK(FrameWithAScreenAtRest);

void OpenAScreen(benchmark::State& state) {
    const SampleScreen screen;
    for (auto _ : state) {
        Object& another = Instantiate(*Resources::Load<Object>("samples/interface"));
        Application::Frame(1.0 / 60);
        Destroy(&another);
        Application::Frame(1.0 / 60);
    }
}
BENCHMARK(OpenAScreen)->Unit(benchmark::kMillisecond);

// The first time that a letter shows in a run.
void MakeALetter(benchmark::State& state) {
    const SampleScreen screen;
    const Fonts& fonts = Fonts::Game();
    unsigned glyph = 100;  // of those that the screen doesn't have
    for (auto _ : state) benchmark::DoNotOptimize(fonts.At(0).LetterOf(++glyph));
}
BENCHMARK(MakeALetter)->Iterations(200)->Unit(benchmark::kMicrosecond);

}
