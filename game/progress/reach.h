#pragma once

#include <map>
#include <string>

#include "engine/data/describe.h"
#include "game/shell/names/mode_types.h"

namespace game::progress {

class LocationLevels;
struct TaskGoal;

// What somebody who knows the game gets in a round, the least of three. Goals are shares of it.
struct Reach {
    int seconds = 120;  // of the round; where all has to be eaten, what it takes at least
    int points = 0;
    int things = 0;
    int perSecond = 0;
    int rivals = 0;
    int percent = 0;  // of the map
    std::map<std::string, int> words;

    static void Describe(engine::Fields<Reach>& fields);
};

// Of the whole place in this mode. Modes that nobody has measured go by the nearest that somebody has.
Reach ReachOf(const LocationLevels& location, shell::GameModeTypes mode, const LocationLevels& usual);
// What a task's goal is a share of; 0 for kinds without such a goal.
int ReachOf(const Reach& reach, const TaskGoal& task);

}
