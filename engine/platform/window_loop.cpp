#include "engine/platform/window_loop.h"

#include <chrono>
#include <thread>

#include "engine/application/application.h"

namespace engine {

void RunInWindow(Display& display, const std::function<bool()>& isAskedToQuit) {
    using Clock = std::chrono::steady_clock;
    Clock::time_point last = Clock::now();
    while (!display.WantsToQuit() && !isAskedToQuit()) {
        display.ReadEvents();
        const Clock::time_point now = Clock::now();
        Application::Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        display.Present();
        // Showing the picture waits for the screen, but not where nobody sees it: there the processor may rest.
        std::this_thread::sleep_until(now + (Application::IsPaused() ? std::chrono::milliseconds(50) : std::chrono::milliseconds(5)));
    }
}

}
