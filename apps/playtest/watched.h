#pragma once

#include <string>
#include <vector>

namespace playtest {

// Plays a script twice with one seed, once drawing every frame, as a window does, and once only for its pictures, and compares
// each "shot NAME": whatever keeps a picture that was drawn too early differs. Not for rounds, which go otherwise when drawn.
int CompareWatched(const std::vector<std::string>& words);

}
