/*
 * Tests tasks: coroutines that run from the call on without an owner, can be awaited by others and
 * may return a value. The scene's helpers wait by time or by frames and then add to a shared
 * string. The tests cover the three clocks, cancellation, errors, waiting for several tasks and
 * waiting for tweens.
 */
#include "engine/flow/routine.h"
#include "engine/flow/task.h"
#include "engine/tweens/transform_tweens.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

struct Scene : TestWorld {
    std::string told;

    Task<> After(double seconds, std::string what, Clock clock = Clock::Game, CancellationToken token = {}) {
        // Delay counts in milliseconds.
        co_await Delay(seconds * 1000, clock, token);
        told += what;
    }
    Task<> AfterFrames(int frames, std::string what) {
        co_await engine::Frames(frames);
        told += what;
    }
    Task<> Countdown(CancellationToken token) {
        for (int left = 5; left > 0; --left) {
            told += std::to_string(left);
            co_await Delay(1000, Clock::Game, token);
        }
        told += "!";
    }
    Task<int> Number(bool isBroken) {
        co_await engine::Frames(1);
        if (isBroken) throw std::runtime_error("broken");
        co_return 7;
    }
};

}

TEST_CASE_FIXTURE(Scene, "Frames are counted from the call") {
    AfterFrames(0, "0");
    AfterFrames(-3, "-");
    // A count of zero or less doesn't wait at all, so both marks are there before any frame has
    // run.
    CHECK(told == "0-");
    AfterFrames(1, "1");
    AfterFrames(2, "2");
    Frames(1);
    CHECK(told == "0-1");
    Frames(1);
    CHECK(told == "0-12");
}

TEST_CASE_FIXTURE(Scene, "At time scale 0 a game wait never ends, and the other clocks run") {
    Time::SetScale(0);
    After(1, "game ");
    After(1, "unscaled ", Clock::Unscaled);
    After(1, "real ", Clock::Real);
    Frames(59);
    CHECK(told.empty());
    // The sixtieth frame completes one second. The real clock follows the test's frames as well,
    // so this doesn't depend on how fast the test runs.
    Frames(1);
    CHECK(told == "unscaled real ");
    Seconds(10);
    CHECK(told == "unscaled real ");
}

TEST_CASE_FIXTURE(Scene, "A cancelled countdown says nothing more") {
    std::optional<CancellationSource> source;
    const auto wait = [&](Task<> countdown) -> Task<> {
        co_await countdown;
        told += "never";
    };
    const Task<> waiting = wait(Countdown(CancellationSource::Recreate(source)));
    Seconds(1.5);
    // "5" is told at once and "4" after one second; the wait that would lead to "3" is half over.
    CHECK(told == "54");
    CancellationSource::Reset(source);
    // The source is already gone, so a second reset changes nothing.
    CancellationSource::Reset(source);
    Frames(1);  // not with its next second
    CHECK(waiting.IsDone());
    Seconds(10);
    CHECK(told == "54");
    // Cancelling the inner wait also cancels the task that awaits it, which skips "never". It
    // doesn't count as an error, so the log stays empty.
    CHECK(waiting.Outcome() == TaskOutcome::Cancelled);
    CHECK(log.empty());
}

TEST_CASE_FIXTURE(Scene, "A condition may start tasks of its own") {
    int asked = 0;
    const auto wait = [&]() -> Task<> {
        co_await Until([&] {
            for (int i = 0; i < 100; ++i) AfterFrames(1, "");  // enough for the list to move
            // False the first time and true the second, so "over" comes before the third frame
            // brings " and on".
            return ++asked == 2;
        });
        told += "over";
    };
    wait();
    AfterFrames(3, " and on");
    Frames(3);
    CHECK(told == "over and on");
}

TEST_CASE_FIXTURE(Scene, "A linked source fires with any of the others") {
    CancellationSource scene;
    CancellationSource window;
    const CancellationSource both{scene.Token(), window.Token()};
    CHECK_FALSE(both.IsCancelled());
    window.Cancel();
    CHECK(both.IsCancelled());
    // The link goes one way: the linked source fires with window, but scene isn't touched.
    CHECK_FALSE(scene.IsCancelled());
    // A token made without a source has nothing that could cancel it.
    CHECK_FALSE(CancellationToken().CanBeCancelled());
}

TEST_CASE_FIXTURE(Scene, "Errors reach who awaits, or else the log") {
    const auto ask = [&](bool isBroken) -> Task<> {
        try {
            const int number = co_await Number(isBroken);
            told += std::to_string(number);
        } catch (const std::runtime_error& error) {
            told += error.what();
        }
    };
    ask(false);
    ask(true);
    Frames(1);
    CHECK(told == "7broken");
    // Both errors and results went to the asking task, which caught the one that was thrown, so
    // nothing is left for the log.
    CHECK(log.empty());
    // Nobody awaits this task, so its error has to show up in the log.
    Number(true);
    Frames(1);
    CHECK(Logged(LogLevel::Exception) == 1);
}

TEST_CASE_FIXTURE(Scene, "Several tasks are awaited together") {
    const auto all = [&]() -> Task<> {
        // Both waits run at the same time, so this takes two seconds, not three, and the shorter
        // one tells first.
        co_await WhenAll(After(2, "2"), After(1, "1"));
        told += "!";
        // An empty list is done at once: "?" follows "!" in the same frame.
        co_await WhenAll(std::vector<Task<>>());
        told += "?";
    };
    all();
    Seconds(1.5);
    CHECK(told == "1");
    Seconds(0.5);
    CHECK(told == "12!?");
}

TEST_CASE_FIXTURE(Scene, "A wait for a tween ends with it, also when it is killed") {
    Object& object = Object::Create("card");
    const auto wait = [&]() -> Task<> {
        co_await MoveTo(object.transform, {1, 0, 0}, 1);
        told += "arrived ";
        co_await MoveTo(object.transform, {2, 0, 0}, 1);
        told += "stopped";
    };
    wait();
    Seconds(1.5);
    CHECK(told == "arrived ");
    // The second tween is half way. Killing it lets the waiting task go on to its next line rather
    // than cancelling it.
    Tweens::Kill(object.transform);
    Frames(1);
    CHECK(told == "arrived stopped");
}
