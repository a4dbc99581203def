/*
 * Keeps the time for which somebody has only looked on, and derives from it how fast ornaments
 * move. Advance has to run once a frame after `isThere` is set; Step then reads the pace and the
 * lively moments.
 */
#include "engine/input/onlooker.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

struct State {
    double now = 0;    // seconds
    double since = 0;  // seconds for which somebody has only looked on
    double pace = 1;
};
State state;

}

float Onlooker::Pace() { return static_cast<float>(state.pace); }

bool Onlooker::IsLively() {
    constexpr double every = 16, lasts = 0.1;  // seconds
    // True in the last tenth of each 16 seconds, first at 15.9, so not when the looking on begins.
    return !isThere || std::fmod(state.since, every) > every - lasts;
}

double Onlooker::Now() { return state.now; }

void Onlooker::Advance(double seconds) {
    constexpr double toStand = 3, toGoOn = 0.7;  // seconds
    state.now += seconds;
    state.since = isThere ? state.since + seconds : 0;
    state.pace = std::clamp(state.pace + (isThere ? -seconds / toStand : seconds / toGoOn), 0.0, 1.0);
}

void Onlooker::Reset() {
    isThere = isWatching = false;
    state = {};
}

double OrnamentalRounds::Step(double seconds, double at, double length) {
    constexpr double longest = 5;  // seconds
    if (length <= 0) return seconds;
    if (length > longest) return seconds * Onlooker::Pace();
    if (!Onlooker::isThere || (isResting && Onlooker::IsLively())) {
        isResting = false;
        return seconds;
    }
    if (isResting) return 0;
    // With a length of 2 and `at` 3.5, 0.5 is left: a step of 0.6 is cut to 0.5, and the round
    // rests exactly at its end.
    const double left = length - std::fmod(std::max(at, 0.0), length);
    if (seconds < left) return seconds;
    isResting = true;
    return left;
}

}
