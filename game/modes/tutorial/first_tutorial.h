#pragma once

#include <cstdint>
#include <string>

#include "game/modes/tutorial/tutorial_modes_container.h"

namespace game::modes {

// How a tutorial level stands: not open, open, done, paid. The numbers are stored.
enum class TaskUIStates : std::uint8_t { Closed = 0, Simple = 1, Claim = 2, Claimed = 3 };

// Five levels on a place of their own, before the story begins. Off for everybody: only UpdateDefaultParameters could switch
// them on, and nothing but a script calls it. What an older version has saved still counts.
class FirstTutorialHandler {
public:
    static constexpr int LEVELS_COUNT = 5;

    static bool isEnable();
    static bool isSelected();
    static bool isCompleted();
    static int currentLocationId();
    static int currentLevel();
    static void SetCurrentLevel(int level);

    static TaskUIStates GetTaskState(int level);
    static void SetTaskState(int level, TaskUIStates state);
    static int CompletedTasksCount();
    static void OpenNextTutorialLevel(int level);
    static void Complete();  // all five are done
    static void SelectTutorial(bool isSelected);

    static TutorialModeParameter GetLevelMode(int level);
    static int GetTaskReward(int level);  // coins

    static void UpdateDefaultParameters();  // once; the remote configuration decides
};

}
