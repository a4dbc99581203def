#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/events/event.h"

namespace engine {

class DataFile;
class Object;
struct SceneRequest;

class Scene {
public:
    std::string name;
    std::string path;     // in the data folder: "scenes/Farm.xml"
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

// A scene on its way in or out. Copies speak of the same one. Routines and tasks can wait for it:
//
//     SceneLoad load = Scenes::Load(2);
//     load.HoldSwitch();
//     co_await Seconds(1);
//     load.ReleaseSwitch();
//     co_await load;  // goes on in the new scene's first frame, after its started calls
class SceneLoad {
public:
    bool HasFailed() const;  // refused because another one runs, or the scene doesn't exist
    bool IsDone() const;     // also true after a failure
    float Progress() const;  // 0 to 1; 0.9 when only the switch is missing
    // The old scene stays until the switch is released.
    void HoldSwitch();
    void ReleaseSwitch();

private:
    friend class Scenes;
    std::shared_ptr<SceneRequest> request;
};

class Scenes {
public:
    // The scene that new objects go to.
    static Scene& Current();
    static Scene* Find(int buildIndex);  // among the loaded ones
    // Of all loaded scenes, then those that survive loads.
    static std::vector<Object*> TopLevelObjects();

    // The scenes that data/scenes.xml lists, by build index. A name is empty past the end.
    static int ListedCount();
    static std::string ListedName(int buildIndex);

    // Reads in the background and replaces all scenes at the end of a frame. One at a time: a second is refused.
    static SceneLoad Load(int buildIndex);
    // Adds one; the current scene stays the one that new objects go to.
    static SceneLoad LoadBeside(int buildIndex);
    // The last scene can't go.
    static SceneLoad Unload(int buildIndex);

    // How often everything has been replaced so far. The next scene has its own number before any of its objects exists.
    static int Changes();

    // Replaces everything by a scene that `fill` makes, at once: for tests and tools.
    static Scene& Replace(std::string name, int buildIndex, const std::function<void()>& fill = {});

    // Build index and path, after all created and enabled calls of the new scene.
    static Event<int, const std::string&> loaded;

    // For what has to stand once per process: before any object of a scene exists, inside the first Load;
    // and after all created calls of the first scene, before its first started call.
    static void BeforeFirstScene(std::function<void()> hook);
    static void AfterFirstScene(std::function<void()> hook);

    // At the end of a frame: does what is ready. The old scenes go with one call and the new one comes with the next:
    // nothing else may run in between.
    static void Switch();
    static bool IsHalfway();
    static void Reset();

private:
    static SceneLoad Begin(SceneRequest request);
    static void Arrive();
    static void Leave(Scene& scene);
    static void LeaveAll();
};

}
