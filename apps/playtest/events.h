#pragma once

#include <string>
#include <vector>

namespace playtest {

// Plays timed events from the map to their last stage, takes all that they pay, and prints how many rounds and seconds each
// stage took:  playtest events [SKILL] [EVENT...]   Without names: those that take turns, in their order.
// Returns 0 if each was complete within ten rounds.
int PlayEvents(const std::vector<std::string>& words);

}
