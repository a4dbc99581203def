/*
 * Moves the game between scenes over several frames. Load, LoadBeside and Unload go through Begin,
 * which refuses or puts the one request into `state.running` and, for a load, has a worker read
 * the file. Switch takes a request that is ready and not held: an unload ends there, while a load
 * leaves a scene without objects in `state.arriving`, and the next Switch has Arrive fill it and
 * mark the request done. They share `state`, which has no lock, so the worker gets only its own
 * copy of the path.
 */
#include "engine/scenes/scenes.h"

#include <optional>

#include "engine/data/object_reader.h"
#include "engine/jobs/jobs.h"
#include "engine/log/crash_report.h"
#include "engine/objects/lifecycle.h"

namespace engine {

Event<int, const std::string&> Scenes::loaded;

struct SceneRequest {
    enum class Kind { Replace, AddBeside, Unload };

    Kind kind;
    int buildIndex;
    bool isHeld = false;
    bool hasFailed = false;
    bool isDone = false;
    std::optional<Task<std::shared_ptr<const DataFile>>> file = {};

    bool IsReady() const { return !file || file->IsDone(); }
};

namespace {

struct ListedScene {
    std::string name;
    std::string path;
};

// The scene is there, and its objects come next.
struct Arrival {
    std::shared_ptr<SceneRequest> request;
    std::shared_ptr<const DataFile> file;
    Scene* scene = nullptr;
};

struct State {
    std::vector<std::unique_ptr<Scene>> scenes;  // the first is the current one
    std::vector<std::unique_ptr<Scene>> gone;    // code of their objects may still run until the frame's end
    std::optional<std::vector<ListedScene>> listed;
    std::shared_ptr<SceneRequest> running;
    Arrival arriving;
    int changes = 0;
    std::vector<std::function<void()>> hooksBefore;
    std::vector<std::function<void()>> hooksAfter;
};
State state;

const std::vector<ListedScene>& Listed() {
    if (state.listed) return *state.listed;
    // The empty list is stored before the file is read, so a missing file counts as a list without
    // scenes and isn't tried again until Reset.
    std::vector<ListedScene>& listed = state.listed.emplace();
    const auto file = DataFile::Load("scenes.xml");
    if (!file) return listed;
    for (const pugi::xml_node scene : file->Root().children("scene")) {
        const std::string name = scene.attribute("name").value();
        listed.push_back({name, fmt::format("scenes/{}.xml", name)});
    }
    return listed;
}

// A hook that adds another one, or loads a scene, does no harm.
void RunOnce(std::vector<std::function<void()>>& hooks) {
    // The exchange empties the list before the first hook runs, so each runs once; one added
    // meanwhile waits for the next RunOnce of that list.
    for (const auto& hook : std::exchange(hooks, {})) Guarded("load hook", hook);
}

}

bool SceneLoad::HasFailed() const { return !request || request->hasFailed; }
bool SceneLoad::IsDone() const { return !request || request->isDone; }
// A load stands at 0 while its file is read, at 0.9 once that has ended, held or not, and at 1
// when it is done, refused or failed.
float SceneLoad::Progress() const { return IsDone() ? 1 : request->IsReady() ? 0.9f : 0; }
void SceneLoad::HoldSwitch() {
    if (request) request->isHeld = true;
}
void SceneLoad::ReleaseSwitch() {
    if (request) request->isHeld = false;
}

Scene& Scenes::Current() {
    if (state.scenes.empty()) state.scenes.push_back(std::make_unique<Scene>());
    return *state.scenes.front();
}

Scene* Scenes::Find(int buildIndex) {
    for (const auto& scene : state.scenes) {
        if (scene->buildIndex == buildIndex) return scene.get();
    }
    return nullptr;
}

std::vector<Object*> Scenes::TopLevelObjects() {
    std::vector<Object*> all;
    for (const auto& scene : state.scenes) all.insert(all.end(), scene->objects.begin(), scene->objects.end());
    all.insert(all.end(), Lifecycle::KeptObjects().begin(), Lifecycle::KeptObjects().end());
    return all;
}

int Scenes::ListedCount() { return static_cast<int>(Listed().size()); }

std::string Scenes::ListedName(int buildIndex) {
    return buildIndex >= 0 && buildIndex < ListedCount() ? Listed()[buildIndex].name : "";
}

SceneLoad Scenes::Load(int buildIndex) {
    // Runs before Begin decides, so even a refused Load uses up the hooks; LoadBeside leaves them
    // waiting.
    RunOnce(state.hooksBefore);
    return Begin({.kind = SceneRequest::Kind::Replace, .buildIndex = buildIndex});
}

SceneLoad Scenes::LoadBeside(int buildIndex) {
    return Begin({.kind = SceneRequest::Kind::AddBeside, .buildIndex = buildIndex});
}

SceneLoad Scenes::Unload(int buildIndex) {
    return Begin({.kind = SceneRequest::Kind::Unload, .buildIndex = buildIndex});
}

SceneLoad Scenes::Begin(SceneRequest begun) {
    SceneLoad load;
    load.request = std::make_shared<SceneRequest>(std::move(begun));
    SceneRequest& request = *load.request;
    const bool isListed = !ListedName(request.buildIndex).empty();
    // The first reason that applies wins, and null means accepted. With only scene 0 loaded and
    // nothing running, Unload(3) is refused as not loaded and Unload(0) as the last scene.
    const char* const refusal =
        state.running                               ? "another scene is on its way"
        : request.kind != SceneRequest::Kind::Unload ? (isListed ? nullptr : "data/scenes.xml lists no such scene")
        : !Find(request.buildIndex)                 ? "it isn't loaded, so it can't go"
        : state.scenes.size() == 1                  ? "the last scene can't go"
                                                    : nullptr;
    if (refusal) {
        Log::Error("Scene {} \"{}\": {}; everything stays as it is", request.buildIndex, ListedName(request.buildIndex), refusal);
        request.hasFailed = request.isDone = true;
        return load;
    }
    if (request.kind != SceneRequest::Kind::Unload) {
        const auto read = [path = Listed()[request.buildIndex].path] { return DataFile::Load(path); };
        request.file = OnWorker(read);
    }
    state.running = load.request;
    return load;
}

void Scenes::Switch() {
    state.gone.clear();
    if (IsHalfway()) return Arrive();
    // A held request stays in `state.running`, so until it is released and switched, Begin refuses
    // every other one.
    if (!state.running || state.running->isHeld || !state.running->IsReady()) return;
    // What is called from here on may begin the next load.
    const std::shared_ptr<SceneRequest> request = std::exchange(state.running, nullptr);
    if (request->kind == SceneRequest::Kind::Unload) {
        if (Scene* const scene = Find(request->buildIndex)) Leave(*scene);
        request->isDone = true;
    } else if (std::shared_ptr<const DataFile> file = request->file->Result()) {
        // Scenes leave only once the file is there, so a failed load takes nothing away. After
        // LeaveAll the new scene is the first and thus the current one; beside others it goes to
        // the back.
        if (request->kind == SceneRequest::Kind::Replace) LeaveAll();
        Scene& scene = *state.scenes.emplace_back(std::make_unique<Scene>());
        scene.name = ListedName(request->buildIndex);
        scene.path = file->Path();
        scene.buildIndex = request->buildIndex;
        state.arriving = {request, std::move(file), &scene};
    } else {
        Log::Error("There is no data/{}; everything stays as it is", Listed()[request->buildIndex].path);
        request->hasFailed = request->isDone = true;
    }
}

bool Scenes::IsHalfway() { return state.arriving.scene; }

void Scenes::Arrive() {
    // Cleared before any object's code runs: IsHalfway is false from here on, and the local copy
    // keeps request and file alive.
    const Arrival arrival = std::exchange(state.arriving, {});
    CrashReport::Note("Scene", arrival.scene->name);
    ObjectReader reader;
    std::vector<Object*> objects;
    for (const pugi::xml_node element : arrival.file->Root().children()) {
        if (Object* object = reader.Build(arrival.file, element)) objects.push_back(object);
    }
    reader.ReadFields();
    Lifecycle::Enter(*arrival.scene, objects);
    loaded(arrival.request->buildIndex, arrival.file->Path());
    RunOnce(state.hooksAfter);
    arrival.request->isDone = true;
}

void Scenes::Leave(Scene& leaving) {
    Lifecycle::Leave(leaving);
    // Searched only now, as calls inside Lifecycle::Leave may have changed `state.scenes`, which
    // would spoil an iterator taken earlier.
    const auto left = std::find_if(state.scenes.begin(), state.scenes.end(), [&](const auto& scene) { return scene.get() == &leaving; });
    if (left == state.scenes.end()) return;  // one of its calls has replaced the scenes in its turn
    state.gone.push_back(std::move(*left));
    state.scenes.erase(left);
}

int Scenes::Changes() { return state.changes; }

void Scenes::LeaveAll() {
    // A scene still waiting for its objects leaves too. Switch clears `state.gone` before it calls
    // Arrive, which would then fill a destroyed scene.
    state.arriving = {};
    ++state.changes;
    // The current scene last, as what is made meanwhile goes there.
    while (!state.scenes.empty()) Leave(*state.scenes.back());
}

void Scenes::BeforeFirstScene(std::function<void()> hook) { state.hooksBefore.push_back(std::move(hook)); }
void Scenes::AfterFirstScene(std::function<void()> hook) { state.hooksAfter.push_back(std::move(hook)); }

Scene& Scenes::Replace(std::string name, int buildIndex, const std::function<void()>& fill) {
    LeaveAll();
    // No scene is left now, so this makes a new one, and `fill` finds it as the current scene. Its
    // path stays empty.
    Scene& scene = Current();
    scene.name = std::move(name);
    scene.buildIndex = buildIndex;
    CrashReport::Note("Scene", scene.name);
    if (fill) fill();
    loaded(scene.buildIndex, scene.path);
    return scene;
}

void Scenes::Reset() {
    LeaveAll();
    // Only after LeaveAll, which needs the scenes. This also drops the scene list, the hooks and a
    // running request, and Changes starts at 0 again.
    state = {};
    loaded.Clear();
}

}
