/*
 * Runs the whole game in simulated frames and moves it between title, map and Farm through
 * StartGame. RunningGame starts the game for each test and stops it afterwards. A test asks for a
 * change of scenes, lets enough seconds pass for it to be over, and then looks at the scene and at
 * what was saved.
 */
#include "game/rounds/start_game.h"

#include <doctest/doctest.h>

#include "engine/application/application.h"
#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/jobs/jobs.h"
#include "engine/scenes/scenes.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/game.h"
#include "game/money/game_energy.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/local_information.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/services/varlo_ads.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/shell/scenes/load_screen_link.h"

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
        // Written before the first frame, so the frames that follow already find somebody who has
        // played.
        Preferences::SetInt("IsFirstLoaded", 1);
        Seconds(6);
        REQUIRE(Scene() == BuildScenes::Start);
    }
    ~RunningGame() { game::Stop(); }

    // Runs frames of 1/60 second without waiting for real time to pass: 0.1 seconds are 6 frames,
    // and a started frame counts as a whole one.
    static void Seconds(double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) Application::Frame(1.0 / 60);
    }
    static BuildScenes Scene() { return static_cast<BuildScenes>(Scenes::Current().buildIndex); }
};

}

TEST_CASE("A film for a magnet brings it, also to who has begun another round before it was over") {
    RunningGame running;
    StartGame::ChangeActiveMap(0);
    running.Seconds(15);
    REQUIRE(game::services::VarloADS::IsLoadRewarded());
    // No frame passes between these two calls, so the round is asked for while the film is still
    // to be seen.
    StartGame::PlayDzenWithAuto();
    StartGame::PlayMatch(true);
    running.Seconds(7);
    FindObject("Advertisement(Clone)")->Find("Close")->Get<Button>()->Fire();
    running.Seconds(5);
    CHECK(running.Scene() == BuildScenes::Farm);
    CHECK(game::shell::ApplicationController::run.isBonusMagnet);
}

TEST_CASE("One change of scenes at a time; one that fails leads back to where it began") {
    RunningGame running;
    MapNavigationPrefs::SaveIsLastPlay(true);
    StartGame::ChangeActiveMap(0);
    // Asked for in the same frame as the change before it, and therefore dropped: the game ends up
    // on the map, and the saved flag is still set.
    StartGame::PlayMatch(true);
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Map);
    CHECK(MapNavigationPrefs::LoadIsLastPlay());

    // Swaps in a scene id with which the change fails, and keeps the right one for later.
    const int right = std::exchange(MapsDataBase::GetMap(0).sceneId, 4);
    StartGame::PlayMatch(true);
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Map);
    bool isOpen = false;
    // The callback comes once the load screen is hidden. A failed change that left it up would
    // keep isOpen false over the next 6 frames.
    StartPersistentRoutine(game::shell::LoadScreenLink::WaitHiding([&] { isOpen = true; }));
    running.Seconds(0.1);
    CHECK(isOpen);

    MapsDataBase::GetMap(0).sceneId = right;
    StartGame::PlayMatch(true);
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Farm);
}

TEST_CASE("The level chosen on the map begins, and \"Play\" goes on there; one that was only looked at changes nothing") {
    RunningGame running;
    StartGame::LoadMapWithLocation();
    running.Seconds(4);
    // Opens the window for a level of map 0 and gives it a second to appear before it is looked
    // up.
    const auto open = [&](int level) {
        game::screens::PregameWindow::OpenSelectedLevel(0, level);
        running.Seconds(1);
        return FindAllAnywhere<game::screens::PregameWindow>().front();
    };
    open(5);
    CHECK(MapsDataBase::GetLevelToPlay(0) == 0);

    game::money::GameEnergy::SetEnergy(0);
    // Without energy, Play neither leaves the map nor stores level 5 as the one to go on with.
    open(5)->Play();
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Map);
    CHECK(MapsDataBase::GetLevelToPlay(0) == 0);

    game::money::GameEnergy::FillUp();
    open(10)->Play();
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Farm);
    CHECK(MapsDataBase::currentLevel == 10);
    CHECK(MapNavigationPrefs::LoadLevelDifficulty() == 2);
    CHECK(MapsDataBase::GetLevelToPlay(0) == 10);
}

TEST_CASE("Rounds leave nothing behind on the map, whether they are left at their end or from a pause") {
    RunningGame running;
    // Counts through the whole tree below the top-level objects, so that something left deep
    // inside another object shows up, too.
    const auto objects = [] {
        int count = 0;
        for (const Object* const top : Scenes::TopLevelObjects()) top->ForEachBelow([&](const Object&) { ++count; });
        return count;
    };
    int before = 0;
    for (int visit = 1; visit <= 5; ++visit) {
        MapNavigationPrefs::SaveIsLastPlay(true);
        StartGame::PlayMatch(true);
        running.Seconds(4);
        REQUIRE(running.Scene() == BuildScenes::Farm);
        game::rounds::LocalInformation::display.startTimer->object.GetBelow<Button>()->Fire();
        running.Seconds(2);
        // Visits 2 and 4 are left from the pause, 1, 3 and 5 after a missed goal.
        if (visit % 2 == 0) EventBus::Broadcast(game::shell::GameEvents::OpenExitForm);
        else game::rounds::LocalInformation::round.End({.goal = game::rounds::RoundEnd::Goal::Missed});
        running.Seconds(1);
        // Both ways stop time and silence the music, so UnloadLocation has to bring both back, as
        // checked below.
        CHECK(Time::Scale() == 0);
        CHECK(game::shell::ApplicationController::run.backMusic->volume == 0);

        StartGame::UnloadLocation();
        running.Seconds(4);
        REQUIRE(running.Scene() == BuildScenes::Map);
        CHECK(Time::Scale() == 1);
        CHECK(game::shell::ApplicationController::run.backMusic->volume == 0.5f);
        // The first visits may still make things that stay for good. Compared are the count after
        // visit 4 with that after 3, and 5 with 4.
        if (visit > 3) CHECK(objects() == before);
        before = objects();
    }
}

TEST_CASE("A change that hangs is given up, and the next one works") {
    RunningGame running;
    // Waits for a condition that is false in each frame, so it doesn't end by itself.
    const auto forever = []() -> Routine { co_await Until([] { return false; }); };
    StartGame::LoadStart(forever());
    // Long enough for the hanging change to be given up; as long as it ran, the next request would
    // be dropped.
    running.Seconds(64);
    StartGame::LoadMapWithLocation();
    running.Seconds(4);
    CHECK(running.Scene() == BuildScenes::Map);
}
