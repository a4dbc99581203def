#pragma once

#include "game/progress/task_data.h"

namespace game::progress {

struct ObjectType;

// How each kind of task follows the round. A kind without a checker is passed over.
class TaskCheckers {
public:
    // Without an object type nothing was eaten. True if the task may have changed.
    using Check = bool (*)(TaskData& task, const ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded);

    static Check GetCheck(TaskType type);

private:
    static bool FirstPlace(TaskData& task, const ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded);
};

}
