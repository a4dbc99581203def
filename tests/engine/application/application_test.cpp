/*
 * Checks what the application does with time: pauses with more than one reason, physics steps at
 * several speeds, and the pictures left out while nobody touches the phone. In the first test a
 * component appends a word to one shared string at each callback, so a single comparison covers
 * both which callbacks came and their order. Each case starts from a TestWorld of its own.
 */
#include "engine/application/rest.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

std::string told;

struct Witness : Component {
    void OnFrame() override { told += "frame "; }
    void OnPaused(bool isPaused) override { told += isPaused ? "paused " : "resumed "; }
    void OnQuit() override { told += "quit "; }
    void Save() { told += "save "; }
};

}

TEST_CASE("All clocks stand while anything pauses the game") {
    TestWorld world;
    told.clear();
    Witness& witness = Object::Create("witness").Add<Witness>();
    Application::onSave.Add(&witness, &Witness::Save);
    world.Seconds(1);
    told.clear();

    Application::Pause(PauseReason::Covered);
    // The second reason saves once more but isn't announced again, as the game is paused already.
    Application::Pause();
    CHECK(told == "paused save save ");
    // Lifts only the pause that was made without naming a reason; Covered still holds, so no
    // "resumed" is written.
    Application::Resume();
    double covered = 0;
    Application::onPausedFrame.AddFunction(&witness, [&](double seconds) { covered += seconds; });
    world.Frames(2, 30);
    CHECK(covered == 60);
    Application::Resume(PauseReason::Covered);
    // These 600 seconds belong to the pause: the clocks must still stand at the 1 second from
    // before it.
    world.Frames(1, 600);  // the first frame comes with the time of the pause
    CHECK(told == "paused save save resumed frame ");
    for (const Clock clock : {Clock::Game, Clock::Unscaled, Clock::Real}) CHECK(Time::Now(clock) == doctest::Approx(1));

    told.clear();
    Application::Quit();
    CHECK(told == "quit save ");
}

TEST_CASE("Physics steps follow game time, and a long frame counts as a tenth of a second") {
    struct Counter : Component {
        int steps = 0;
        void OnPhysicsStep() override {
            CHECK(Time::FrameTime() == Time::physicsStep);
            ++steps;
        }
    };
    struct Case { std::string_view what; float scale; int frames; double seconds; int steps; };
    // A step is 0.02 s. Fast: 10 frames of 0.02 s at scale 9 make 1.8 s, or 90 steps. Each such
    // frame is 0.18 s of game time, so the limit of 0.1 s applies before the scale. The long
    // frame's 3 s count as 0.1 s, or 5 steps.
    for (const Case& c : {Case{"ordinary", 1, 60, 1.0 / 60, 50}, {"fast", 9, 10, 0.02, 90}, {"still", 0, 60, 0.02, 0}, {"a long frame", 1, 1, 3, 5}}) {
        INFO(c.what);
        TestWorld world;
        Counter& counter = Object::Create("counter").Add<Counter>();
        Time::SetScale(c.scale);
        world.Frames(c.frames, c.seconds);
        CHECK(counter.steps == c.steps);
    }
}

TEST_CASE("Of a phone that is laid aside fewer pictures are shown, until somebody is there again") {
    struct Case {
        std::string_view what;
        void (*happens)();
        int shown;
    };
    const Case cases[] = {{"nothing happens", [] {}, 2},
                          {"a tap", [] { Input::TouchDown(0, Vec2(0)); }, 60},
                          {"the back key", [] { Input::KeyDown(Key::Back); }, 60}};
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        Time::SetScale(0);
        Rest rest;
        const auto picturesOf = [&](int seconds) {
            int shown = 0;
            for (int i = 0; i < 60 * seconds; ++i) {
                shown += !rest.SkipsPicture(1.0 / 60);
                world.Frames(1);
            }
            return shown;
        };
        // A hundred seconds without input; only the second after them is counted.
        picturesOf(100);
        c.happens();
        CHECK(picturesOf(1) == c.shown);
    }
    TestWorld world;
    Time::SetScale(0);
    Rest rest;
    // One long gap isn't taken for idle time: the next pictures are shown.
    rest.SkipsPicture(600);  // the game was away for so long
    CHECK_FALSE(rest.SkipsPicture(1.0 / 60));
    CHECK_FALSE(rest.SkipsPicture(1.0 / 60));
}
