#pragma once

#include "game/progress/object_type.h"
#include "game/progress/task_data.h"

namespace game::rounds {

// How each kind of task follows the round. A kind without a checker is passed over.
class TaskCheckers {
public:
    using ObjectType = progress::ObjectType;
    using TaskData = progress::TaskData;

    // Without an object type nothing was eaten. True if the task may have changed.
    using Check = bool (*)(TaskData& task, const ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded);

    static Check GetCheck(progress::TaskType type);

private:
    static bool FirstPlace(TaskData& task, const ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded);
};

}
