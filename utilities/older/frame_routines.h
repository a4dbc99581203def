#pragma once

#include <functional>
#include <vector>

#include "engine/flow/routine.h"

namespace utilities::older {

// Small routines to start on a component.
class FrameRoutines {
public:
    static engine::Routine ActionAfterDelay(float seconds, std::function<void()> action);
    static engine::Routine ActionAfterDelayRealtime(float seconds, std::function<void()> action);
    // After the frame has been drawn.
    static engine::Routine ActionAfterFrame(std::function<void()> action);
    // One after another, also those that join the list meanwhile. The list has to live that long.
    static engine::Routine WaitAll(const std::vector<engine::RoutineHandle>* routines);
};

}
