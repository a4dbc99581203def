/*
 * Checks waiting, for touches, routines, frames and a pause, by advancing a test world in exact
 * steps and looking at what has finished after each. Nothing moves between these steps, so the
 * counts of frames and seconds are part of what is tested. The touch case runs again from its top
 * for each subcase, with a new world, token and counter.
 */
#include "utilities/older/async_utility.h"

#include "engine/input/input.h"
#include "tests/support/world.h"
#include "utilities/older/frame_routines.h"

using namespace utilities::older;

TEST_CASE("Any input is a touch that moves far or ends") {
    TestWorld world;
    int calls = 0;
    engine::CancellationSource source;
    AsyncUtility::WaitAnyInput([&] { ++calls; }, source.Token());
    world.Frames(2);

    SUBCASE("after its end, in the next frame") {
        engine::Input::TouchDown(0, {500, 500});
        world.Frames(2);
        engine::Input::TouchUp(0);
        world.Frames(1);
        // One frame after the finger is lifted the callback is still due; it comes in the second.
        CHECK(calls == 0);
        world.Frames(1);
        CHECK(calls == 1);
    }
    SUBCASE("also when the phone ends it") {
        engine::Input::TouchDown(0, {500, 500});
        world.Frames(2);
        engine::Input::CancelTouches();
        world.Frames(2);
        CHECK(calls == 1);
    }
    SUBCASE("beyond a tenth of the screen: 150 pixels of 1080 x 1920") {
        engine::Input::TouchDown(0, {500, 500});
        world.Frames(1);
        // 150 is a tenth of 1500, the mean of 1080 and 1920. Exactly that distance isn't enough
        // yet; the 151 pixels below are.
        engine::Input::TouchMove(0, {650, 500});
        world.Frames(1);
        CHECK(calls == 0);
        engine::Input::TouchMove(0, {651, 500});
        world.Frames(1);
        CHECK(calls == 1);
    }
    SUBCASE("unless nobody waits any more") {
        source.Cancel();
        engine::Input::TouchDown(0, {500, 500});
        world.Frames(1);
        engine::Input::TouchUp(0);
        world.Frames(3);
        CHECK(calls == 0);
    }
}

TEST_CASE("Of a list of routines one after another is waited for, also one that joins it") {
    TestWorld world;
    struct Runner : engine::Component {};
    Runner& runner = engine::Object::Create("runner").Add<Runner>();
    std::vector<engine::RoutineHandle> routines;
    std::string done;
    const auto start = [&](float seconds, char name) {
        // The name is captured by value because the action runs long after start has returned;
        // done outlives it and can be a reference.
        routines.push_back(runner.StartRoutine(FrameRoutines::ActionAfterDelay(seconds, [&done, name] { done += name; })));
    };
    start(0.3f, 'a');
    start(0.1f, 'b');
    bool isOver = false;
    // Takes pointers as parameters and captures nothing: parameters are copied into the coroutine,
    // captures would stay in the lambda object. The pointer to the list also lets the wait see
    // handles that are added later.
    const auto wait = [](const std::vector<engine::RoutineHandle>* all, bool* flag) -> engine::Routine {
        co_await FrameRoutines::WaitAll(all);
        *flag = true;
    };
    runner.StartRoutine(wait(&routines, &isOver));
    world.Seconds(0.2);
    // Joins at 0.2 seconds and ends at 0.5. So at 0.4 b and a are done but the wait isn't, and at
    // 0.6 it is.
    start(0.3f, 'c');
    world.Seconds(0.2);
    CHECK(done == "ba");
    CHECK_FALSE(isOver);
    world.Seconds(0.2);
    CHECK(done == "bac");
    CHECK(isOver);
}

TEST_CASE("Frames are waited for, none below one; a pause takes one at a time") {
    TestWorld world;
    const auto wait = [](int frames) -> engine::Task<> { co_await AsyncUtility::WaitFrames(frames); };
    // A negative count doesn't suspend at all.
    CHECK(wait(-3).IsDone());
    const engine::Task<> two = wait(2);
    world.Frames(1);
    CHECK_FALSE(two.IsDone());
    world.Frames(1);
    CHECK(two.IsDone());

    const auto pass = [](const AsyncPause* pause) -> engine::Task<> { co_await pause->Waiting(); };
    AsyncPause pause;
    CHECK(pass(&pause).IsDone());
    pause.Pause();
    // The wait ends after one frame though the pause still holds, so code that must stay paused
    // has to ask again in each frame.
    const engine::Task<> paused = pass(&pause);
    CHECK_FALSE(paused.IsDone());
    world.Frames(1);
    CHECK(paused.IsDone());
}
