#include "engine/application/window_loop.h"

#include <chrono>
#include <thread>

#include "engine/application/application.h"
#include "engine/time/time.h"

namespace engine {

void RunInWindow(Display& display, const std::function<bool()>& isAskedToQuit) {
    using Clock = std::chrono::steady_clock;
    bool isHidden = false;
    display.onHidden = [&](bool value) {
        isHidden = value;
        display.isWatched = !isHidden;
        if (isHidden) Application::Pause();
        else Application::Resume();
    };
    Clock::time_point last = Clock::now();
    while (!display.WantsToQuit() && !Application::IsEnding() && !isAskedToQuit()) {
        display.ReadEvents();
        const Clock::time_point now = Clock::now();
        Application::Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        display.Present();
        // Showing the picture waits for the screen, but not where nobody sees it: there the processor may rest.
        // On faster screens it rests until the frame that the game wants is nearly due.
        const std::chrono::duration<double> rest(isHidden ? 0.05 : 0.9 / Time::FrameRate());
        std::this_thread::sleep_until(now + std::chrono::duration_cast<Clock::duration>(rest));
    }
    display.onHidden = nullptr;
}

}
