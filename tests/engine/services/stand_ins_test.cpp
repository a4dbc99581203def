/*
 * Puts the local services through good answers, refusals, failures, exceptions and delays, and
 * looks at what they ask, log and save. StandIn::Of gives the service's test side: asked lists the
 * requests it got, and Once sets the conduct of the next one. Answers arrive in later frames, so a
 * case asks, lets frames or seconds pass, and then checks. Files are written in the background,
 * which is why FinishAll comes before a look at their content. Cases about saved state restart the
 * world in between.
 */
#include <thread>

#include "engine/interface/button.h"
#include "engine/services/advertisements.h"
#include "engine/services/analytics.h"
#include "engine/services/crash_reports.h"
#include "engine/services/games_platform.h"
#include "engine/services/local/local_consent.h"
#include "engine/services/local/local_links.h"
#include "engine/services/notifications.h"
#include "engine/services/remote_configuration.h"
#include "engine/services/review.h"
#include "engine/services/vibration.h"
#include "tests/support/data_folder.h"
#include "tests/support/saved_world.h"

using namespace engine;

namespace {

std::string Content(const char* file) {
    // A missing file reads as empty text, so the checks on the content fail instead of the
    // reading.
    const Bytes bytes = Storage::Read(std::string("Services/") + file).value_or(Bytes());
    return {bytes.begin(), bytes.end()};
}
// Counts line ends, so a last line without one isn't counted.
std::ptrdiff_t Lines(const std::string& text) { return std::count(text.begin(), text.end(), '\n'); }

}

TEST_CASE("Services answer later, on good days and bad ones") {
    struct Case {
        std::string request;
        const char* settings;
        StandIn& (*service)();
        // A plain function pointer, which a lambda converts to as long as it captures nothing.
        // That is why each one looks up its service with Current() when it is called.
        void (*ask)(ServiceAnswer);
    };
    // Sign-in answers with a status. It is turned into the error text of the other services, where
    // an empty one means success, so that the same loop can judge it.
    const auto signIn = [](ServiceAnswer answer) {
        GamesPlatform::Current().Authenticate(GamesPlatform::SignIn::Silent, [answer](SignInStatus status) {
            answer(status == SignInStatus::Success ? "" : "not signed in");
        });
    };
    const Case cases[] = {
        {"Update", "consent", StandIn::Of<Consent>, [](ServiceAnswer answer) { Consent::Current().Update(true, answer); }},
        {"Start", "advertisements", StandIn::Of<Advertisements>,
         [](ServiceAnswer answer) { Advertisements::Current().Start(answer); }},
        {"Load", "advertisements", StandIn::Of<Advertisements>,
         [](ServiceAnswer answer) { Advertisements::Current().Load(AdvertisementKind::Rewarded, {}, answer); }},
        {"LoadBanner", "advertisements", StandIn::Of<Advertisements>,
         [](ServiceAnswer answer) { Advertisements::Current().LoadBanner({}, answer); }},
        {"SetDefaults", "remote_configuration", StandIn::Of<RemoteConfiguration>,
         [](ServiceAnswer answer) { RemoteConfiguration::Current().SetDefaults({}, answer); }},
        {"Fetch", "remote_configuration", StandIn::Of<RemoteConfiguration>,
         [](ServiceAnswer answer) { RemoteConfiguration::Current().Fetch(answer); }},
        {"Activate", "remote_configuration", StandIn::Of<RemoteConfiguration>,
         [](ServiceAnswer answer) { RemoteConfiguration::Current().Activate(answer); }},
        {"Check", "crash_reports", StandIn::Of<CrashReports>,
         [](ServiceAnswer answer) { CrashReports::Current().Check(answer); }},
        {"Request", "review", StandIn::Of<Review>, [](ServiceAnswer answer) { Review::Current().Request(answer); }},
        {"SignIn", "games_platform", StandIn::Of<GamesPlatform>, signIn},
    };
    for (const Case& c : cases) {
        INFO(c.request);
        TestWorld world;
        std::vector<std::string> answers;
        const auto ask = [&] { c.ask([&](const std::string& error) { answers.push_back(error); }); };

        ask();
        // Even a good answer mustn't come from within the call. Callers may count on finishing
        // their own work first.
        CHECK(answers.empty());
        world.Frames(2);
        CHECK(answers == std::vector<std::string>{""});
        CHECK(c.service().asked.back().starts_with(c.request));

        for (const Conduct bad : {Conduct::Refuses, Conduct::Fails}) {
            // The conduct holds for one request, so each bad one is ordered anew just before
            // asking.
            c.service().Once(c.request, bad);
            answers.clear();
            ask();
            world.Frames(2);
            // Exactly one answer, neither none nor two. REQUIRE ends the case otherwise, as the
            // next line reads the first one.
            REQUIRE(answers.size() == 1);
            CHECK_FALSE(answers[0].empty());
        }
        c.service().Once(c.request, Conduct::Throws);
        // The exception comes out of the call itself and not in a later frame.
        CHECK_THROWS(ask());

        // As the service's file may say. While the game is paused, nothing answers.
        dynamic_cast<StandInSettings*>(Resources::LoadAsset("resources", std::string("services/") + c.settings))->delay = 1;
        answers.clear();
        ask();
        world.Seconds(0.5);
        Application::Pause();
        world.Seconds(2);
        Application::Resume();
        world.Seconds(0.4);
        // 0.5 s and 0.4 s make 0.9 s of the delay of 1 s. The 2 s of the pause don't count, and
        // the next 0.2 s carry it past the end.
        CHECK(answers.empty());
        world.Seconds(0.2);
        CHECK(answers == std::vector<std::string>{""});
    }
}

TEST_CASE("A player is asked for consent once, where it is required") {
    SavedWorld world;
    // Runs one start of the game up to the consent and returns whether the form appeared. It is
    // marked as required each time, so if it stays away after the restart, the saved answer is the
    // reason.
    const auto show = [&] {
        int answers = 0;
        Resources::Load<LocalConsent::Settings>("services/consent")->isFormRequired = true;
        Consent::Current().Update(false, [](const std::string&) {});
        Consent::Current().ShowFormIfRequired([&](const std::string&) { ++answers; });
        world.Frames(3);
        if (const Object* form = FindObject("Consent Form(Clone)")) {
            // While the form is open the caller is still waiting and no advertisement may be
            // requested.
            CHECK(answers == 0);
            CHECK_FALSE(Consent::Current().MayRequestAdvertisements());
            form->Find("Decline")->Get<Button>()->Fire();
            world.Frames(2);
            CHECK(FindObject("Consent Form(Clone)") == nullptr);
            CHECK(answers == 1);
            return true;
        }
        // Without a form the caller still gets its one answer, or it would wait forever.
        CHECK(answers == 1);
        return false;
    };
    CHECK(show());
    // The player declined, yet requests are allowed: what counts here is that the question has
    // been answered.
    CHECK(Consent::Current().MayRequestAdvertisements());
    world.Restart();
    CHECK_FALSE(show());
    CHECK(Consent::Current().MayRequestAdvertisements());
}

TEST_CASE("Each analytics client writes one line for an event, and forgets the oldest") {
    SavedWorld world;
    // The line break in the first value has to become a space, or one event would take up two
    // lines. The count is beyond 32 bits.
    const Analytics::Parameter parameters[] = {{"Use", "two\nlines"}, {"Count", std::int64_t{3'000'000'000}}, {"Part", 0.5}};
    Analytics::Current().SendList("First", parameters);
    // The map's parameters are given as b, a and written as a, b, while the list above keeps its
    // order.
    Analytics::Current().SendMap("First", {{"b", std::int64_t{1}}, {"a", std::int64_t{2}}});
    FileStore::FinishAll();
    CHECK(Content("analytics_list.txt").ends_with("First Use=two lines Count=3000000000 Part=0.5\n"));
    CHECK(Content("analytics_map.txt").ends_with("First a=2 b=1\n"));

    world.Restart();
    // 3000 names of 100 characters make 300,000 bytes, more than the 262,144 that the file may
    // hold. The oldest lines have to go.
    for (int i = 0; i < 3000; ++i) Analytics::Current().SendList(std::string(100, 'x'), {});
    FileStore::FinishAll();
    const std::string text = Content("analytics_list.txt");
    CHECK(text.size() <= 256 * 1024);
    // Trimming has to leave a good part of the history and not start over with a nearly empty
    // file.
    CHECK(Lines(text) > 1000);
    CHECK(text.find("First") == std::string::npos);
}

TEST_CASE("Any thread reports errors, also about the reports' own file") {
    SavedWorld world;
    const auto reports = CrashReports::Shared();
    SUBCASE("from four threads") {
        std::vector<std::thread> threads;
        for (int i = 0; i < 4; ++i) {
            // Each thread has its own copy of the shared pointer and of i, which the loop goes on
            // changing.
            threads.emplace_back([reports, i] {
                for (int k = 0; k < 50; ++k) reports->Report(fmt::format("thread {} fault {}", i, k));
            });
        }
        for (std::thread& each : threads) each.join();
        FileStore::FinishAll();
        // Four threads with 50 reports each make 200 lines. A lost report or two run together
        // would change the count.
        CHECK(Lines(Content("crash_reports.txt")) == 200);
    }
    SUBCASE("a file that can't be written is one fault, not one after the other") {
        // A folder stands where the file should be, and as it isn't empty it can't simply be
        // replaced.
        std::filesystem::create_directories(world.folder.path / "Services/crash_reports.txt/in the way");
        std::atomic<int> errors = 0;
        // Closes the circle that could run on without end: a failed write logs an error, the error
        // is reported, and the report has to be written. The limit of 100 lets the test end even
        // then.
        const LogListener forwarder([&](const LogEntry& entry) {
            if (entry.level == LogLevel::Error && ++errors < 100) reports->Report(entry.text);
        });
        reports->Report("fault");
        // Several rounds, as a report made during one write would be tried in the next.
        for (int i = 0; i < 20; ++i) FileStore::FinishAll();
        CHECK(errors > 0);
        CHECK(errors < 4);
    }
}

TEST_CASE("Links lead to the web, to mails and to the store, and nowhere else") {
    TestWorld world;
    struct Case { std::string address; bool isOpened; };
    // The scheme counts in capitals as well. Text without a known scheme is refused, and so is an
    // empty address.
    const Case cases[] = {{"https://gulpix.example/a?b=c&d", true}, {"HTTP://gulpix.example", true},
                          {"mailto:a@gulpix.example?subject=Hi%20there", true}, {"file:///etc/passwd", false},
                          {"gulpix.example; rm x", false}, {"-", false}, {"", false}};
    for (const Case& c : cases) {
        INFO(c.address);
        StandIn::Of<Links>().asked.clear();
        Links::Current().Open(c.address);
        world.Frames(2);
        CHECK(StandIn::Of<Links>().asked.size() == (c.isOpened ? 1 : 0));
    }
    // One warning for each of the four addresses that aren't opened.
    CHECK(world.Logged(LogLevel::Warning) == 4);
}

TEST_CASE("A notification shows when its time comes while the game is paused") {
    SavedWorld world;
    const DateTime noon = MakeDateTime(std::chrono::year(2024) / 5 / 3, std::chrono::hours(12));
    Calendar::SetNow(noon);
    const auto schedule = [&](const char* text, int minutes) {
        Notifications::Current().Schedule({"main", "GULPIX", text, "small", "gift", noon + std::chrono::minutes(minutes)});
    };
    const auto shown = [&] {
        const auto isShown = [](const LogEntry& each) { return each.text.starts_with("Notification: GULPIX"); };
        return std::count_if(world.log.begin(), world.log.end(), isShown);
    };
    schedule("A gift is ready", 30);
    schedule("Full of energy", 90);
    world.Restart();
    Calendar::SetNow(noon + std::chrono::minutes(31));
    Notifications::Current();
    world.Frames(2);
    // It was due a minute ago, but the player is in the game and needs no notification.
    CHECK(shown() == 0);
    Application::Pause();
    world.Frames(2);
    // The pause lets out the one that is due. The other has its time at 90 minutes and goes on
    // waiting.
    CHECK(shown() == 1);
    FileStore::FinishAll();
    // What has been shown leaves the file, or the next start would show it again.
    CHECK(Content("notifications.xml").find("A gift") == std::string::npos);
    CHECK(Content("notifications.xml").find("Full of energy") != std::string::npos);
    Notifications::Current().CancelAll();
    Calendar::SetNow(noon + std::chrono::hours(3));
    world.Frames(2);
    // Three hours are well past the 90 minutes, so without the cancelling a second one would have
    // shown by now.
    CHECK(shown() == 1);
}

TEST_CASE("A file tells a service to be slow and to fail") {
    // Stands before the world, so that its settings are in place when the world begins and stay
    // until it has ended.
    const DataFolder data("tests/engine/services/data");
    TestWorld world;
    // An empty text means success, so the start value has to be something else to tell "no answer
    // yet" from it.
    std::string error = "none yet";
    Review::Current().Request([&](const std::string& told) { error = told; });
    world.Seconds(0.9);
    // No answer after 0.9 s, but one after 1.1 s: the delay from the file lies in between.
    CHECK(error == "none yet");
    world.Seconds(0.2);
    CHECK(error.empty());
    Review::Current().Launch([&](const std::string& told) { error = told; });
    world.Seconds(1.1);
    CHECK(error == "failed");
}

TEST_CASE("A review needs a request each time") {
    TestWorld world;
    std::vector<bool> works;
    const auto launch = [&] { Review::Current().Launch([&](const std::string& error) { works.push_back(error.empty()); }); };
    Review::Current().Request([](const std::string&) {});
    world.Frames(2);
    launch();
    // The first launch uses up the request, so this one has nothing left and fails.
    launch();
    world.Frames(2);
    CHECK(works == std::vector{true, false});
}

TEST_CASE("Vibrations last at least a moment, and their numbers have to fit together") {
    TestWorld world;
    std::vector<std::string>& asked = StandIn::Of<Vibration>().asked;
    Vibration::Current().Pulse(-5);
    Vibration::Current().Play({{100, 0, 50, -20}, {}, 0});
    // Times below 1 are raised to 1: -5 for the pulse, 0 and -20 in the pattern. This is put right
    // without a warning.
    CHECK(asked == std::vector<std::string>{"Pulse 1", "Play 100 1 50 1; 0"});
    CHECK(world.Logged(LogLevel::Warning) == 0);
    Vibration::Current().Play({{0, 64}, {255}, -1});
    Vibration::Current().Play({{0, 64}, {}, 2});
    // One pattern has two times but a single strength, the other's last number, 2, lies past its
    // two entries. Both are refused with a warning and don't get as far as asked.
    CHECK(world.Logged(LogLevel::Warning) == 2);
    CHECK(asked.size() == 2);
}
