#include "engine/interface/button.h"
#include "engine/services/advertisements.h"
#include "engine/services/local/stand_in.h"
#include "engine/services/remote_configuration.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/services/analytics_controller.h"
#include "game/services/rs_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/audio_system.h"
#include "game/shell/extentions.h"
#include "game/shell/game_ads_utility.h"
#include "tests/game/rounds/round_world.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::services;

TEST_CASE("A rewarded advertisement that is closed early costs the reward, and no time of the round") {
    RoundWorld world;
    game::shell::UserStatsPrefs::SetIsFirstGame(false);
    auto& clock = *Instantiate(*Resources::Load<Object>("screens/timer")).Get<game::rounds::ActionTimerUI>();
    clock.StartTimer(15, false);
    world.Seconds(3.1);
    CHECK(clock.text() == "0:12");

    int successes = 0, failures = 0;
    const auto show = [&] { return VarloADS::TryShowReward([&] { ++successes; }, [&] { ++failures; }); };
    CHECK_FALSE(show());  // nothing is loaded
    CHECK(failures == 1);

    Advertisements::Current().Load(AdvertisementKind::Rewarded, {}, [](const std::string&) {});
    world.Frames(2);
    SUBCASE("refused") {
        StandIn::Of<Advertisements>().Once("Show", Conduct::Refuses);
        CHECK_FALSE(show());
    }
    SUBCASE("broken") {
        StandIn::Of<Advertisements>().Once("Show", Conduct::Throws);
        CHECK_FALSE(show());
    }
    SUBCASE("closed early") {
        CHECK(show());
        world.Seconds(3);
        CHECK(failures == 1);
        FindObject("Close")->Get<Button>()->Fire();
        world.Frames(3);
    }
    CHECK(failures == 2);
    CHECK(successes == 0);
    CHECK(clock.text() == "0:12");
}

TEST_CASE("What follows an advertisement between rounds always happens") {
    TestWorld world;
    int closes = 0;
    CHECK_FALSE(VarloADS::TryShowInterstitial([&] { ++closes; }));
    CHECK(closes == 1);
    Advertisements::Current().Load(AdvertisementKind::Interstitial, {}, [](const std::string&) {});
    world.Frames(2);
    CHECK(VarloADS::TryShowInterstitial([&] { ++closes; }));
    world.Seconds(6);
    FindObject("Close")->Get<Button>()->Fire();
    world.Frames(3);
    CHECK(closes == 2);
}

TEST_CASE("Music and sounds make room for an advertisement; what was off stays off") {
    using Audio = game::shell::AudioSystemExtension;
    TestWorld world;
    Audio::MusicOn();
    Audio::SoundsOff();
    Advertisements::Current().Load(AdvertisementKind::Interstitial, {}, [](const std::string&) {});
    world.Frames(2);
    bool isStillSilent = false;
    game::shell::GameADSUtility::TryShowInterstitial([&] { isStillSilent = !Audio::isActiveMusic; });
    CHECK_FALSE(Audio::isActiveMusic);
    world.Seconds(6);
    FindObject("Close")->Get<Button>()->Fire();
    world.Frames(3);
    CHECK(isStillSilent);
    CHECK(Audio::isActiveMusic);
    CHECK_FALSE(Audio::isActiveSounds);
}

TEST_CASE("A remote number that no int can hold leaves the default in force") {
    SavedWorld world;
    CHECK(RSController::RSGetFirebaseInt("firstGameLevelTime") == 70);
    RSController::RSFirebaseDoInit();
    const std::string server = "<values firstGameLevelTime=\"3000000000\" shadowsAngle=\"40\"/>";
    std::filesystem::create_directories(world.folder.path / "Services");
    Put(world.folder.path / "Services/remote_server.xml", Bytes(server.begin(), server.end()));
    world.Frames(2);
    CHECK(RSController::RSGetFirebaseInt("firstGameLevelTime") == 70);
    RemoteConfiguration::Current().Fetch([](const std::string&) {});
    world.Frames(2);
    RemoteConfiguration::Current().Activate([](const std::string&) {});
    world.Frames(2);
    CHECK(RSController::RSGetFirebaseInt("shadowsAngle") == 40);
    CHECK(RSController::RSGetFirebaseInt("firstGameLevelTime") == 70);
}

TEST_CASE("An event reaches both analytics clients, or costs nothing but itself") {
    TestWorld world;
    const std::vector<std::string>& asked = StandIn::Of<Analytics>().asked;
    AnalyticsController::Send("GetGift", "Status", "Rewarded");
    CHECK(asked == std::vector<std::string>{"SendMap GetGift Status=Rewarded", "SendList GetGift Status=Rewarded"});
    const AnalyticsController::Parameter twice[] = {{"Status", "A"}, {"Status", "B"}};
    AnalyticsController::Send("GetGift", twice);
    StandIn::Of<Analytics>().Once("SendMap", Conduct::Throws);
    AnalyticsController::Send("GetGift");
    CHECK(asked.size() == 3);
    CHECK(world.Logged(LogLevel::Error) + world.Logged(LogLevel::Exception) == 0);
}
