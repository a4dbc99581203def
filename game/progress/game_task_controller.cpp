/*
 * Runs, for each task of MapsDataBase, the check that belongs to its type, handing on what was
 * eaten and whether the round has ended.
 */
#include "game/progress/game_task_controller.h"

#include "game/progress/maps_data_base.h"
#include "game/progress/task_checkers.h"

namespace game::progress {

void GameTaskController::RefreshProgressTasks(const ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded) {
    for (TaskData* const task : MapsDataBase::GetTasks()) {
        const TaskCheckers::Check check = TaskCheckers::GetCheck(task->taskType);
        // Task types without a check are passed over.
        if (check) check(*task, thisType, ignoreFoodTasks, hasGameEnded);
    }
}

void GameTaskController::RefreshCompleteTasks(bool hasGameEnded) { RefreshProgressTasks(nullptr, true, hasGameEnded); }

}
