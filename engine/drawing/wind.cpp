#include "engine/drawing/wind.h"

#include <algorithm>

#include "engine/input/onlooker.h"
#include "engine/time/time.h"

namespace engine {

namespace {

struct State {
    double known = 0;  // game time
    double lost = 0;   // of it, in calms
    double strength = 1;
};
State state;

}

double Wind::Now() { return state.known - state.lost; }
float Wind::Strength() { return static_cast<float>(state.strength); }
void Wind::Reset() { state = {}; }

void Wind::Advance() {
    constexpr double toDrop = 3, toRise = 0.7;  // seconds
    const double passed = std::clamp(Time::Game() - state.known, 0.0, 0.1);
    state.known = Time::Game();
    const double change = Onlooker::isThere ? -passed / toDrop : passed / toRise;
    state.strength = std::clamp(state.strength + change, 0.0, 1.0);
    state.lost += passed * (1 - state.strength);
}

}
