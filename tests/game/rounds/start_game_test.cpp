#include "game/rounds/start_game.h"

#include <doctest/doctest.h>

#include "engine/application/application.h"
#include "engine/jobs/jobs.h"
#include "engine/scenes/scenes.h"
#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/application_controller.h"
#include "game/shell/build_scenes.h"
#include "game/shell/load_screen_link.h"

using namespace engine;
using game::progress::MapNavigationPrefs;
using game::progress::MapsDataBase;
using game::rounds::StartGame;
using game::shell::BuildScenes;

namespace {

// The game of somebody who has played before, on the title.
struct RunningGame {
    RunningGame() {
        Jobs::SetThreadCount(0);
        game::Start();
        Preferences::SetInt("IsFirstLoaded", 1);
        Seconds(6);
        REQUIRE(Scene() == BuildScenes::Start);
    }
    ~RunningGame() { game::Stop(); }

    static void Seconds(double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) Application::Frame(1.0 / 60);
    }
    static BuildScenes Scene() { return static_cast<BuildScenes>(Scenes::Current().buildIndex); }
};

}

TEST_CASE("One change of scenes at a time; one that fails leads back to where it began") {
    RunningGame running;
    MapNavigationPrefs::SaveIsLastPlay(true);
    StartGame::ChangeActiveMap(0);
    StartGame::PlayMatch(true);
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Map);
    CHECK(MapNavigationPrefs::LoadIsLastPlay());

    const int right = std::exchange(MapsDataBase::GetMap(0).sceneId, 4);
    StartGame::PlayMatch(true);
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Map);
    bool isOpen = false;
    StartPersistentRoutine(game::shell::LoadScreenLink::WaitHiding([&] { isOpen = true; }));
    running.Seconds(0.1);
    CHECK(isOpen);

    MapsDataBase::GetMap(0).sceneId = right;
    StartGame::PlayMatch(true);
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Farm);
}

TEST_CASE("A change that hangs is given up, and the next one works") {
    RunningGame running;
    const auto forever = []() -> Routine { co_await Until([] { return false; }); };
    StartGame::LoadStart(forever());
    running.Seconds(64);
    StartGame::LoadMapWithLocation();
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Map);
}
