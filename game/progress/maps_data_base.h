#pragma once

#include <string>
#include <vector>

#include "game/modes/mode_types.h"

namespace game::progress {

// A task to beat one rival.
struct ContestTask {
    int position;        // among the level's tasks
    int enemyNameIndex;  // among all names
};

// The locations with their levels and tasks, and what the player has done there.
class MapsDataBase {
public:
    inline static int currentMap = 0;
    inline static int currentLevel = 0;

    // Of the level that is played.
    static std::string GetCurrentSceneName();
    static modes::GameModeTypes GetCurrentMode();
    static bool IsCurrentLevelEasy();
    static bool IsFirstTaskFinished();  // in this round
    static bool IsFirstTaskComplete();  // for good
    static std::vector<ContestTask> GetContestTasks();
    static void CompleteCurrentTasks();  // those finished in this round, for good
    static void ResetUncompletedTasksProgress();

    static void CheckStarsForNextMaps();  // opens what the player has earned
};

}
