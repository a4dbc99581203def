/*
 * Picks the value for a clock that is chosen at run time, and keeps what is set within its bounds.
 */
#include "engine/time/time.h"

#include <algorithm>

namespace engine {

Time::State Time::state;

float Time::FrameTime(Clock clock) {
    return clock == Clock::Game ? state.frameTime : clock == Clock::Unscaled ? state.unscaledFrameTime : state.realFrameTime;
}

double Time::Now(Clock clock) {
    return clock == Clock::Game ? state.game : clock == Clock::Unscaled ? state.unscaled : state.real;
}

// -1 becomes 0: time may stand, but not run backwards.
void Time::SetScale(float value) { state.scale = std::max(value, 0.0f); }
void Time::SetFrameRate(int value) { state.frameRate = std::max(value, 1); }

}
