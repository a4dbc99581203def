#include "utilities/older/async_utility.h"

#include "engine/input/input.h"
#include "tests/support/world.h"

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
        CHECK(calls == 0);
        world.Frames(1);
        CHECK(calls == 1);
    }
    SUBCASE("beyond a tenth of the screen: 150 pixels of 1080 x 1920") {
        engine::Input::TouchDown(0, {500, 500});
        world.Frames(1);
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
