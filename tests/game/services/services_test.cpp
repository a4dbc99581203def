/*
 * Checks the game's services against local StandIn objects for the platform: advertisements,
 * remote values, analytics, error reports, versions, days of play and ratings. A typical case
 * builds a world, starts the service, lets frames or seconds pass so that answers arrive, and
 * compares callbacks, Preferences or the list of calls that were asked for. Once() makes a named
 * call refuse, throw or fail a single time. Listeners added to the services' events are removed at
 * the end of a case, since the events outlive the local variables that they capture.
 */
#include <thread>

#include "engine/input/screen.h"
#include "engine/interface/button.h"
#include "engine/services/advertisements.h"
#include "engine/services/local/local_advertisements.h"
#include "engine/services/local/local_device.h"
#include "engine/services/local/service_files.h"
#include "engine/services/review.h"
#include "engine/time/date_time.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/saving/save_service.h"
#include "game/services/ads_parameters.h"
#include "game/services/analytics_controller.h"
#include "game/services/game_crashlytics.h"
#include "game/services/rate_us_service.h"
#include "game/services/rs_controller.h"
#include "game/services/rs_prefs.h"
#include "game/services/stats_service.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/sound/audio_system.h"
#include "tests/game/rounds/round_world.h"
#include "tests/support/remote_world.h"

using namespace engine;
using namespace game::services;

TEST_CASE("A rewarded advertisement that is closed early costs the reward, and no time of the round") {
    RoundWorld world;
    game::shell::UserStatsPrefs::SetIsFirstGame(false);
    auto& clock = *Instantiate(*Resources::Load<Object>("screens/timer")).Get<game::rounds::ActionTimerUI>();
    clock.StartTimer(15, false);
    // 15 - 3.1 leaves 11.9 s, which the clock rounds up to 0:12. It must still say so at the end,
    // however long the advertisement was open.
    world.Seconds(3.1);
    CHECK(clock.text() == "0:12");

    int successes = 0, failures = 0;
    const auto show = [&] { return VarloADS::TryShowReward([&] { ++successes; }, [&] { ++failures; }); };
    CHECK_FALSE(show());  // nothing is loaded
    CHECK(failures == 1);

    Advertisements::Current().Load(AdvertisementKind::Rewarded, {}, [](const std::string&) {});
    world.Frames(2);
    // doctest runs the case again from its top for each SUBCASE, so each one begins with a single
    // failure and must add exactly one.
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

namespace {

// With consent, a client that has started, and no minutes to wait for the first advertisement between rounds.
void StartAdvertisements(TestWorld& world) {
    Preferences::SetInt("InterstitialCooldown", 0);
    Resources::Load<ADSParameters>()->remoteConfig.beforeAppStartInterstitial = 0;
    VarloADS::SetADSRating(18);
    VarloADS::Init();
    world.Frames(10);
    REQUIRE(VarloADS::IsLoadRewarded());
}

// Six seconds are enough for an advertisement to count as watched; closing after three, as above,
// is too early.
void Watch(TestWorld& world, double seconds = 6) {
    world.Seconds(seconds);
    FindObject("Close")->Get<Button>()->Fire();
    world.Frames(3);
}

int Count(const std::vector<std::string>& asked, std::string_view what) {
    return static_cast<int>(std::ranges::count_if(asked, [&](const std::string& each) { return each.starts_with(what); }));
}

}

TEST_CASE("A film that the advertiser reports twice pays once") {
    struct Eager final : Advertisements {
        bool HasNetwork() const override { return true; }
        void Start(ServiceAnswer) override {}
        void SetConsent(bool, std::optional<bool>) override {}
        void Load(AdvertisementKind, AdvertisementRequest, ServiceAnswer) override {}
        bool IsReady(AdvertisementKind) const override { return true; }
        // All answers come before Show has returned, so VarloADS must be ready for them by then.
        // The second reward has to be dropped, and the closing after it isn't a failure.
        bool Show(AdvertisementKind, std::function<void()> onClosed, std::function<void()> onReward) override {
            onReward();
            onReward();
            onClosed();
            return true;
        }
        void LoadBanner(AdvertisementRequest, ServiceAnswer) override {}
        void RemoveBanner() override {}
        float BannerHeight() const override { return 0; }
    };
    SavedWorld world;
    Advertisements::SetCurrent(std::make_shared<Eager>());
    int successes = 0, failures = 0;
    CHECK(VarloADS::TryShowReward([&] { ++successes; }, [&] { ++failures; }));
    CHECK(successes == 1);
    CHECK(failures == 0);
}

TEST_CASE("What follows an advertisement between rounds always happens") {
    RoundWorld world;
    int closes = 0;
    // Nothing has started yet, but the callback runs before the call returns false. A caller can
    // thus put its next step there alone and mustn't repeat it on false.
    CHECK_FALSE(VarloADS::TryShowInterstitial([&] { ++closes; }));
    CHECK(closes == 1);
    StartAdvertisements(world);
    CHECK(VarloADS::TryShowInterstitial([&] { ++closes; }));
    Watch(world);
    CHECK(closes == 2);
    StandIn::Of<Advertisements>().Once("Show", Conduct::Refuses);
    CHECK_FALSE(VarloADS::TryShowInterstitial([&] { ++closes; }));
    CHECK(closes == 3);
}

TEST_CASE("The time to the next advertisement between rounds outlasts the game, and grows with each one watched") {
    struct Case { const char* what; int saved; int watched; int left; };
    // A saved 1 comes out as 2, so a short rest is lengthened; 15 stays. The 14 after three
    // rewards fits a start from 2 with 4 added for each.
    const Case cases[] = {{"a new player", -1, 0, 20}, {"just started", 15, 0, 15}, {"nearly over", 1, 0, 2}, {"three rewards", 0, 3, 14}};
    for (const Case& c : cases) {
        INFO(c.what);
        RoundWorld world;
        if (c.saved < 0) Preferences::Delete("InterstitialCooldown");
        else Preferences::SetInt("InterstitialCooldown", c.saved);
        VarloADS::SetADSRating(18);
        VarloADS::Init();
        world.Frames(10);
        for (int i = 0; i < c.watched; ++i) {
            CHECK(VarloADS::TryShowReward({}, {}));
            Watch(world);
        }
        CHECK(Preferences::GetInt("InterstitialCooldown") == c.left);
    }
}

TEST_CASE("What isn't loaded is asked for again, later each time, and never without a network") {
    RoundWorld world;
    auto& settings = *Resources::Load<LocalAdvertisements::Settings>("services/advertisements");
    const std::vector<std::string>& asked = StandIn::Of<Advertisements>().asked;
    settings.hasNetwork = false;
    VarloADS::SetADSRating(8);
    VarloADS::Init();
    world.Seconds(20);
    CHECK(asked.empty());
    settings.hasNetwork = true;
    settings.conduct["Load"] = Conduct::Fails;
    world.Seconds(6);
    struct Case { double seconds; int loads; };  // 20 s after the first failure, 40 s after the second
    // The first load falls within the 6 s above. After 13 more at most 19 have passed, after 20 at
    // least 20, which brings the second. The third is due 60 s after the first: 53 to 59 s are too
    // few, 60 to 66 enough.
    for (const Case& c : {Case{0, 1}, Case{13, 1}, Case{7, 2}, Case{33, 2}, Case{7, 3}}) {
        world.Seconds(c.seconds);
        VarloADS::LoadReward();  // whoever asks meanwhile begins no second chain
        CHECK(Count(asked, "Load Rewarded") == c.loads);
    }
    CHECK(asked.back() == "Load Rewarded kids-reward MA toys children");
    settings.conduct.clear();
    bool isActive = false;
    VarloADS::onRewardActiveStateChange().AddFunction(&isActive, [&](bool value) { isActive = value; });
    // At most 66 s have passed since the third failure when this ends, so the wait must not have
    // doubled again to 80 s.
    world.Seconds(60);
    CHECK(isActive);
    CHECK(VarloADS::IsLoadRewarded());
    VarloADS::onRewardActiveStateChange().RemoveAllOf(&isActive);
}

TEST_CASE("Who watches four advertisements in half an hour sees no banner in the next") {
    RoundWorld world;
    Resources::Load<ADSParameters>()->isEnableBanner = true;
    StartAdvertisements(world);
    // 600 frames of 0.1 s make a minute, and the 5 more put the end half a second past it: 30
    // minutes are 18005 frames, 1800.5 s.
    const auto pass = [&](int minutes) { for (int i = 0; i < minutes * 600 + 5; ++i) world.Frames(1, 0.1); };
    struct Case { int rewards; bool isVisible; };
    CHECK_FALSE(VarloADS::IsBannerVisible());
    // Each half hour is judged by its own count: 3 rewards keep the banner, 4 hide it, and the
    // next half hour without one brings it back. The first entry is there because no banner shows
    // right after the start.
    for (const Case& c : {Case{0, true}, Case{3, true}, Case{4, false}, Case{0, true}}) {
        for (int i = 0; i < c.rewards; ++i) {
            CHECK(VarloADS::TryShowReward({}, {}));
            Watch(world);
        }
        pass(30);
        CHECK(VarloADS::IsBannerVisible() == c.isVisible);
        CHECK((Advertisements::Current().BannerHeight() > 0) == c.isVisible);
        CHECK(Screen::SafeArea().y == Advertisements::Current().BannerHeight());  // screens end above it
    }
    pass(10);
    CHECK(Preferences::GetInt("RemainBannerTime") == 20);
}

TEST_CASE("Music and sounds make room for an advertisement; what was off stays off") {
    using Audio = game::shell::AudioSystemExtension;
    RoundWorld world;
    Audio::MusicOn();
    Audio::SoundsOff();
    StartAdvertisements(world);
    bool isStillSilent = false;
    // The callback notes the music at the moment it runs, which shows that the music returns after
    // it and not before.
    game::shell::GameADSUtility::TryShowInterstitial([&] { isStillSilent = !Audio::isActiveMusic; });
    CHECK_FALSE(Audio::isActiveMusic);
    Watch(world);
    CHECK(isStillSilent);
    CHECK(Audio::isActiveMusic);
    CHECK_FALSE(Audio::isActiveSounds);
}

TEST_CASE("A price below 0 is none, whether the server says it or what is saved") {
    RemoteWorld world;
    RSController::RSFirebaseDoInit();
    // -2147483000 still fits an int, so it is the sign that rules it out, not the range. The
    // defaults 3 and 5 apply.
    world.Serve("<values lastChancePriceHard=\"-400\" skipEventCooldownPrice=\"-2147483000\"/>");
    world.FetchAndActivate();
    CHECK(RSPrefs::GetInt("lastChancePriceHard") == 3);
    CHECK(RSPrefs::GetInt("skipEventCooldownPrice") == 5);

    // This goes past the remote values straight into what is saved, so the read has to check the
    // sign as well.
    Preferences::SetInt("lastChancePriceHard", -400);
    world.Restart();
    CHECK(RSPrefs::GetInt("lastChancePriceHard") == 3);
}

TEST_CASE("A remote number that no int can hold leaves the default in force") {
    RemoteWorld world;
    CHECK(RSController::RSGetFirebaseInt("firstGameLevelTime") == 70);
    RSController::RSFirebaseDoInit();
    world.Serve("<values firstGameLevelTime=\"3000000000\" shadowsAngle=\"40\"/>");
    world.Frames(2);
    CHECK(RSController::RSGetFirebaseInt("firstGameLevelTime") == 70);
    world.FetchAndActivate();
    CHECK(RSController::RSGetFirebaseInt("shadowsAngle") == 40);
    // 3000000000 is above the largest int, 2147483647. It is left out alone: shadowsAngle from the
    // same answer is taken.
    CHECK(RSController::RSGetFirebaseInt("firstGameLevelTime") == 70);
}

TEST_CASE("A client that doesn't take the defaults leaves them in force where the server says nothing") {
    RemoteWorld world;
    StandIn::Of<RemoteConfiguration>().Once("SetDefaults", Conduct::Fails);
    RSController::RSFirebaseDoInit();
    world.Serve("<values shadowsAngle=\"40\" isReplayButton=\"false\"/>");
    world.FetchAndActivate();
    REQUIRE(RSController::IsFirebaseInitialized());
    CHECK(RSController::RSGetFirebaseInt("firstGameLevelTime") == 70);
    CHECK(RSController::RSGetFirebaseFloat("resetTasksKoef") == 0.9f);
    CHECK(RSController::RSGetFirebaseBool("isDefaultVibro"));
    CHECK(RSController::RSGetFirebaseString("crossRandomExcludeAppIds") == "99");
    CHECK(RSController::RSGetFirebaseInt("shadowsAngle") == 40);
    // A false from the server counts as an answer and isn't taken for a missing value.
    CHECK_FALSE(RSController::RSGetFirebaseBool("isReplayButton"));
}

TEST_CASE("An event reaches both analytics clients, or costs nothing but itself") {
    TestWorld world;
    std::vector<std::string>& asked = StandIn::Of<Analytics>().asked;
    AnalyticsController::Send("TooEarly");  // nobody knows yet whether this device reports anything
    GameCrashlytics::InitAsync();
    world.Frames(2);
    // The early event was dropped, not kept for later: the permissions are the only entry.
    CHECK(asked == std::vector<std::string>{"SetPermissions true true true true, collects true"});
    asked.clear();
    AnalyticsController::Send("GetGift", "Status", "Rewarded");
    CHECK(asked == std::vector<std::string>{"SendMap GetGift Status=Rewarded", "SendList GetGift Status=Rewarded"});
    const AnalyticsController::Parameter twice[] = {{"Status", "A"}, {"Status", "B"}};
    AnalyticsController::Send("GetGift", twice);
    StandIn::Of<Analytics>().Once("SendMap", Conduct::Throws);
    AnalyticsController::Send("GetGift");
    // Two entries were there before, so the event that names Status twice and the one whose
    // SendMap throws have added one between them, without an error in the log.
    CHECK(asked.size() == 3);
    CHECK(world.Logged(LogLevel::Error) + world.Logged(LogLevel::Exception) == 0);
}

TEST_CASE("Errors are reported from any thread, nothing else is") {
    SavedWorld world;
    GameCrashlytics::InitAsync();
    world.Frames(2);
    std::thread([] { Log::Write({LogLevel::Error, "boom", "a\n\nb\n"}); }).join();
    Log::Warning("careful");
    Log::Write({LogLevel::Exception, "bang", "c"});
    const std::string reports = ServiceFiles::Read("crash_reports.txt");
    // The text is compared to its end, so neither the warning nor the exception is in it. The
    // stack's empty line is gone and its lines are in reverse: a, b became [b][a].
    CHECK(reports.substr(reports.find(" Error")) == " Error: boom [b][a]\n");
    CHECK(world.Logged(LogLevel::Error) == 1);  // whoever has listened before still does
}

TEST_CASE("The device keeps a list of all versions that it has seen") {
    SavedWorld world;
    const auto versions = [] {
        std::string text;
        for (const ApplicationVersion& each : StatsService::versions()) text += each.ToString() + " ";
        return text;
    };
    // The version is changed after the restart and before the list is asked for, as it would be
    // when an updated app starts.
    const auto update = [&](const char* version, int code) {
        world.Restart();
        auto& device = *Resources::Load<LocalDevice::Settings>("services/device");
        device.version = version;
        device.versionCode = code;
        return versions();
    };
    game::Register();
    CHECK(update("1.4.2", 57) == "1.4.2.57 ");
    CHECK(Preferences::GetString("ApplicationVersionsList") ==
          "<ApplicationVersionsList>\n  <v1.4.2.57 major=\"1\" minor=\"4\" patch=\"2\" test=\"57\" />\n</ApplicationVersionsList>\n");
    // The list runs from the highest version down, whatever the order of arrival: 58 goes before
    // 57, and 57 again adds nothing.
    CHECK(update("1.4.2", 58) == "1.4.2.58 1.4.2.57 ");
    CHECK(update("1.4.2", 57) == "1.4.2.58 1.4.2.57 ");
    CHECK(update("1.5", 60) == "1.4.2.58 1.4.2.57 0.0.0.0 ");  // no version
    // The outer element is never closed, so the saved list can't be read and a new one starts.
    Preferences::SetString("ApplicationVersionsList", "<ApplicationVersionsList> <v1 major=\"1\" minor=\"0\" patch=\"0\"/>");
    CHECK(update("2.0.0", 70) == "2.0.0.70 ");
}

TEST_CASE("A day of play counts from the last one that counted") {
    SavedWorld world;
    DateTime now = MakeDateTime(std::chrono::year(2026) / 3 / 1);
    struct Case { int hoursLater; int days; };
    // Hours since the last counted day decide: 23 are too few, 23 + 2 = 25 count, then 23 again
    // don't, though the date has changed. 23 + 72 = 95 hours add one day, not three.
    for (const Case& c : {Case{0, 1}, Case{23, 1}, Case{2, 2}, Case{23, 2}, Case{72, 3}}) {
        world.Restart();
        Calendar::SetNow(now += std::chrono::hours(c.hoursLater));
        CHECK(UserStats::daysOfPlay() == c.days);
    }
}

TEST_CASE("A game may ask for a rating by the clock") {
    SavedWorld world;
    game::Register();
    const auto pass = [&](int minutes) { world.Frames(minutes * 600 + 5, 0.1); };
    int windows = 0;
    RateUsService::onShow().AddFunction(&windows, [&] { ++windows; });
    // 29 minutes and half a second are short of the half hour; the next pass brings it to 30
    // minutes and 1 second.
    pass(29);
    CHECK_FALSE(RateUsService::TryOpenWindow());
    pass(1);
    CHECK(RateUsService::TryOpenWindow());
    RateUsService::OnClose();
    CHECK_FALSE(RateUsService::TryOpenWindow());
    CHECK(RateUsService::TryOpenWindowWithoutTimer());
    CHECK(windows == 2);
    pass(1);
    game::saving::SaveService::SaveNow();
    world.Restart();
    game::Register();
    // The minute before the restart, these 1438 and the one below make 1440, a whole day, so the
    // first minute has to outlast the restart to count.
    RateUsService::AddTime(-1438);
    CHECK_FALSE(RateUsService::TryOpenWindow());
    pass(1);
    CHECK(RateUsService::TryOpenWindow());
    CHECK_FALSE(RateUsService::TryRateUs());
    CHECK_FALSE(RateUsService::TryOpenWindowWithoutTimer());
    CHECK(RateUsService::TryRateUs());
    world.Frames(3);
    // Two calls of TryRateUs, the first answering false, lead to a single request and a single
    // launch.
    CHECK(StandIn::Of<Review>().asked == std::vector<std::string>{"Request", "Launch"});
    RateUsService::onShow().RemoveAllOf(&windows);
}
