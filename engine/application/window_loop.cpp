#include "engine/application/window_loop.h"

#include <chrono>
#include <thread>
#include <utility>

#include "engine/application/application.h"
#include "engine/input/input.h"
#include "engine/input/onlooker.h"
#include "engine/interface/interface.h"
#include "engine/interface/may_rest.h"
#include "engine/time/time.h"

namespace engine {

namespace {

// Of a phone that nobody touches: first what moves for the eye alone calms down, then fewer pictures are shown. The game goes
// on as ever, and a touch brings all back.
class Rest {
public:
    bool SkipsPicture() {
        constexpr int lookedAt = 5 * 60, untouched = 30 * 60, forgotten = 90 * 60;  // frames
        const bool isTouched = !Input::Touches().empty() || std::exchange(pointer, Input::Pointer()) != Input::Pointer();
        const bool mayRest = (MayRest::IsShown() || Time::Scale() == 0) && !Interface::MovesSwiftly();
        frames = isTouched || !mayRest ? 0 : frames + 1;
        Onlooker::isThere = frames > lookedAt;
        return Onlooker::isThere && frames % (frames > forgotten ? 30 : frames > untouched ? 6 : 2) != 0;
    }

private:
    int frames = 0;
    Vec2 pointer{0};
};

}

void RunInWindow(Display& display, const std::function<bool()>& isAskedToQuit) {
    using Clock = std::chrono::steady_clock;
    bool isHidden = false;
    display.onHidden = [&](bool value) {
        isHidden = value;
        if (isHidden) Application::Pause();
        else Application::Resume();
    };
    Rest rest;
    Clock::time_point last = Clock::now();
    while (!display.WantsToQuit() && !Application::IsEnding() && !isAskedToQuit()) {
        display.ReadEvents();
        display.isWatched = !isHidden && !rest.SkipsPicture();
        const Clock::time_point now = Clock::now();
        Application::Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        if (display.isWatched && !display.isKept) display.Present();
        // Showing the picture waits for the screen, but not where nobody sees it: there the processor may rest.
        // On faster screens it rests until the frame that the game wants is nearly due.
        const std::chrono::duration<double> shortest(isHidden ? 0.05 : 0.9 / Time::FrameRate());
        std::this_thread::sleep_until(now + std::chrono::duration_cast<Clock::duration>(shortest));
    }
    display.onHidden = nullptr;
}

}
