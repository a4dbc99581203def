#pragma once

#include "engine/events/event.h"
#include "engine/time/date_time.h"

namespace game::rewards {

// What the next spin costs: nothing, a film, gems. Then it is over until the cycle ends.
enum class SpinType { Free = 0, Reward = 1, Hard = 2, Closed = 3 };

// Three spins, and a time from the first one on after which the next three begin. Like all waits it is worked out when
// somebody asks, whether or not the game has run meanwhile.
class RouletteCycle {
public:
    static bool HasSpun();  // ever
    static int SpinCount();
    static SpinType NextSpin() { return static_cast<SpinType>(SpinCount()); }
    static engine::TimeSpan TimeLeft();  // to the next free one; 0 while it is there

    static void OnSpin();
    static void Reset();
};

}
