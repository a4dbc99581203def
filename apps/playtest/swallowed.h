#pragma once

#include "game/progress/object_type.h"

namespace playtest {

// Counts what the player swallows from now on.
class Swallowed {
public:
    explicit Swallowed(const game::progress::ObjectType& wanted);
    ~Swallowed();
    Swallowed(const Swallowed&) = delete;

    int things = 0;
    int wanted = 0;     // of them
    int perSecond = 0;  // in the best one, as tasks count seconds
};

}
