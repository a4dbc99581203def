#include "framework/boot/project_context.h"

#include "framework/boot/scene_context.h"

namespace framework {

ProjectData ProjectContext::data;
engine::Ref<SceneContext<>> ProjectContext::scene;

namespace {
PlacedMap<std::string, engine::Ref<SceneContext<>>> contexts;
}

void ProjectContext::CreateContext() { Release(); }

void ProjectContext::Release() {
    data = {};
    scene = nullptr;
    contexts = {};
}

SceneContext<>* ProjectContext::TryGetContext(std::string_view key) {
    const engine::Ref<SceneContext<>>* const context = contexts.Find(key);
    return context ? context->Get() : nullptr;
}

std::vector<SceneContext<>*> ProjectContext::Contexts() {
    std::vector<SceneContext<>*> all;
    for (const auto& [key, context] : contexts.Entries()) {
        if (context) all.push_back(context.Get());
    }
    return all;
}

SceneContext<>* ProjectContext::Current() { return scene ? TryGetContext(scene->Key()) : nullptr; }

void ProjectContext::AddContext(SceneContext<>& context) {
    if (!contexts.Add(context.Key(), &context)) return;
    scene = &context;
    context.Start();
}

void ProjectContext::RemoveContext(SceneContext<>& context) {
    if (dynamic_cast<IGlobalContext*>(&context)) return;
    context.Unload();
    contexts.Remove(context.Key());
    data.Remove(context.Key());
}

}
