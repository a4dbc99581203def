#include "game/rounds/tasks/task_checkers.h"

#include "game/rounds/game_controller_instance.h"

namespace game::rounds {

using progress::TaskType;

TaskCheckers::Check TaskCheckers::GetCheck(TaskType type) {
    switch (type) {
    case TaskType::FirstPlace: return FirstPlace;
    default: return nullptr;
    }
}

bool TaskCheckers::FirstPlace(TaskData& task, const ObjectType*, bool, bool hasGameEnded) {
    if (!hasGameEnded || GameControllerInstance::GetLocalPlayerPlace() != 1) return false;
    task.isFinished = true;
    return true;
}

}
