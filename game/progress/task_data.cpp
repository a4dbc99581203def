/*
 * Gives task types their names and groups, and keeps a task's score within a round. NextStage
 * counts up, while GetProgressTask and GetTaskProgressText turn the score into a percentage and a
 * text. Being finished is a flag apart from the score: a task can stand at its goal without having
 * it.
 */
#include "game/progress/task_data.h"

#include <fmt/format.h>

namespace game::progress {

engine::EnumNames<TaskType> NamesOf(TaskType) {
    // The place in this list is the number of the type, so the order has to be that of the enum.
    static constexpr std::string_view names[] = {
        "AbsorbObjects", "AbsorbEnemies", "LocationPercent", "UniqueObject", "CompleteOnRating", "FirstPlace", "WithoutBooster",
        "WithoutBoosters", "MaximumHoleLevel", "YouCannotBeAbsorbed", "FirstPlace_WithoutBoosters", "FirstPlace_WithoutBooster",
        "MaximumHoleLevel_WithoutAbsorbingEnemies", "MaximumHoleLevel_WithoutBoosters", "FirstPlace_UseSkin",
        "LocationPercent_WithoutBoosters", "LocationPercent_WithoutBooster", "LocationPercent_UseSkin", "OneVsOneWinOnPoints",
        "AbsorbAll_InTheTime", "AbsorbAll_InTheTime_WithoutBoosters", "AbsorbAll_InTheTime_WithoutBooster",
        "AbsorbAll_WithoutBoosters", "AbsorbAll_WithoutBooster", "AbsorbAll_InTheTime_UseSkin", "AbsorbAll_UseSkin",
        "WinningOnPoints", "AbsorbBoss", "CollectPoints", "UseBooster", "FirstPlace_WithoutKills", "CollectObjects",
        "FirstPlace_UseBoosters", "FirstPlace_AbsorbEnemies", "FirstPlace_CollectPoints", "FirstPlace_CollectObjects",
        "DontEatUniqueObject", "CollectObjectsPerSec", "MoreKillsThanBotX", "MorePointsThanBotX", "AbsorbAll",
    };
    // Notices a name too many or too few, but not two that have changed places.
    static_assert(std::size(names) == static_cast<int>(TaskType::AbsorbAll) + 1);
    engine::EnumNames<TaskType> all;
    for (std::size_t i = 0; i < std::size(names); ++i) all.emplace_back(names[i], static_cast<TaskType>(i));
    return all;
}

bool IsTaskHaveProgress(TaskType type) {
    using enum TaskType;
    switch (type) {
    case AbsorbObjects:
    case AbsorbEnemies:
    case LocationPercent:
    case UniqueObject:
    case MaximumHoleLevel:
    case MaximumHoleLevel_WithoutAbsorbingEnemies:
    case MaximumHoleLevel_WithoutBoosters:
    case LocationPercent_WithoutBoosters:
    case LocationPercent_WithoutBooster:
    case LocationPercent_UseSkin:
    case CollectPoints:
    case UseBooster:
    case CollectObjects:
    case FirstPlace_UseBoosters:
    case FirstPlace_AbsorbEnemies:
    case FirstPlace_CollectPoints:
    case FirstPlace_CollectObjects:
    case CollectObjectsPerSec:
    case MoreKillsThanBotX:
    case MorePointsThanBotX: return true;
    // A new type counts nothing until it is listed above.
    default: return false;
    }
}

bool IsInTime(TaskType type) {
    using enum TaskType;
    return type == AbsorbAll_InTheTime || type == AbsorbAll_InTheTime_WithoutBoosters || type == AbsorbAll_InTheTime_WithoutBooster ||
           type == AbsorbAll_InTheTime_UseSkin;
}

void TaskData::NextStage() {
    // Stops at the goal and doesn't finish the task.
    if (currentScoreTask < toFinishScoreTask) ++currentScoreTask;
}

float TaskData::GetProgressTask() {
    // Without a goal above 0 there is nothing to divide by, and the task counts as full.
    if (toFinishScoreTask <= 0) return 100;
    // Only a score beyond the goal finishes it here. The result isn't limited: 9 of 8 gives 112.5.
    if (currentScoreTask > toFinishScoreTask) FinishTask();
    return static_cast<float>(currentScoreTask) * 100 / static_cast<float>(toFinishScoreTask);
}

std::string TaskData::GetTaskProgressText() const {
    using enum TaskType;
    const bool isAboutLevel = taskType == MaximumHoleLevel || taskType == MaximumHoleLevel_WithoutAbsorbingEnemies ||
                              taskType == MaximumHoleLevel_WithoutBoosters;
    // Score and goal both move up by one: 2 of 7 is shown as "3/8".
    const int first = isAboutLevel ? 1 : 0;
    return fmt::format("{}/{}", ShownScore() + first, toFinishScoreTask + first);
}

void TaskData::ResetProgress() {
    currentScoreTask = 0;
    // Even isCompleted is cleared, but isRewardGot stays, so the task still knows that it has
    // paid.
    isFinished = isFailed = isCompleted = false;
}

}
