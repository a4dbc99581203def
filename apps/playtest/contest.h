#pragma once

#include <string>
#include <vector>

namespace playtest {

// Plays whole rounds on a map with scripted players of every skill, each against the rivals of the difficulty that he
// should meet, and prints how they end:  playtest contest [MAP [ROUNDS [SKILL ROW]]]
int Contest(const std::vector<std::string>& words);

}
