#pragma once

#include <cstdint>

#include "engine/data/kinds.h"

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

struct TaskData {
    TaskType taskType = TaskType::FirstPlace;
    int toFinishScoreTask = 1;  // the goal
    int enemyNameIndex = 0;     // of the rival to beat, among all names

    int currentScoreTask = 0;
    bool isFinished = false;   // in this round
    bool isFailed = false;
    bool isCompleted = false;  // for good
    bool isRewardGot = false;

    void ResetProgress();

    static void Describe(engine::Fields<TaskData>& fields);
};

}
