#pragma once

#include <vector>

namespace game::progress {

// What money asks of the places: it lies below them.

// Whether the level that is played is the newest of its place: the next one is still closed, or the last one not won.
bool IsNewestLevelPlayed();

// By a map's number: how many tasks are done there for good.
std::vector<int> CompletedTasks();

}
