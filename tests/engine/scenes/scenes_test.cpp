/*
 * Takes two small scenes, Farm at index 0 and Town at index 1, through loads, switches and
 * unloads, and compares the exact order of calls. The Witness components in them write each call
 * into the global list calls, with the scene's name in front, since both scenes use the same
 * object names. SceneWorld::Finish brings a load to its end: it waits for the file to be read and
 * then runs the one frame in which the switch happens. Loads that fail go the same way and count
 * as done too.
 */
#include "engine/scenes/scenes.h"
#include "engine/flow/routine.h"
#include "engine/jobs/jobs.h"
#include "engine/platform/display.h"
#include "engine/time/time.h"
#include "tests/support/data_folder.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

using Calls = std::vector<std::string>;
Calls calls;

struct Witness : Component {
    // An object kept across loads belongs to no scene, so its scene pointer is null and it is
    // noted as kept.
    void Note(const char* call) { calls.push_back(fmt::format("{} {} {}", object.GetScene() ? object.GetScene()->name : "kept", object.name, call)); }
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStarted() override { Note("started"); }
    void OnFrame() override { Note("frame"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override {
        Note("destroyed");
        if (copiesItself) Instantiate(object);
    }
    void OnLoaded(int buildIndex, const std::string& path) { calls.push_back(fmt::format("loaded {} {}", buildIndex, path)); }

    bool copiesItself = false;
};

struct SceneWorld : TestWorld {
    SceneWorld() {
        // The scene files name their components, so the type must be known under this name before
        // the first load.
        ComponentTypes::Add<Witness>("Witness");
        // The list is global and still holds the calls of the test before.
        calls.clear();
    }
    void Finish(const SceneLoad& load) {
        Jobs::Stop();  // waits until the file is read
        Frames(1);
        REQUIRE(load.IsDone());
    }

private:
    DataFolder folder{"tests/engine/scenes/data"};
};

// Takes the load by value, so the routine has a handle of its own for as long as it waits.
Routine WaitFor(SceneLoad load) {
    co_await load;
    calls.push_back("wait over");
}

}

TEST_CASE("A level replaces another with the same names, one after the other, and lives") {
    SceneWorld world;
    world.Finish(Scenes::Load(0));
    FindObject("Tree")->Get<Witness>()->copiesItself = true;  // copies into a scene that is leaving get no calls
    calls.clear();
    world.Frames(1);

    Object& keeper = Object::Create("Keeper");
    keeper.KeepAcrossLoads();
    Scenes::loaded.Add(&keeper.Add<Witness>(), &Witness::OnLoaded);
    world.Frames(1);
    const SceneLoad load = Scenes::Load(1);
    // Started without an owner, so the end of the Farm's objects doesn't end the wait.
    StartPersistentRoutine(WaitFor(load));
    world.Finish(load);
    // Cuts off what was noted before the switch and keeps the part from the first call of the
    // leaving scene.
    const Calls switched(std::find(calls.begin(), calls.end(), "Farm Tree disabled"), calls.end());
    // The old scene is through with all its calls before the new one gets any. It goes in the
    // reverse order, Tree before Ground, and loaded comes after enabled but before started.
    CHECK(switched == Calls{"Farm Tree disabled", "Farm Ground disabled", "Farm Tree destroyed", "Farm Ground destroyed",
                            "Town Ground created", "Town Tree created", "Town Ground enabled", "Town Tree enabled",
                            "loaded 1 scenes/Town.xml"});
    calls.clear();
    world.Frames(1);
    // The switch was over in the frame before, but the waiting routine goes on only now, after the
    // frame calls.
    CHECK(calls == Calls{"Town Ground started", "Town Tree started", "kept Keeper frame", "Town Ground frame", "Town Tree frame",
                         "wait over"});
    CHECK(Scenes::Current().buildIndex == 1);
    CHECK(world.log.empty());
}

TEST_CASE("Before somebody's eyes a scene goes and comes in frames of their own, between which the game stands") {
    // An open display is what spreads the switch over several frames; in the other tests one is
    // enough. It is declared before the world and so closes after it.
    const std::unique_ptr<Display> display = Display::OpenPicture(40, 60, 1);
    REQUIRE(display);
    SceneWorld world;
    Object& keeper = Object::Create("Keeper");
    keeper.KeepAcrossLoads();
    keeper.Add<Witness>();
    const SceneLoad load = Scenes::Load(1);
    Jobs::Stop();
    world.Frames(1);
    // The file has been read and a frame has run, which would have finished the load without a
    // display.
    CHECK(!load.IsDone());
    calls.clear();
    const double now = Time::Game();
    while (!load.IsDone()) world.Frames(1);
    world.Frames(1);
    CHECK(Time::Game() == now);
    // The Keeper is alive throughout, so the lack of its frame calls shows that no game frame ran
    // in between.
    CHECK(calls == Calls{"Town Ground created", "Town Tree created", "Town Ground enabled", "Town Tree enabled", "Town Ground started",
                         "Town Tree started"});
    world.Frames(1);
    CHECK(Time::Game() > now);
}

TEST_CASE("The load hooks run once: before any object of a scene, and between its created and started calls") {
    SceneWorld world;
    Scenes::BeforeFirstScene([] { calls.push_back("before"); });
    Scenes::AfterFirstScene([] { calls.push_back("after"); });
    world.Finish(Scenes::Load(0));
    world.Finish(Scenes::Load(1));
    CHECK(calls.front() == "before");
    const auto after = std::find(calls.begin(), calls.end(), "after");
    REQUIRE(after != calls.end());
    // There is an entry before this one, since the first in the list is known to be "before".
    CHECK(*(after - 1) == "Farm Tree enabled");
    CHECK(*(after + 1) == "Farm Ground started");
    // Both hooks were found above, so a sum of 2 over two loads means that each ran once.
    CHECK(std::count(calls.begin(), calls.end(), "before") + std::count(calls.begin(), calls.end(), "after") == 2);
}

TEST_CASE("A held switch waits for its release, and a second load is refused meanwhile") {
    SceneWorld world;
    SceneLoad load = Scenes::Load(0);
    // Must come before the next frame, which could already make the switch.
    load.HoldSwitch();
    const SceneLoad second = Scenes::Load(1);
    CHECK(second.HasFailed());
    // A refused load is done at once, so nobody waits for it forever.
    CHECK(second.IsDone());
    CHECK(world.Logged(LogLevel::Error) == 1);
    Jobs::Stop();
    world.Frames(5);
    // The file is read and only the switch is missing; the five frames have not moved it on.
    CHECK(load.Progress() == 0.9f);
    CHECK(FindObject("Tree") == nullptr);
    load.ReleaseSwitch();
    world.Frames(1);
    CHECK(load.IsDone());
    CHECK(FindObject("Tree") != nullptr);
}

TEST_CASE("A scene can come and go beside another; what can't be loaded or unloaded leaves everything as it is") {
    SceneWorld world;
    world.Finish(Scenes::Load(0));
    world.Finish(Scenes::LoadBeside(1));
    CHECK(Scenes::Current().name == "Farm");
    // Each scene has two Witnesses, so 4 means both are there and 2 that one has gone.
    CHECK(FindAllAnywhere<Witness>().size() == 4);
    world.Finish(Scenes::Unload(0));
    // The current scene was the one unloaded, so the other takes its place.
    CHECK(Scenes::Current().name == "Town");
    CHECK(FindAllAnywhere<Witness>().size() == 2);
    CHECK(world.log.empty());

    struct Case { std::string_view what; SceneLoad (*begin)(); };
    const Case cases[] = {{"a listed scene without a file", [] { return Scenes::Load(2); }},
                          {"past the end of the list", [] { return Scenes::Load(3); }},
                          {"not loaded", [] { return Scenes::Unload(0); }},
                          {"the last one", [] { return Scenes::Unload(1); }}};
    for (const Case& c : cases) {
        INFO(c.what);
        // Cleared for each case, so that the size of 1 below means one message for this failure
        // alone.
        world.log.clear();
        const SceneLoad load = c.begin();
        world.Finish(load);
        CHECK(load.HasFailed());
        CHECK(world.log.size() == 1);
        CHECK(Scenes::Current().name == "Town");
        CHECK(FindAllAnywhere<Witness>().size() == 2);
    }
}

TEST_CASE("What a leaving scene makes to stay is awake in the next one") {
    struct Heir : Component {
        // Runs while the old scene is being cleared away; keeping the new object takes it out of
        // that scene before it is gone.
        void OnDestroyed() override { Object::Create("heir").KeepAcrossLoads(); }
    };
    TestWorld world;
    Object::Create("old").Add<Heir>();
    Scenes::Replace("Next", 1);
    // Replace makes the switch within the call, so the heir can be looked for without running a
    // frame.
    CHECK(FindObject("heir"));
}
