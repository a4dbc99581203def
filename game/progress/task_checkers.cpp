/*
 * Picks the function that follows a task through the round. Only FirstPlace has one, so callers
 * have to test the result for null.
 */
#include "game/progress/task_checkers.h"

#include "game/rounds/game_controller_instance.h"

namespace game::progress {

TaskCheckers::Check TaskCheckers::GetCheck(TaskType type) {
    switch (type) {
    case TaskType::FirstPlace: return FirstPlace;
    default: return nullptr;
    }
}

bool TaskCheckers::FirstPlace(TaskData& task, const ObjectType*, bool, bool hasGameEnded) {
    if (!hasGameEnded || rounds::GameControllerInstance::GetLocalPlayerPlace() != 1) return false;
    task.isFinished = true;
    return true;
}

}
