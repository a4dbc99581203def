/*
 * Checks how the game gets going: with unusable stored values, without its data, and behind the
 * cover that hides loading. The first two tests run the real start, and the first of them must
 * stop the game again. The cover is tested alone in a test world, by its alpha and by the handles
 * that its commands return. There the order of commands matters, since a new one may come while
 * the last is still being carried out.
 */
#include <chrono>

#include "engine/interface/canvas_group.h"
#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/scenes/scenes_loader.h"
#include "tests/support/authored.h"
#include "tests/support/data_folder.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("Whatever an older version, or a damaged one, has stored: the game starts with the first map") {
    game::Start();
    Preferences::SetString("CurrentLocation", "Atlantis");
    Preferences::SetString("CurrentSkin", "Invisible");
    Preferences::SetInt("LastPlayerLevel", 77);
    Preferences::SetInt("SelectedPlayerMap", -3);
    Preferences::SetInt("CountEnergy", 0);
    Preferences::SetString("FirstGameLevelTime", "long");
    Preferences::SetFloat("isSounds", 0.5f);
    // The markup breaks off in the middle of a tag, so it can't be parsed.
    Preferences::SetString("DataMaps", "<root><map_0");
    Preferences::SetInt("TaskDataBaseVersion", 900);
    Preferences::SetString("A key that nobody knows", "?");

    bool isLoaded = false;
    // The variable's address serves as the listener's key, by which it is removed below before the
    // variable goes. The value tells whether the scene loaded last is the farm.
    Scenes::loaded.AddFunction(&isLoaded, [&](int, const std::string& path) { isLoaded = path == "scenes/farm.xml"; });
    // Real time sets the limit, while each frame advances the game by a fixed sixtieth of a
    // second: a start that never gets there fails the check instead of hanging.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!isLoaded && std::chrono::steady_clock::now() < end) Application::Frame(1.0 / 60);
    CHECK(isLoaded);
    CHECK(game::shell::ApplicationController::run.currentLocation == game::shell::Locations::Farm);
    Scenes::loaded.RemoveAllOf(&isLoaded);
    game::Stop();
}

TEST_CASE("Without its data the game says so instead of staying black") {
    const DataFolder empty("no such folder");
    CHECK_THROWS_WITH(game::Start(), "No data/scenes.xml lies beside the program or above it");
}

TEST_CASE("The cover does what was asked for last") {
    using game::shell::LoadScreenLink;
    TestWorld world;
    game::Register();
    Object& cover = PlaceAuthored(R"(<object name="Cover"> <CanvasGroup/> <ScenesLoader fade="." scenery="Moving"/> <object name="Moving"/> </object>)");
    const auto alpha = [&] { return cover.Get<CanvasGroup>()->Alpha(); };
    const Object& moving = *cover.Find("Moving");
    auto& loader = *cover.Get<game::shell::ScenesLoader>();
    int givenUp = 0;
    LoadScreenLink::onGivenUp().AddFunction(&givenUp, [&] { ++givenUp; });
    // The cover must move even when the game's time stands still.
    Time::SetScale(0);
    world.Seconds(1.8);
    CHECK(alpha() < 1);  // it opens by itself

    LoadScreenLink::ShowCommand();
    world.Seconds(3);
    CHECK(alpha() == 1);
    CHECK(moving.IsActive());
    CHECK(loader.isShowed());
    LoadScreenLink::HideCommand();
    world.Seconds(2.2);
    CHECK(alpha() == 0);
    CHECK_FALSE(moving.IsActive());  // it would be drawn anew in every frame of a round
    CHECK_FALSE(loader.isShowed());

    // While it closes: then it opens when it is closed.
    const RoutineHandle closing = LoadScreenLink::ShowCommand();
    world.Seconds(0.3);
    // Only 0.3 seconds into the closing. It isn't turned round halfway: at 1.2 seconds the cover
    // is fully shut and the waiting routine done, and only then does it open.
    LoadScreenLink::HideCommand();
    world.Seconds(0.9);
    CHECK(alpha() == 1);
    CHECK(closing.IsDone());
    world.Seconds(2);
    CHECK(alpha() == 0);
    // Open but still taking touches, it would invisibly block everything below it.
    CHECK_FALSE(cover.Get<CanvasGroup>()->TakesTouches());

    // Nobody opens it.
    LoadScreenLink::ShowCommand();
    // Still shut after 59 seconds, open by 62.2: the cover gives up waiting in between and says so
    // once.
    world.Seconds(59);
    CHECK(alpha() == 1);
    world.Seconds(3.2);
    CHECK(alpha() == 0);
    CHECK(givenUp == 1);

    // Who waits for a cover whose scene goes is not kept.
    const RoutineHandle last = LoadScreenLink::ShowCommand();
    Destroy(&cover);
    world.Seconds(0.1);
    // Whoever waits on this handle would wait forever if the routine didn't end with its object.
    CHECK(last.IsDone());
}
