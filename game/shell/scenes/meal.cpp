#include "game/shell/scenes/meal.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/application/shared_state.h"
#include "engine/flow/wait.h"
#include "engine/time/time.h"

namespace game::shell {

namespace {

constexpr double bite = 0.56;       // seconds; the mouth is shut in its middle
constexpr double first = 0.03;      // when the game begins: its mouth is open, and empty
constexpr double usualWait = 1.25;  // from the moment in which a cover begins to close to the change behind it
constexpr double longestWait = 12;  // then it is fed all the same
constexpr int heldFrames = 10;      // after the change: what is new wakes, is drawn for the first time, and what nobody needs goes
constexpr int mostFrames = 60;      // for a change that doesn't come to its end

struct State {
    double now = first;
    std::int64_t frame = -1;  // to which `now` belongs
    bool wantsToSwallow = false;
    int heldFor = mostFrames;  // above 0 it swallows; the game begins so, as its first shaders are made
    double servedFrom = 0, lastServed = 0, servedAgain = first;  // in between only what lands in time
    bool isLargeBite = false;  // the one that it swallows
};
engine::SharedState<State> state;

double NextShut(double from) { return (std::floor(from / bite - 0.5) + 1.5) * bite; }

void Hold() {
    if (--state->heldFor == 0 && state->now > first) state->servedAgain = state->now;
}

void Advance() {
    if (std::exchange(state->frame, engine::Time::FrameCount()) == engine::Time::FrameCount()) return;
    if (state->heldFor > 0) return Hold();
    const double next = state->now + engine::Time::UnscaledFrameTime(), shut = NextShut(state->now);
    if (std::floor(next / bite) != std::floor(state->now / bite)) state->isLargeBite = next < state->servedAgain && next > state->lastServed - bite;
    state->now = next;
    if (!state->wantsToSwallow || next < shut) return;
    state->now = shut;
    state->wantsToSwallow = false;
    state->heldFor = mostFrames;
}

}

double Meal::Now() {
    Advance();
    return state->now;
}

float Meal::Closed() {
    const double closed = 0.5 - 0.5 * std::cos(Now() / bite * 2 * std::numbers::pi);
    return static_cast<float>(closed * (state->isLargeBite ? 1.8 : 1));
}

void Meal::Begin(bool isUnseen) {
    if (Now() < state->servedAgain) return;  // it has begun
    if (isUnseen) state->now = NextShut(Now() + usualWait) - usualWait;
    state->servedFrom = state->servedAgain;
    state->lastServed = Now() + usualWait - bite / 4;
    state->servedAgain = Now() + longestWait;
}

engine::Routine Meal::Swallow() {
    if (IsSwallowing()) state->heldFor = mostFrames;  // still from the last time
    else state->wantsToSwallow = true;
    co_await engine::Until([] { return Now() >= 0 && IsSwallowing(); });
    co_await engine::NextFrame();  // seen once
}

void Meal::ChewOn() {
    if (IsSwallowing()) state->heldFor = heldFrames;
}

bool Meal::IsSwallowing() { return state->heldFor > 0; }

bool Meal::Serves(double start, double end) {
    return (start >= state->servedFrom && end <= state->lastServed) || start >= state->servedAgain;
}

}
