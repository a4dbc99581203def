#pragma once

#include <string>
#include <vector>

namespace playtest {

// Measures what somebody who knows the game gets on these maps, the least of three rounds, and prints it as it belongs
// into data/resources/Levels, where goals are shares of it:  playtest reach MAP...
int MeasureReach(const std::vector<std::string>& maps);

}
