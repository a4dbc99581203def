/*
 * Measures the framework's running costs: ticking controllers in a frame, telling listeners of a
 * changed field, and finding a model by its type. The benchmarks that need contexts hold a World
 * for their whole length, which sets them up and takes them down in order.
 */
#include <benchmark/benchmark.h>

#include "engine/application/application.h"
#include "framework/boot/scene_context.h"
#include "framework/reactive/observed.h"

using namespace framework;

namespace {

struct Counter : virtual IController, ITick {
    void Tick() override { ++ticks; }
    void Hear(int) { ++heard; }
    int ticks = 0;
    int heard = 0;
};

struct PlainContext : SceneContext<ViewsEmptyContext> {};

// The project context is made before the application starts and released after it stops, so it
// outlives the scene context within.
struct World {
    World() {
        ProjectContext::CreateContext();
        engine::Application::Start();
        engine::Object::Create("Context").Add<PlainContext>();
    }
    ~World() {
        engine::Application::Stop();
        ProjectContext::Release();
    }
};

void FrameWithTickingControllers(benchmark::State& state) {
    const World world;
    // The run with 0 controllers gives the price of a bare frame; the difference to 500 is what
    // ticking costs.
    for (int i = 0; i < state.range(0); ++i) Controller::Connect<Counter>();
    for (auto _ : state) engine::Application::Frame(1.0 / 60);
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(FrameWithTickingControllers)->Arg(0)->Arg(500);

void SetFieldWithFourListeners(benchmark::State& state) {
    UnloadPool pool;
    Counter counter;
    reactive::Observed<int> field;
    for (int i = 0; i < 4; ++i) field.AddListener<&Counter::Hear>(&counter, pool);
    // Each round changes the value, so there is something new to tell.
    for (auto _ : state) Increment(field);
    benchmark::DoNotOptimize(counter.heard);
}
BENCHMARK(SetFieldWithFourListeners);

// Each number makes a type of its own, which gives twenty different types to tell apart.
template<int number>
struct Model : virtual IDependency {};

template<int... numbers>
std::vector<Dependency> Models(std::integer_sequence<int, numbers...>) { return {std::make_shared<Model<numbers>>()...}; }

void FindLastOfTwentyModels(benchmark::State& state) {
    const World world;
    ProjectContext::data.Add("Context", Models(std::make_integer_sequence<int, 20>()));
    // Asks for the last one in the list.
    for (auto _ : state) benchmark::DoNotOptimize(ProjectContext::data.Get<Model<19>>().Get());
}
BENCHMARK(FindLastOfTwentyModels);

}
