#pragma once

#include <cstdint>
#include <vector>

#include "engine/services/service.h"

namespace engine {

// A tick in the hand, where the device can. A new one replaces the last.
class Vibration : public Service<Vibration> {
public:
    struct Pattern {
        std::vector<std::int64_t> timings;  // ms: wait, pulse, pause, pulse, ...
        std::vector<int> strengths;         // 1 to 255, one for each timing; none: all full
        int repeat = -1;                    // where it goes on after the last timing; -1 ends it
    };

    static std::shared_ptr<Vibration> MakeLocal();

    virtual void Pulse(std::int64_t milliseconds) = 0;  // at least 1
    // Numbers that don't fit together vibrate nothing, with one line in the log.
    virtual void Play(Pattern pattern) = 0;
    virtual void Cancel() = 0;
};

}
