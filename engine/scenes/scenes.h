#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/events/event.h"

namespace engine {

class Object;

class Scene {
public:
    std::string name;
    std::string path;
    int buildIndex = -1;  // its place in data/scenes.xml; -1 for scenes made by code

    std::span<Object* const> TopLevelObjects() const { return objects; }
    bool IsLeaving() const { return isLeaving; }

private:
    friend class Lifecycle;
    friend class Object;
    friend class Scenes;

    std::vector<Object*> objects;
    bool isLeaving = false;
};

// A scene on its way. Copies speak of the same load.
class SceneLoad {
public:
    bool HasFailed() const;  // refused because another one runs, or the scene doesn't exist
    bool IsDone() const;     // switched; also true after a failure
    float Progress() const;  // 0 to 1
    // The old scene stays until the switch is released.
    void HoldSwitch();
    void ReleaseSwitch();

private:
    friend class Scenes;
    struct State;
    std::shared_ptr<State> state;
};

class Scenes {
public:
    // The scene that new objects go to.
    static Scene& Current();
    static Scene* Find(int buildIndex);
    static int Count();
    // Of all loaded scenes, then those that survive loads.
    static std::vector<Object*> TopLevelObjects();

    // Loads in the background and replaces the current scene. One at a time: a second is refused.
    static SceneLoad Load(int buildIndex);
    static SceneLoad LoadBeside(int buildIndex);
    static SceneLoad Unload(int buildIndex);

    // Replaces everything by a scene that `fill` makes, at once: for tests and tools.
    static Scene& Replace(std::string name, int buildIndex, const std::function<void()>& fill = {});

    // Build index and path, after all created calls of the new scene.
    static Event<int, const std::string&> loaded;

    static void Reset();
};

}
