#pragma once

#include <string>
#include <vector>

namespace playtest {

// How close the modes with many rivals are for somebody who comes to them as a player does, on the first level of each that a
// map has, with the boosters that he takes along. Whoever loses tries again, three times in all, against the weaker rivals
// that he meets then:  playtest contest [SKILL] [MODE] [xROUNDS] [plain] MAP...      "plain": without boosters
int Contest(const std::vector<std::string>& words);

}
