#pragma once

#include "engine/flow/task.h"

namespace game::shell {

// Tells the player when the device no longer keeps what he earns, once each time. Runs until the game ends.
engine::Task<> WarnOfFullStorage();

}
