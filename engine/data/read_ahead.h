#pragma once

#include <string>
#include <vector>

#include "engine/flow/routine.h"

namespace engine {

// Reads all templates and assets that these files link to, and those that come with them, before somebody asks for them: a little
// in each frame, for a moment in which the player waits anyway. "scenes/map", "resources/GlobalSkins".
Routine ReadAhead(std::vector<std::string> files);

}
