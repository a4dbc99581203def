#pragma once

#include <string>
#include <vector>

namespace playtest {

// Kills the game in the seconds after a payment or a claim, so many times in all, and looks at what the player has at the
// next start: either nothing has happened, or he has paid and got it; and what he had seen is there. Each script's line
// "pay" says from where on the game may die. In turns the disk is as it is, slow, and full.
int Kill(const std::vector<std::string>& words);

}
