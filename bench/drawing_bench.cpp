/*
 * Measures drawing in two ways: the search for visible models alone, without a display, and whole
 * frames of a map drawn into a picture. The first moves some models, refreshes the batches and
 * tests their bounds against the camera's view. The second warms up until the particles have
 * reached their full number, and then times the same kind of frame.
 */
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/application/application.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/model.h"
#include "engine/drawing/model_batches.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/world_drawing.h"
#include "engine/maps/map.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "engine/platform/display.h"
#include "game/game.h"

using namespace engine;

namespace {

// What drawing asks of a frame before the graphics card: places of what has moved, and what is in view.
void FindTheVisibleAmongTwoThousandModels(benchmark::State& state) {
    Application::Start();
    Scenes::Replace("Bench", 0);
    // The meshes have bounds but no triangles, as nothing is drawn here and the test for
    // visibility looks at the bounds.
    std::vector<std::shared_ptr<Mesh>> meshes;
    for (int i = 0; i < 50; ++i) {
        meshes.push_back(std::make_shared<Mesh>());
        meshes.back()->lowest = Vec3(-1);
        meshes.back()->highest = Vec3(1);
    }
    std::vector<Transform*> moving;
    for (int i = 0; i < 2000; ++i) {
        Model& model = Object::Create("thing").Add<Model>();
        model.SetMesh(meshes[i % meshes.size()]);
        // A grid of 50 by 40: x goes from -200 to 192 in steps of 8, z from -200 to 190 in steps
        // of 10. Whole-number division picks the row.
        model.transform.SetPosition({i % 50 * 8 - 200, 0, i / 50 * 10 - 200});
        // One in twenty, so 100 of the 2,000 move in each round.
        if (i % 20 == 0) moving.push_back(&model.transform);
    }
    Camera& camera = Object::Create("camera").Add<Camera>();
    camera.transform.SetPosition({0, 145, -100});
    camera.transform.LookAt({0, 0, 0});

    int visible = 0;
    const CountedAllocations counted(state);
    for (auto _ : state) {
        for (Transform* each : moving) each->Translate({0.01f, 0, 0});
        // Has to come after the moves and before the bounds are read, or the test would see the
        // places of the round before.
        ModelBatches::Refresh();
        const Frustum view(camera.Projection() * camera.View());
        visible = 0;
        for (const ModelBatches::Batch& batch : ModelBatches::All()) {
            for (const Vec4& ball : batch.balls) visible += view.Touches(ball);
        }
    }
    state.counters["visible"] = visible;
    Application::Stop();
}
BENCHMARK(FindTheVisibleAmongTwoThousandModels)->Unit(benchmark::kMicrosecond);

// A whole frame of a full map as the player sees it, with 9 holes and 300 particles. The argument is the field of view.
// Without a graphics card most of the time is the drawing itself.
void DrawTheFarm(benchmark::State& state) {
    // A small picture with one sample keeps down the share of filling pixels.
    const std::unique_ptr<Display> display = Display::OpenPicture(360, 640, 1);
    if (!display) return state.SkipWithError("nothing to draw on");
    Application::Start();
    game::Register();
    Scenes::Replace("Bench", 0);
    Object& map = Object::Create("map");
    // Kept inactive while the map gets its plan, so that it wakes with the plan already set.
    map.SetActive(false);
    map.Add<Map>().plan = Resources::Load<MapPlan>("farm");
    map.SetActive(true);
    for (int i = 0; i < 9; ++i) {
        Object& hole = Object::Create("hole");
        hole.transform.SetPosition({i % 3 * 30 - 30, 0, i / 3 * 30 - 30});
        hole.transform.SetLocalScale(6);
        hole.Add<Opening>();
    }
    Particles& dust = Object::Create("dust").Add<Particles>();
    // 300 a second, each living one second, keeps about 300 in the air.
    dust.rate = 300;
    dust.isLooping = true;
    dust.lifetime = Vec2(1);
    Camera& camera = Object::Create("camera").Add<Camera>();
    camera.fieldOfView = static_cast<float>(state.range(0));
    camera.transform.SetPosition({0, 145, -100});
    camera.transform.LookAt({0, 0, 0});

    const auto frame = [&] {
        Application::Frame(1.0 / 60);
        display->TakePicture();  // waits until all is drawn
    };
    // 70 frames are about 1.17 seconds, longer than a particle lives, so the timed frames start
    // with a steady number.
    for (int i = 0; i < 70; ++i) frame();
    for (auto _ : state) frame();
    const DrawingStatistics drawn = WorldDrawing::LastFrame();
    state.counters["drawCalls"] = drawn.drawCalls;
    state.counters["models"] = drawn.modelsShown;
    state.counters["triangles"] = drawn.trianglesShown;
    Application::Stop();
}
BENCHMARK(DrawTheFarm)->Arg(24)->Arg(45)->Arg(70)->Unit(benchmark::kMillisecond);

}
