#pragma once

#include <chrono>
#include <cstdint>
#include <utility>

#include "engine/time/time.h"

namespace engine {

// For work that is done a little in each frame, while the game goes on.
class Slices {
public:
    // All in one frame: who measures by a clock of his own gets the same game each time, however busy the machine is.
    inline static bool areWhole = false;

    // Whether enough has been done in this one.
    bool IsFrameFull() {
        constexpr std::chrono::microseconds longest(400);
        const auto now = std::chrono::steady_clock::now();
        if (std::exchange(frame, Time::FrameCount()) != Time::FrameCount()) begun = now;
        return !areWhole && now - begun > longest;
    }

private:
    std::int64_t frame = Time::FrameCount();
    std::chrono::steady_clock::time_point begun = std::chrono::steady_clock::now();
};

}
