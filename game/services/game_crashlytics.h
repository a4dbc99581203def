#pragma once

#include "engine/flow/task.h"

namespace game::services {

// Whether errors can be reported from this device. The first thing that the game asks for.
class GameCrashlytics {
public:
    static engine::Task<> InitAsync();  // ends with the answer, whatever it is; never fails
    static bool IsFirebaseReady();
};

}
