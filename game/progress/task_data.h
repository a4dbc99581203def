#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "engine/data/kinds.h"
#include "game/progress/loaded_data.h"
#include "game/progress/object_type.h"
#include "game/progress/reward.h"
#include "game/shell/names/mode_types.h"

namespace game::shell {
enum class BoosterType : std::uint8_t;
}

namespace game::progress {

// What a task asks for. The numbers are stored: append only.
enum class TaskType : std::uint8_t {
    AbsorbObjects, AbsorbEnemies, LocationPercent, UniqueObject, CompleteOnRating, FirstPlace, WithoutBooster,
    WithoutBoosters, MaximumHoleLevel, YouCannotBeAbsorbed, FirstPlace_WithoutBoosters, FirstPlace_WithoutBooster,
    MaximumHoleLevel_WithoutAbsorbingEnemies, MaximumHoleLevel_WithoutBoosters, FirstPlace_UseSkin,
    LocationPercent_WithoutBoosters, LocationPercent_WithoutBooster, LocationPercent_UseSkin, OneVsOneWinOnPoints,
    AbsorbAll_InTheTime, AbsorbAll_InTheTime_WithoutBoosters, AbsorbAll_InTheTime_WithoutBooster,
    AbsorbAll_WithoutBoosters, AbsorbAll_WithoutBooster, AbsorbAll_InTheTime_UseSkin, AbsorbAll_UseSkin,
    WinningOnPoints, AbsorbBoss, CollectPoints, UseBooster, FirstPlace_WithoutKills, CollectObjects,
    FirstPlace_UseBoosters, FirstPlace_AbsorbEnemies, FirstPlace_CollectPoints, FirstPlace_CollectObjects,
    DontEatUniqueObject, CollectObjectsPerSec, MoreKillsThanBotX, MorePointsThanBotX, AbsorbAll,
};
engine::EnumNames<TaskType> NamesOf(TaskType);
bool IsTaskHaveProgress(TaskType type);  // it counts something up to its goal
bool IsInTime(TaskType type);            // its goal is seconds

// What a task is about, as authored.
struct TaskGoal {
    TaskType taskType = TaskType::FirstPlace;
    shell::GameModeTypes mode = shell::GameModeTypes::Empty;  // of its level: some tasks have other words there
    int toFinishScoreTask = 1;  // how many, how much, or how many seconds
    ObjectType typeObject;      // the things or the landmark that it names
    shell::BoosterType unavailableBooster{};
    int skinDataId = 0;      // the skin to wear, by its number
    int enemyNameIndex = 0;  // the rival to beat, among all names
};

// A task with what the player has done of it.
struct TaskData : TaskGoal {
    Reward reward;

    int currentScoreTask = 0;  // of this round; only whether it is completed outlives that
    bool isFinished = false;   // in this round
    bool isFailed = false;
    bool isCompleted = false;  // for good
    LoadedData<bool> isRewardGot;

    void NextStage();
    void FinishTask() { isFinished = true; }
    float GetProgressTask();  // percent; finishes a task that has gone past its goal
    bool IsStarted() const { return currentScoreTask != 0; }
    bool IsFinishedTask() const { return isFinished || isCompleted; }  // it counts as a star
    void CompleteTask() { isCompleted |= isFinished; }
    void ResetProgress();
    int ShownScore() const { return IsFinishedTask() ? std::max(currentScoreTask, toFinishScoreTask) : currentScoreTask; }
    std::string GetTaskProgressText() const;  // "3/8". Players count a hole's levels from 1
};

}
