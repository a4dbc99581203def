#pragma once

#include <string>
#include <vector>

namespace playtest {

// What the levels of a map ask for, in the words that players read, and how much stands there of what can be asked
// for:  playtest read [LANGUAGE] MAP...
int ReadAloud(const std::vector<std::string>& maps);

}
