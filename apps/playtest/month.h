#pragma once

#include <string>
#include <vector>

namespace playtest {

// Thirty days of somebody who plays a few rounds a day, takes all gifts and buys what he can:  playtest month [SKILL [ROUNDS]]
// Tells for each day what he owns, how long he had no energy, and what was new to him.
int PlayMonth(const std::vector<std::string>& words);

}
