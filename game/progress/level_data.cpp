/*
 * Answers what a level asks for, how far the player got and what is still to be paid, reading
 * tasks from the loader on first use and keeping them. Slots go through playerLevelId to a task's
 * number, so changing a task rewrites that list and leaves the tasks themselves alone.
 */
#include "game/progress/level_data.h"

#include <algorithm>

#include "engine/maths/random.h"
#include "game/progress/maps_data_loader.h"

namespace game::progress {

TaskData& LevelData::GetTask(int id) {
    std::optional<TaskData>& task = tasks.at(id);
    if (!task) task = MapsDataLoader::LoadTask(mapDataBaseId, levelDataBaseId, id);
    return *task;
}

TaskData* LevelData::GetActiveTask(int slot) {
    const auto& active = playerLevelId.value();
    // A list shorter than three slots, or a number past the end of tasks, gives null. The slot
    // itself must not be negative.
    const bool isThere = slot < static_cast<int>(active.size()) && active[slot] < tasks.size();
    return isThere ? &GetTask(active[slot]) : nullptr;
}

int LevelData::StarsCount() {
    int stars = 0;
    for (int slot = 0; slot < slots; ++slot) {
        const TaskData* const task = GetActiveTask(slot);
        if (task && task->IsFinishedTask()) ++stars;
    }
    return stars;
}

bool LevelData::IsFirstTaskComplete() {
    const TaskData* const first = GetActiveTask(0);
    return !first || first->isCompleted;
}

bool LevelData::IsFirstTaskFinished() {
    const TaskData* const first = GetActiveTask(0);
    return first && first->isFinished;
}

bool LevelData::AlarmReward() {
    for (int id = 0; id < tasksCount(); ++id) {
        const TaskData& task = GetTask(id);
        if (task.IsFinishedTask() && !task.isRewardGot) return true;
    }
    return false;
}

std::optional<Reward> LevelData::TakeReward(int slot) {
    TaskData* const task = GetActiveTask(slot);
    if (!task || !task->isCompleted || task->isRewardGot) return {};
    // Marked and saved before the reward is handed over, so a second call for the same slot
    // returns nothing.
    task->isRewardGot.Set(true);
    MapsDataLoader::SaveChangedTask(mapDataBaseId, levelDataBaseId, playerLevelId.value()[slot]);
    return task->reward;
}

bool LevelData::CheckLevelStart() {
    for (int id = 0; id < tasksCount(); ++id) {
        if (GetTask(id).IsStarted()) return true;
    }
    return false;
}

int LevelData::GetNewTaskId() const {
    std::vector<int> fresh;
    for (int id = 0; id < tasksCount(); ++id) {
        // With nine tasks and 3 and 4 in the list, the draw is among the other seven.
        if (std::ranges::find(changeTaskList.value(), id) == changeTaskList.value().end()) fresh.push_back(id);
    }
    return fresh.empty() ? engine::Random::Int(0, tasksCount()) : engine::Random::Pick(fresh);
}

void LevelData::ChangeTask(int slot, int newTaskId) {
    if (!PossibilityChangeTask()) return;
    auto active = playerLevelId.value();
    auto changed = changeTaskList.value();
    // A wrong slot throws here, while both lists are still copies, so neither saved value is
    // changed.
    active.at(slot) = static_cast<std::uint8_t>(newTaskId);
    changed.push_back(static_cast<std::uint8_t>(newTaskId));
    playerLevelId.Set(std::move(active));
    changeTaskList.Set(std::move(changed));
}

}
