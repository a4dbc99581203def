#pragma once

#include <functional>

#include "engine/flow/task.h"

namespace utilities::older {

// Waits for tasks. The delays are in milliseconds, each on its own clock.
class AsyncUtility {
public:
    static engine::CancellationToken token() { return {}; }  // never fires

    static engine::Delay Delay(int milliseconds, engine::CancellationToken token = {}) {
        return {double(milliseconds), engine::Clock::Game, std::move(token)};
    }
    static engine::Delay DelayUnscaled(int milliseconds, engine::CancellationToken token = {}) {
        return {double(milliseconds), engine::Clock::Unscaled, std::move(token)};
    }
    static engine::Delay DelayRealtime(int milliseconds, engine::CancellationToken token = {}) {
        return {double(milliseconds), engine::Clock::Real, std::move(token)};
    }
    static engine::Frames WaitFrames(int frames) { return engine::Frames(frames); }

    static engine::Task<> CallAfterFrame(std::function<void()> callback, engine::CancellationToken token = {});

    // After a touch has moved by more than a tenth of the screen, or one frame after it has ended.
    static engine::Task<> WaitAnyInput(std::function<void()> action, engine::CancellationToken token = {});
};

// A loop that stands still while paused awaits Waiting() once in each pass.
class AsyncPause {
public:
    void Pause() { isPause = true; }
    void UnPause() { isPause = false; }
    engine::Frames Waiting() const { return engine::Frames(isPause ? 1 : 0); }

private:
    bool isPause = false;
};

}
