#pragma once

#include "engine/flow/task.h"

namespace game::services {

// Reports errors that the game has survived. The first thing that it asks for is whether this device can; before the answer
// no event is sent either.
class GameCrashlytics {
public:
    static engine::Task<> InitAsync();  // ends with the answer, whatever it is; never fails
    static bool IsFirebaseReady();
};

}
