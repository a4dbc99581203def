#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/application/application.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/model.h"
#include "engine/drawing/model_batches.h"
#include "engine/objects/object.h"

using namespace engine;

namespace {

// What drawing asks of a frame before the graphics card: places of what has moved, and what is in view.
void FindTheVisibleAmongTwoThousandModels(benchmark::State& state) {
    Application::Start();
    Scenes::Replace("Bench", 0);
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
        model.transform.SetPosition({i % 50 * 8 - 200, 0, i / 50 * 10 - 200});
        if (i % 20 == 0) moving.push_back(&model.transform);
    }
    Camera& camera = Object::Create("camera").Add<Camera>();
    camera.transform.SetPosition({0, 145, -100});
    camera.transform.LookAt({0, 0, 0});

    int visible = 0;
    const CountedAllocations counted(state);
    for (auto _ : state) {
        for (Transform* each : moving) each->Translate({0.01f, 0, 0});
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

}
