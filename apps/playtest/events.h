#pragma once

#include <string>
#include <vector>

namespace playtest {

// Plays timed events from the map to their last stage with a practised player, takes all that they pay, and prints how many
// rounds each stage took:  playtest events [EVENT...]   Without names: those that take turns, in their order.
// Returns 0 if each was complete within ten rounds.
int PlayEvents(const std::vector<std::string>& names);

}
