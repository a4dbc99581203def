/*
 * Scenes from a data folder are loaded, added and removed through ProjectContext, and a diary that
 * the views write into shows when things happen. Operations come back as tasks: a check before
 * AuthoredWorld::Finish sees what the call did at once, a check after it sees the outcome. Reading
 * the diary empties it, so a check gets only what was written since the last read.
 */
#include "engine/jobs/jobs.h"
#include "engine/scenes/scenes.h"
#include "tests/framework/support/project_world.h"
#include "tests/support/data_folder.h"

using namespace framework;

namespace {

struct Sign : View, IInit, virtual IUnload {
    void Init() override { ProjectWorld::Write("Init"); }
    void Unload() override { ProjectWorld::Write("Unload"); }
};

struct LevelContext : SceneContext<ViewsEmptyContext> {};

struct AuthoredWorld : ProjectWorld {
    AuthoredWorld() {
        // Both names are registered before the first load, which has to make these classes from
        // data.
        engine::ComponentTypes::Add<Sign>("Sign");
        engine::ComponentTypes::Add<LevelContext>("LevelContext");
        Finish(ProjectContext::LoadScene(0));
    }
    void Finish(const engine::Task<>& operation) {
        // Twenty rounds at most, so an operation that hangs fails the check below instead of
        // blocking the run.
        for (int polls = 0; !operation.IsDone() && polls < 20; ++polls) {
            engine::Jobs::Stop();  // waits until files are read
            Frames(1, 0.25);
        }
        CHECK(operation.IsDone());
    }

private:
    DataFolder folder{"tests/framework/boot/data"};
};

}

TEST_CASE("Contexts end before their scene is replaced, and those of authored scenes start by themselves") {
    AuthoredWorld world;
    CHECK(world.Read() == "Init\n");
    CHECK(ProjectContext::Current()->Key() == "Level");

    const engine::Task<> leaving = ProjectContext::LoadScene(2);
    // Unload comes within the call, before a frame has run; scene 0 stays current until the
    // operation goes on.
    CHECK(world.Read() == "Unload\n");
    CHECK(ProjectContext::Current() == nullptr);
    CHECK(engine::Scenes::Current().buildIndex == 0);
    world.Finish(leaving);
    CHECK(ProjectContext::Current()->Key() == "Map");
}

TEST_CASE("A change of scenes passes global contexts over") {
    struct Clock : View, ITick {
        void Tick() override { ProjectWorld::Write("Tick"); }
    };
    struct ClockContext : SceneContext<ViewsEmptyContext>, IGlobalContext {};
    AuthoredWorld world;
    Clock& clock = engine::Object::Create("Clock").Add<Clock>();
    // Without this the clock would go with scene 0 and could not tick in scene 2.
    clock.object.KeepAcrossLoads();
    ProjectWorld::Place<ClockContext>("Clocks", {&clock});
    world.Finish(ProjectContext::LoadScene(2));
    world.Read();
    world.Frames(1);
    CHECK(world.Read() == "Tick\n");
    CHECK(ProjectContext::TryGetContext("Clocks"));
}

TEST_CASE("A scene is replaced by itself by way of the transit scene") {
    AuthoredWorld world;
    world.Finish(ProjectContext::LoadScene(0));
    // The first Init is still unread from the constructor's load; Unload and the second Init
    // belong to the reload.
    CHECK(world.Read() == "Init\nUnload\nInit\n");
    world.Finish(ProjectContext::LoadScene(0, true));
    CHECK(world.Read() == "Unload\nInit\n");
    CHECK(engine::Scenes::Current().buildIndex == 0);
    CHECK(engine::Scenes::Find(1) == nullptr);

    world.Finish(ProjectContext::AddScene(2));
    // The added scene's context becomes the current one while Level lives on, and removing scene 2
    // takes away Map alone.
    CHECK(ProjectContext::Current()->Key() == "Map");
    world.Finish(ProjectContext::RemoveScene(2));
    CHECK(ProjectContext::TryGetContext("Map") == nullptr);
    CHECK(ProjectContext::TryGetContext("Level") != nullptr);
    CHECK(world.log.empty());
}
