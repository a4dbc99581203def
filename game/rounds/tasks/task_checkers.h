#pragma once

#include "game/progress/task_data.h"

namespace game::rounds {

enum class TaskStatus { InProgress, Done, Failed };

// How each kind of task follows the round: what it counts, and what must hold when it is finished.
class TaskCheckers {
public:
    // Without an object nothing was swallowed. `slot` is the task's among the level's. True if the task has changed.
    static bool Check(progress::TaskData& task, int slot, const progress::ObjectType* swallowed, bool hasGameEnded);

    // How it stands in this round: also whether it can still be done.
    static TaskStatus GetStatus(const progress::TaskData& task);
    // Its count is full, and only first place lacks.
    static bool LacksFirstPlace(const progress::TaskData& task);
};

}
