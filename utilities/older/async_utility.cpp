/*
 * Coroutines that wait frame by frame and then run a callback; the touch wait first needs a touch
 * to begin and then watches how far it goes.
 */
#include "utilities/older/async_utility.h"

#include "engine/input/input.h"
#include "engine/input/screen.h"

namespace utilities::older {

using namespace engine;

namespace {

// Looks at the first touch alone.
bool HasTouch(TouchPhase phase) { return !Input::Touches().empty() && Input::Touches().front().phase == phase; }
bool HasTouchEnded() { return HasTouch(TouchPhase::Ended) || HasTouch(TouchPhase::Cancelled); }

}

Task<> AsyncUtility::CallAfterFrame(std::function<void()> callback, CancellationToken token) {
    co_await Frames(1, token);
    callback();
}

Task<> AsyncUtility::WaitAnyInput(std::function<void()> action, CancellationToken token) {
    while (!HasTouch(TouchPhase::Began)) co_await Frames(1, token);
    const Vec2 start = Input::Pointer();
    // A tenth of the mean of width and height: 150 for 1920 by 1080.
    const float farEnough = 0.1f * 0.5f * static_cast<float>(Screen::Width() + Screen::Height());
    bool isOver = false;
    while (!isOver && glm::distance(start, Input::Pointer()) <= farEnough) {
        // Read before the wait, so one more frame passes between the end of the touch and the
        // action.
        isOver = HasTouchEnded();
        co_await Frames(1, token);
    }
    action();
}

}
