/*
 * A clock that falls behind game time in calms: Advance books the missed share as lost, and Now
 * subtracts it.
 */
#include "engine/drawing/wind.h"

#include <algorithm>

#include "engine/input/onlooker.h"
#include "engine/time/time.h"

namespace engine {

namespace {

struct State {
    double known = 0;  // game time
    double lost = 0;   // of it, in calms
};
State state;

}

double Wind::Now() { return state.known - state.lost; }
float Wind::Strength() { return Onlooker::Pace(); }
void Wind::Reset() { state = {}; }

void Wind::Advance() {
    const double passed = std::max(Time::Game() - state.known, 0.0);
    state.known = Time::Game();
    // Two seconds at strength 0.25 lose 1.5, so Now moves on by 0.5.
    state.lost += passed * (1 - Strength());
}

}
