#pragma once

#include <string_view>
#include <vector>

#include "engine/flow/task.h"
#include "engine/objects/ref.h"
#include "framework/boot/project_data.h"

namespace framework {

template<class TViews = void>
class SceneContext;
template<>
class SceneContext<void>;

class ProjectComponents;

// The root of the framework: which scene contexts live, and what they offer. The application makes it before
// the first scene and releases it after the last.
class ProjectContext {
public:
    static ProjectData data;
    static ProjectComponents components;

    // The context that was registered last. Missing once it is destroyed, until the next one comes.
    static engine::Ref<SceneContext<>> scene;

    // The living contexts, by the names of their objects: null if there is none of this name. And all, first come first.
    static SceneContext<>* TryGetContext(std::string_view key);
    static std::vector<SceneContext<>*> Contexts();
    // `scene`, as long as it is registered: where things are connected when nobody says otherwise.
    static SceneContext<>* Current();

    // Change scenes with the contexts ending first, then by way of the transit scene where memory has to be freed.
    // The game has its own scene flow; these are for tools.
    static engine::Task<> LoadScene(int sceneBuildIndex, bool clearAssets = false);
    static engine::Task<> AddScene(int sceneBuildIndex);
    static engine::Task<> RemoveScene(int sceneBuildIndex);

    static void CreateContext();
    static void Release();

private:
    friend class SceneContext<void>;

    // Registers and starts a context. Of two with one name only the first counts.
    static void AddContext(SceneContext<>& context);
    static void RemoveContext(SceneContext<>& context);
    static void RemoveContexts(int sceneBuildIndex);
};

}
