/*
 * Remembers which rival a task is about, by the task's slot; the checkers look it up to take the
 * goal from that rival's score or kills.
 */
#include "game/rounds/tasks/in_game_task_data.h"

#include "game/rounds/holes/enemy.h"

namespace game::rounds {

// A second rival for the same task replaces the first.
void InGameTaskData::AddContestTarget(int taskId, Enemy& target) { _contestTasksTarget[taskId] = &target; }

Enemy* InGameTaskData::TryGetContestTasksTarget(int taskId) const {
    const auto found = _contestTasksTarget.find(taskId);
    return found == _contestTasksTarget.end() ? nullptr : found->second.Get();
}

bool InGameTaskData::IsContestTarget(const Enemy& enemy) const {
    return std::ranges::any_of(_contestTasksTarget, [&](const auto& entry) { return entry.second == &enemy; });
}

// One rival may stand for several tasks: all its entries go.
void InGameTaskData::RemoveContestTarget(const Enemy& enemy) {
    std::erase_if(_contestTasksTarget, [&](const auto& entry) { return entry.second == &enemy; });
}

}
