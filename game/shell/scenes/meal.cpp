#include "game/shell/scenes/meal.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/application/shared_state.h"
#include "engine/flow/wait.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"
#include "game/shell/scenes/build_scenes.h"

namespace game::shell {

namespace {

constexpr double bite = 0.56;      // seconds; the mouth is shut in its middle
constexpr double usualWait = 1.25;  // from the moment in which a cover begins to close to the change of scenes
constexpr double longestWait = 12;  // then it is fed all the same
constexpr int heldFrames = 10;     // after the change: the new scene wakes, is drawn for the first time, and what nobody needs goes
constexpr int mostFrames = 60;     // for a change that doesn't come

struct State {
    double now = 0;
    std::int64_t frame = -1;  // to which `now` belongs
    bool wantsToSwallow = false;
    int heldFor = mostFrames;  // above 0 it swallows
    int scene = 0;    // that was there when it began to, see Scenes::Changes
    double lastServed = 0, servedAgain = -longestWait;
    bool isLargeBite = false;  // the one that it swallows
};
engine::SharedState<State> state;

double NextShut(double from) { return (std::floor(from / bite - 0.5) + 1.5) * bite; }

void Hold() {
    const bool hasChanged = std::exchange(state->scene, engine::Scenes::Changes()) != engine::Scenes::Changes();
    // The game begins with its mouth open, until the second scene is there: shaders are made then.
    const bool isFirst = engine::Scenes::Current().buildIndex == static_cast<int>(BuildScenes::Loading);
    if (hasChanged) state->heldFor = isFirst ? mostFrames : heldFrames;
    if (--state->heldFor > 0) return;
    if (state->now > 0) state->servedAgain = state->now;  // what hangs in the air in the first picture falls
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
    state->scene = engine::Scenes::Changes();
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
    if (isUnseen) state->now = NextShut(Now() + usualWait) - usualWait;
    state->lastServed = Now() + usualWait - bite / 4;
    state->servedAgain = Now() + longestWait;
}

engine::Routine Meal::Swallow() {
    state->wantsToSwallow = !IsSwallowing();
    co_await engine::Until([] { return Now() >= 0 && IsSwallowing(); });
    co_await engine::NextFrame();  // seen once
}

bool Meal::IsSwallowing() { return state->heldFor > 0; }

bool Meal::Serves(double start, double end) { return end <= state->lastServed || start >= state->servedAgain; }

}
