#include "game/rounds/tasks/game_task_controller.h"

#include "game/progress/maps_data_base.h"
#include "game/rounds/tasks/task_checkers.h"

namespace game::rounds {

void GameTaskController::RefreshProgressTasks(const progress::ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded) {
    for (progress::TaskData* const task : progress::MapsDataBase::GetTasks()) {
        const TaskCheckers::Check check = TaskCheckers::GetCheck(task->taskType);
        if (check) check(*task, thisType, ignoreFoodTasks, hasGameEnded);
    }
}

void GameTaskController::RefreshCompleteTasks(bool hasGameEnded) { RefreshProgressTasks(nullptr, true, hasGameEnded); }

}
