#include "engine/application/window_loop.h"

#include <chrono>
#include <thread>
#include <utility>

#include "engine/application/application.h"
#include "engine/application/rest.h"
#include "engine/time/time.h"

namespace engine {

void RunInWindow(Display& display, const std::function<bool()>& isAskedToQuit) {
    using Clock = std::chrono::steady_clock;
    bool isHidden = false;
    Rest rest;
    display.onHidden = [&](bool value) {
        isHidden = value;
        if (isHidden) Application::Pause();
        else Application::Resume();
        rest = {};  // who comes back looks at it
    };
    Clock::time_point last = Clock::now();
    while (!display.WantsToQuit() && !Application::IsEnding() && !isAskedToQuit()) {
        display.ReadEvents();
        const Clock::time_point now = Clock::now();
        const double seconds = std::chrono::duration<double>(now - std::exchange(last, now)).count();
        const bool isResting = rest.SkipsPicture(seconds);
        display.isWatched = !isHidden && (!isResting || display.isLost);
        Application::Frame(seconds);
        if (display.isWatched && !display.isKept) display.Present();
        // Showing the picture waits for the screen, but not where nobody sees it: there the processor may rest.
        // On faster screens it rests until the next frame is nearly due.
        const std::chrono::duration<double> shortest(isHidden ? hiddenFrameTime : 0.9 / display.KeepPace(Time::FrameRate()));
        std::this_thread::sleep_until(now + std::chrono::duration_cast<Clock::duration>(shortest));
    }
    display.onHidden = nullptr;
}

}
