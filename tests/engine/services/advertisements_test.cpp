/*
 * Loads, shows and closes advertisements in a world whose frames and seconds pass when the test
 * asks for them. AdvertisedWorld ties the steps together: Load asks and lets two frames pass, Show
 * hooks both callbacks to Tell, and Tap touches a button by its name. Tell collects what was heard
 * in told, which the cases compare with the expected order. A Show needs a finished Load before
 * it, and the advertisement on the screen has to be closed before the next one.
 */
#include "engine/services/advertisements.h"

#include "engine/input/input.h"
#include "engine/interface/on_screen.h"
#include "engine/localisation/localisation.h"
#include "engine/services/local/local_advertisements.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

class AdvertisedWorld : public TestWorld {
public:
    void Load(AdvertisementKind kind) {
        Advertisements::Current().Load(kind, {}, [](const std::string&) {});
        // The answer to a load comes in a later frame, so callers can go on to Show straight after
        // this.
        Frames(2);
    }
    bool Show(AdvertisementKind kind) {
        return Advertisements::Current().Show(kind, [this] { Tell("closed"); }, [this] { Tell("reward"); });
    }
    void Tap(const char* button) {
        for (const ControlOnScreen& each : ControlsOnScreen()) {
            // Controls of this name that can't be reached are passed over, and the first reachable
            // one gets the touch in its middle.
            if (each.object != button || !each.isReachable) continue;
            Input::TouchDown(1, FromUpperLeft({each.place.x + each.place.width / 2, each.place.y + each.place.height / 2}));
            // Finger down and finger up fall into separate frames, so that the press is seen
            // before the release.
            Frames(1);
            Input::TouchUp(1);
            Frames(1);
            return;
        }
        // FAIL ends the test case, so no check after a missing button runs on a tap that didn't
        // happen.
        FAIL("no button to tap");
    }

    std::vector<std::string> told;

private:
    void Tell(const char* what) {
        // These checks run inside the callback. When the game hears of the reward or the end, it
        // must already be running again and the advertisement's object must be gone.
        CHECK_FALSE(Application::IsPaused());
        CHECK(FindObject("Advertisement(Clone)") == nullptr);
        told.push_back(what);
    }
};

}

TEST_CASE("The game stands still under an advertisement, and hears of its end after it") {
    struct Case {
        std::string_view what;
        AdvertisementKind kind;
        double seconds;
        std::vector<std::string> told;
    };
    // The expected lists hold the order too: the reward is told before the closing. Six seconds
    // are enough to earn it, two are not, and an interstitial has no reward however long it is
    // seen.
    const Case cases[] = {{"a reward, seen to its end", AdvertisementKind::Rewarded, 6, {"reward", "closed"}},
                          {"a reward, left early", AdvertisementKind::Rewarded, 2, {"closed"}},
                          {"one between rounds", AdvertisementKind::Interstitial, 6, {"closed"}}};
    for (const Case& c : cases) {
        INFO(c.what);
        AdvertisedWorld world;
        world.Load(c.kind);
        const double before = Time::Real();
        CHECK(world.Show(c.kind));
        CHECK_FALSE(world.Show(c.kind));  // one at a time
        CHECK_FALSE(Advertisements::Current().IsReady(c.kind));
        world.Seconds(c.seconds);
        // An exact comparison of doubles is right here: while the advertisement is open no frame
        // may add anything to the clock.
        CHECK(Time::Real() == before);
        CHECK(world.told.empty());
        world.Tap("Close");
        world.Frames(3);
        CHECK(world.told == c.told);
        CHECK(Time::Real() > before);
    }
}

TEST_CASE("Who leaves the game during an advertisement hasn't watched it meanwhile") {
    AdvertisedWorld world;
    world.Load(AdvertisementKind::Rewarded);
    world.Show(AdvertisementKind::Rewarded);
    Application::Pause();
    // Six seconds would earn the reward if they were watched, as the case above shows. Here they
    // pass while the application is paused.
    world.Seconds(6);
    Application::Resume();
    // The first frame after the return is 600 long. It mustn't count as watching either, or
    // "reward" would come before "closed".
    world.Frames(1, 600);  // a phone runs no frames while the game is away
    world.Tap("Close");
    world.Frames(3);
    CHECK(world.told == std::vector<std::string>{"closed"});
}

TEST_CASE("An advertisement between rounds can't be left before its countdown has ended") {
    AdvertisedWorld world;
    world.Load(AdvertisementKind::Interstitial);
    world.Show(AdvertisementKind::Interstitial);
    // Holds the key for one frame, then gives the closing two more to take effect.
    const auto pressBack = [&] {
        Input::KeyDown(Key::Back);
        world.Frames(1);
        Input::KeyUp(Key::Back);
        world.Frames(2);
    };
    world.Seconds(4.5);
    pressBack();
    // A paused game is the sign that the advertisement is still open. The first press comes after
    // 4.5 s, too early, and the second after about 5.5 s, when the countdown is over.
    CHECK(Application::IsPaused());
    world.Seconds(1);
    pressBack();
    CHECK_FALSE(Application::IsPaused());
}

TEST_CASE("What isn't loaded or is refused doesn't show and tells nothing") {
    AdvertisedWorld world;
    CHECK_FALSE(world.Show(AdvertisementKind::Rewarded));
    world.Load(AdvertisementKind::Rewarded);
    // This advertisement is loaded, so the refusal ordered for the next "Show" is the one reason
    // left for it to fail.
    StandIn::Of<Advertisements>().Once("Show", Conduct::Refuses);
    CHECK_FALSE(world.Show(AdvertisementKind::Rewarded));
    CHECK_FALSE(Application::IsPaused());
    world.Frames(3);
    CHECK(world.told.empty());

    // Changes the loaded settings themselves, so that the load that follows finds no network and
    // leaves nothing ready.
    Resources::Load<LocalAdvertisements::Settings>("services/advertisements")->hasNetwork = false;
    world.Load(AdvertisementKind::Interstitial);
    CHECK_FALSE(Advertisements::Current().IsReady(AdvertisementKind::Interstitial));
}

TEST_CASE("Advertisements fit every screen, beside notches") {
    for (const Vec2 screen : {Vec2(1080, 1920), Vec2(1920, 1080), Vec2(1536, 2048), Vec2(1080, 2400), Vec2(2400, 1080)}) {
        CAPTURE(screen.x);
        CAPTURE(screen.y);
        AdvertisedWorld world;
        // The notch lies at the top of an upright screen and at the side of a wide one.
        const Vec4 notch = screen.y > screen.x ? Vec4(0, 0, 0, 100) : Vec4(100, 0, 0, 0);
        Screen::Resize(static_cast<int>(screen.x), static_cast<int>(screen.y), notch, 420);
        Advertisements::Current().LoadBanner({}, [](const std::string&) {});
        world.Frames(3);
        // 50 * 420 / 160 = 131.25. The height follows from the density of 420 alone, so it is the
        // same for all five screens.
        CHECK(Advertisements::Current().BannerHeight() == doctest::Approx(131.25));  // 50 of 160 in an inch
        for (const TextOnScreen& text : TextsOnScreen()) CHECK_FALSE(text.isCutOff);
        const std::size_t pictures = Resources::Load<LocalAdvertisements::Settings>("services/advertisements")->pictures.size();
        for (std::size_t i = 0; i < pictures; ++i) {
            world.Load(AdvertisementKind::Rewarded);
            world.Show(AdvertisementKind::Rewarded);
            for (const std::string& language : Localisation::Languages()) {
                Localisation::SetLanguage(language);
                // Texts take on the new language and their new size within these frames. Measured
                // at once, they could still be the old ones.
                world.Frames(2);
                for (const TextOnScreen& text : TextsOnScreen()) {
                    INFO(text.text);
                    CHECK_FALSE(text.isCutOff);
                }
            }
            // A rewarded advertisement may be left early, so no countdown has to pass here. It has
            // to go before the next round can show another.
            world.Tap("Close");
            world.Frames(2);
        }
    }
}
