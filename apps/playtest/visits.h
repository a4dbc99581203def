#pragma once

#include <string>
#include <vector>

namespace playtest {

// The first evening of a new player, and the two after it:  playtest visits [SKILL [FOLDER]]
// Tells for each visit to the map what opened by itself, and how many marks there were. Pictures go into the folder.
int PlayFirstVisits(const std::vector<std::string>& words);

}
