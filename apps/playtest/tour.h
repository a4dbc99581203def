#pragma once

#include <string>
#include <vector>

namespace playtest {

// Plays a few seconds in each scene that rounds are played in, twice over and all in one game, and tells what memory it takes
// there. Fails if a place takes too much, or if what was seen before stays. Words are names of scenes: only these.
// After "hitches" it goes there once, in its time, and tells the worst frames of each way.
int TourPlaces(const std::vector<std::string>& words);

}
