/*
 * Keeps the registered scene contexts in a list, with a reference to the latest one, and runs
 * scene changes over them. A context enters through AddContext, which makes it current and starts
 * it, and leaves through RemoveContext, which unloads it before its data goes. The scene functions
 * are coroutines that poll the engine's loads.
 */
#include "framework/boot/project_context.h"

#include <algorithm>

#include "engine/data/resources.h"
#include "engine/log/log.h"
#include "engine/scenes/scenes.h"
#include "framework/boot/project_components.h"
#include "framework/boot/scene_context.h"

namespace framework {

ProjectData ProjectContext::data;
ProjectComponents ProjectContext::components;
engine::Ref<SceneContext<>> ProjectContext::scene;

namespace {

std::vector<engine::Ref<SceneContext<>>> contexts;  // in the order in which they came

constexpr int transitScene = 1;
constexpr double pollMilliseconds = 250;

engine::Delay NextPoll() { return {pollMilliseconds, engine::Clock::Real}; }

// False if the engine refuses.
engine::Task<bool> Finish(engine::SceneLoad load, const char* refusal) {
    if (load.HasFailed()) {
        engine::Log::Error("{}", refusal);
        co_return false;
    }
    // Waits before it asks, so even a load that is done at once costs one poll of 250 ms.
    do co_await NextPoll();
    while (!load.IsDone());
    co_return true;
}

constexpr const char* loadRefused = "The engine's scene load failed";
constexpr const char* unloadRefused = "The engine's scene unload failed";

}

void ProjectContext::CreateContext() { Release(); }

void ProjectContext::Release() {
    data = {};
    components = {};
    scene = nullptr;
    contexts = {};
}

SceneContext<>* ProjectContext::TryGetContext(std::string_view key) {
    // The list can still hold references to destroyed contexts, so these are passed over before
    // Key() is called.
    const auto found = std::ranges::find_if(contexts, [&](const auto& context) { return context && context->Key() == key; });
    return found == contexts.end() ? nullptr : found->Get();
}

std::vector<SceneContext<>*> ProjectContext::Contexts() {
    std::vector<SceneContext<>*> all;
    for (const engine::Ref<SceneContext<>>& context : contexts) {
        if (context) all.push_back(context.Get());
    }
    return all;
}

// A context that was removed but not yet destroyed is still in `scene`; the lookup by key turns it
// into null.
SceneContext<>* ProjectContext::Current() { return scene ? TryGetContext(scene->Key()) : nullptr; }

void ProjectContext::AddContext(SceneContext<>& context) {
    // A second context of the same name is never started, so it has no pool and counts as ended.
    if (TryGetContext(context.Key())) return;
    contexts.push_back(&context);
    // Set before the start, because Start runs up to its first wait inside this call and its hooks
    // may already ask for the current context.
    scene = &context;
    context.Start();
}

void ProjectContext::RemoveContext(SceneContext<>& context) {
    if (dynamic_cast<IGlobalContext*>(&context)) return;
    context.Unload();
    std::erase(contexts, &context);
    data.Remove(context.Key());
}

void ProjectContext::RemoveContexts(int sceneBuildIndex) {
    // Contexts() returns a list of its own, so Remove may erase from the registered ones during
    // the walk.
    for (SceneContext<>* const context : Contexts()) {
        const engine::Scene* const held = context->object.GetScene();  // none for global contexts: they stay
        if (held && held->buildIndex == sceneBuildIndex) context->Remove();
    }
}

engine::Task<> ProjectContext::LoadScene(int sceneBuildIndex, bool clearAssets) {
    const int current = engine::Scenes::Current().buildIndex;
    RemoveContexts(current);
    co_await NextPoll();
    // The transit scene lets the current one unload before the target loads. Reloading scene 3
    // loads 1 beside it, unloads 3 and loads 3 again; going from 3 to 4 without clearAssets skips
    // straight to the last load.
    if (clearAssets || current == sceneBuildIndex) {
        const bool isLoaded = co_await Finish(engine::Scenes::LoadBeside(transitScene), loadRefused);
        if (!isLoaded) co_return;
        const bool isUnloaded = co_await Finish(engine::Scenes::Unload(current), unloadRefused);
        if (!isUnloaded) co_return;
    }
    if (clearAssets) {
        engine::Resources::LetGoOfUnused();
        co_await NextPoll();
    }
    co_await Finish(engine::Scenes::Load(sceneBuildIndex), loadRefused);
}

engine::Task<> ProjectContext::AddScene(int sceneBuildIndex) {
    co_await Finish(engine::Scenes::LoadBeside(sceneBuildIndex), loadRefused);
}

engine::Task<> ProjectContext::RemoveScene(int sceneBuildIndex) {
    co_await Finish(engine::Scenes::Unload(sceneBuildIndex), unloadRefused);
}

}
