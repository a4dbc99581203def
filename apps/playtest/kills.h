#pragma once

#include <string>
#include <vector>

namespace playtest {

// Kills the game in the seconds after a payment or a claim, so many times in all, and looks at what the player has at the
// next start: either nothing has happened, or he has paid and got it. Each script's line "pay" says from where on the game may
// die, and its last line is reached when he has all that he gets: each is played to its end first, and what he has seen by then
// is there at the next start. In turns the disk is as it is, slow, and full.
int Kill(const std::vector<std::string>& words);

}
