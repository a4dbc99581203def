#pragma once

#include <string>
#include <vector>

#include "apps/playtest/player.h"
#include "game/progress/task_data.h"

namespace playtest {

// A round, as somebody plays who reads the task and has what it takes. Tells how it ended.
Report PlayForTask(Player& player, const game::progress::TaskData& task, const std::string& skill);

// Whether somebody who knows the game wins each level of a map in one of three tries:  playtest levels MAP...
// Names those that he doesn't.
int TryLevels(const std::vector<std::string>& maps);

// The same for every task that a level can ever ask for, also after its map was renewed:  playtest tasks MAP...
int TryTasks(const std::vector<std::string>& maps);

// How often somebody gets each star of a map at the first try, when he plays for it:  playtest stars [SKILL] [xROUNDS] [+SKIPPED] MAP...
// Two rounds tell about a task, or as many as "x6" says. "+6" leaves out the first six, so that goals aren't judged by the rounds
// that they were chosen by.
// "4.7" is level 7 of map 4 alone. Each round's figure is what it reached, even beyond the goal; "-" if that brought no star.
int CountStars(const std::vector<std::string>& words);

}
