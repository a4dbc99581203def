/*
 * Decides before each frame whether its picture can be left out, from how long nothing has needed
 * one. Touches, a watching onlooker, swift movement or a running game without MayRest set that
 * time back to zero.
 */
#include "engine/application/rest.h"

#include <algorithm>
#include <utility>

#include "engine/application/application.h"
#include "engine/input/input.h"
#include "engine/input/onlooker.h"
#include "engine/interface/interface.h"
#include "engine/interface/may_rest.h"
#include "engine/time/time.h"

namespace engine {

bool Rest::SkipsPicture(double seconds) {
    constexpr double lookedAt = 5, untouched = 30, forgotten = 90;  // seconds
    const bool isTouched = Input::IsInUse() || std::exchange(pointer, Input::Pointer()) != Input::Pointer();
    // Reading the flag clears it, so it has to be set again for each frame that counts as watched.
    const bool isWatching = std::exchange(Onlooker::isWatching, false);
    const bool standsStill = MayRest::IsShown() || Time::Scale() == 0 || Application::IsPaused();
    const double passed = std::min<double>(seconds, Time::longestFrame);  // the game may have been away
    rested = isTouched || isWatching || !standsStill || Interface::MovesSwiftly() ? 0 : rested + passed;
    Onlooker::isThere = rested > lookedAt;
    // After 5 seconds every 2nd picture is shown, after 30 every 6th, after 90 every 30th. The
    // counter moves only while resting.
    return Onlooker::isThere && ++frames % (rested > forgotten ? 30 : rested > untouched ? 6 : 2) != 0;
}

}
