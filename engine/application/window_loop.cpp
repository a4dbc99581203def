#include "engine/application/window_loop.h"

#include <chrono>
#include <thread>

#include "engine/application/application.h"

namespace engine {

void RunInWindow(Display& display, const std::function<bool()>& isAskedToQuit) {
    using Clock = std::chrono::steady_clock;
    bool isHidden = false;
    display.onHidden = [&](bool value) {
        isHidden = value;
        if (isHidden) Application::Pause();
        else Application::Resume();
    };
    Clock::time_point last = Clock::now();
    while (!display.WantsToQuit() && !isAskedToQuit()) {
        display.ReadEvents();
        const Clock::time_point now = Clock::now();
        Application::Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        display.Present();
        // Showing the picture waits for the screen, but not where nobody sees it: there the processor may rest.
        std::this_thread::sleep_until(now + std::chrono::milliseconds(isHidden ? 50 : 5));
    }
    display.onHidden = nullptr;
}

}
