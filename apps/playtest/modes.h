#pragma once

#include <string>
#include <vector>

namespace playtest {

// Plays each mode once on these maps, or on all, to its end, and prints how it went:  playtest modes [MAP...]
// 1 if one goes on for longer than it may.
int PlayAllModes(const std::vector<std::string>& maps);

}
