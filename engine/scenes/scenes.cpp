#include "engine/scenes/scenes.h"

#include "engine/objects/lifecycle.h"

namespace engine {

Event<int, const std::string&> Scenes::loaded;

namespace {

struct State {
    std::vector<std::unique_ptr<Scene>> scenes;  // the first is the current one
};
State state;

}

Scene& Scenes::Current() {
    if (state.scenes.empty()) state.scenes.push_back(std::make_unique<Scene>());
    return *state.scenes.front();
}

std::vector<Object*> Scenes::TopLevelObjects() {
    std::vector<Object*> all;
    for (const auto& scene : state.scenes) all.insert(all.end(), scene->objects.begin(), scene->objects.end());
    all.insert(all.end(), Lifecycle::KeptObjects().begin(), Lifecycle::KeptObjects().end());
    return all;
}

Scene& Scenes::Replace(std::string name, int buildIndex, const std::function<void()>& fill) {
    for (const auto& scene : state.scenes) Lifecycle::Leave(*scene);
    state.scenes.clear();
    Scene& scene = Current();
    scene.name = std::move(name);
    scene.buildIndex = buildIndex;
    if (fill) fill();
    loaded(scene.buildIndex, scene.path);
    return scene;
}

void Scenes::Reset() {
    for (const auto& scene : state.scenes) Lifecycle::Leave(*scene);
    state = {};
    loaded.Clear();
}

}
