#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/vectors.h"

namespace playtest {

// Whatever looks as if it could be pressed on this screen, and answers a tap with nothing that one could see. `act` plays a
// tap there, or as long without one; each tap is tried in a game of its own, so that none changes what the next one meets.
// What only moves isn't seen, and what is chosen already may be silent: somebody has to look at the list.
std::vector<std::string> SilentOnes(const std::function<void(std::optional<engine::Vec2> tap)>& act);

}
