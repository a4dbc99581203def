/*
 * Measures the two heavy steps of a map: making the meshes of its models from their recipes, and
 * laying out its objects from the plan. Both register the game before loading any resource, and
 * load before the timing, so reading files isn't measured.
 */
#include <filesystem>

#include <benchmark/benchmark.h>

#include "engine/application/application.h"
#include "engine/maps/map.h"
#include "engine/models/model_recipe.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "game/game.h"

using namespace engine;

namespace {

void MakeAllModelsOfTheFarm(benchmark::State& state) {
    Application::Start();
    game::Register();
    std::vector<ModelRecipe*> models;
    for (const auto& entry : std::filesystem::directory_iterator(DataFile::Folder() / "models/farm")) {
        // Files that don't load as a recipe give null and are left out.
        if (auto* model = Resources::Load<ModelRecipe>("farm/" + entry.path().stem().string())) models.push_back(model);
    }
    std::size_t triangles = 0;
    for (auto _ : state) {
        // Starts again in each round, so the counter shows one full set and not the sum of all
        // rounds.
        triangles = 0;
        for (const ModelRecipe* model : models) triangles += model->Make(Palette::For(model->Name())).indices.size() / 3;
    }
    state.counters["models"] = static_cast<double>(models.size());
    state.counters["triangles"] = static_cast<double>(triangles);
    Application::Stop();
}
BENCHMARK(MakeAllModelsOfTheFarm)->Unit(benchmark::kMillisecond);

void LayOutTheFarm(benchmark::State& state) {
    Application::Start();
    game::Register();
    const MapPlan* const plan = Resources::Load<MapPlan>("farm");
    int objects = 0;
    for (auto _ : state) {
        // Replacing the scene is part of the measured time.
        Scenes::Replace("Bench", 0);
        Object& map = Object::Create("Map");
        map.SetActive(false);
        map.Add<Map>().plan = plan;
        map.SetActive(true);
        // Counts direct children only, not what hangs below them.
        objects = map.ChildCount();
    }
    state.counters["objects"] = objects;
    Application::Stop();
}
BENCHMARK(LayOutTheFarm)->Unit(benchmark::kMillisecond);

}
