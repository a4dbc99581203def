#pragma once

#include <string>
#include <vector>

namespace playtest {

// Tells how often an average player, who looks for nothing, has what a level asks for by name in his picture before half of the
// round is over, and where on the map it would be seen how often:  playtest landmarks [xROUNDS] MAP...
int CountSights(const std::vector<std::string>& words);

}
