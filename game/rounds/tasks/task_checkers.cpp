/*
 * Decides how far a task has got and whether it is finished. RuleOf turns the task's type into a
 * Rule: one thing to count, and a set of conditions as bits. Check stores the count first, and
 * asks the conditions only once the goal is reached; GetStatus asks just those conditions that
 * can't come true again. The figures come from the round, apart from bites, which are added up in
 * the task itself. Kills and Points need a player, so there must be one before a check.
 */
#include "game/rounds/tasks/task_checkers.h"

#include <algorithm>

#include "game/boosters/booster_parameters.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using progress::ObjectType;
using progress::TaskData;
using progress::TaskType;
using shell::ApplicationController;

namespace {

const Round& round = LocalInformation::round;
int Kills() { return round.enemiesKills.Get(*LocalInformation::player); }
int Points() { return round.scores.Get(*LocalInformation::player); }
// Rounded down, so that 100 means everything: 199 of 200 gives 99. The long long keeps the product
// from overflowing, and a map without food gives 0 instead of a division by zero.
int EatenPercent() {
    const auto all = static_cast<long long>(round.foodModels.size());
    return all == 0 ? 0 : static_cast<int>(round.deadFood * 100LL / all);
}

int UsedBoosters() {
    int count = 0;
    for (const auto& [booster, times] : round.usedBoosters) count += times;
    return count;
}

enum class Counts { Nothing, Things, ThingsNamed, ThingsInSecond, Rivals, Percent, HoleLevel, Points, Boosters, RivalsOfTarget, PointsOfTarget };

// What must hold when the goal is reached. From `NoBoosters` on, what is broken once stays so for the round.
enum Condition : unsigned {
    None = 0,
    AtEnd = 1 << 0,
    First = 1 << 1,
    AllEaten = 1 << 2,
    TwoLeft = 1 << 3,
    BossSwallowed = 1 << 4,
    LandmarkSwallowed = 1 << 5,
    InTime = 1 << 6,
    NoBoosters = 1 << 7,
    NotThisBooster = 1 << 8,
    InSkin = 1 << 9,
    NoRivals = 1 << 10,
    NeverSwallowed = 1 << 11,
    BossLives = 1 << 12,
    LandmarkSpared = 1 << 13,
};
// InTime is 64, and 64 - 1 covers the six bits below it; the complement keeps InTime and all
// above. A condition that can be lost for good therefore belongs at InTime or higher, and one that
// may still come true, such as First, below it.
constexpr unsigned lasting = ~(InTime - 1u);

struct Rule {
    Counts counts = Counts::Nothing;
    unsigned conditions = None;
};

// A new type needs a case here. The empty rule after the switch counts nothing and asks for
// nothing, so Check would finish such a task at its first call.
Rule RuleOf(TaskType type) {
    using enum TaskType;
    switch (type) {
    case AbsorbObjects: return {Counts::ThingsNamed};
    case AbsorbEnemies: return {Counts::Rivals};
    case LocationPercent: return {Counts::Percent};
    case UniqueObject: return {Counts::Nothing, LandmarkSwallowed};
    // Empty because Check deals with this type by itself, before it uses the rule.
    case CompleteOnRating: return {};
    case FirstPlace: return {Counts::Nothing, AtEnd | First};
    case WithoutBooster: return {Counts::Nothing, AtEnd | NotThisBooster};
    case WithoutBoosters: return {Counts::Nothing, AtEnd | NoBoosters};
    case MaximumHoleLevel: return {Counts::HoleLevel};
    case YouCannotBeAbsorbed: return {Counts::Nothing, AtEnd | NeverSwallowed};
    case FirstPlace_WithoutBoosters: return {Counts::Nothing, AtEnd | First | NoBoosters};
    case FirstPlace_WithoutBooster: return {Counts::Nothing, AtEnd | First | NotThisBooster};
    case MaximumHoleLevel_WithoutAbsorbingEnemies: return {Counts::HoleLevel, NoRivals};
    case MaximumHoleLevel_WithoutBoosters: return {Counts::HoleLevel, NoBoosters};
    case FirstPlace_UseSkin: return {Counts::Nothing, AtEnd | First | InSkin};
    case LocationPercent_WithoutBoosters: return {Counts::Percent, NoBoosters};
    case LocationPercent_WithoutBooster: return {Counts::Percent, NotThisBooster};
    case LocationPercent_UseSkin: return {Counts::Percent, InSkin};
    case OneVsOneWinOnPoints: return {Counts::Nothing, AtEnd | TwoLeft | First};
    case AbsorbAll_InTheTime: return {Counts::Nothing, AllEaten | InTime};
    case AbsorbAll_InTheTime_WithoutBoosters: return {Counts::Nothing, AllEaten | InTime | NoBoosters};
    case AbsorbAll_InTheTime_WithoutBooster: return {Counts::Nothing, AllEaten | InTime | NotThisBooster};
    case AbsorbAll_WithoutBoosters: return {Counts::Nothing, AllEaten | NoBoosters};
    case AbsorbAll_WithoutBooster: return {Counts::Nothing, AllEaten | NotThisBooster};
    case AbsorbAll_InTheTime_UseSkin: return {Counts::Nothing, AllEaten | InTime | InSkin};
    case AbsorbAll_UseSkin: return {Counts::Nothing, AllEaten | InSkin};
    case WinningOnPoints: return {Counts::Nothing, AtEnd | First | BossLives};
    case AbsorbBoss: return {Counts::Nothing, BossSwallowed};
    case CollectPoints: return {Counts::Points};
    case UseBooster: return {Counts::Boosters};
    case FirstPlace_WithoutKills: return {Counts::Nothing, AtEnd | First | NoRivals};
    case CollectObjects: return {Counts::Things};
    // With both a count and AtEnd, the count moves during the round, but the task is finished only
    // with the check at the end.
    case FirstPlace_UseBoosters: return {Counts::Boosters, AtEnd | First};
    case FirstPlace_AbsorbEnemies: return {Counts::Rivals, AtEnd | First};
    case FirstPlace_CollectPoints: return {Counts::Points, AtEnd | First};
    case FirstPlace_CollectObjects: return {Counts::Things, AtEnd | First};
    case DontEatUniqueObject: return {Counts::Nothing, AtEnd | LandmarkSpared};
    case CollectObjectsPerSec: return {Counts::ThingsInSecond};
    case MoreKillsThanBotX: return {Counts::RivalsOfTarget, AtEnd};
    case MorePointsThanBotX: return {Counts::PointsOfTarget, AtEnd};
    case AbsorbAll: return {Counts::Nothing, AllEaten};
    }
    return {};
}

// False without a bite, so a check between bites neither finishes a landmark task nor fails one.
bool IsLandmark(const TaskData& task, const ObjectType* swallowed) {
    return swallowed && swallowed->IsUnique() && swallowed->uniqueObjectType == task.typeObject.uniqueObjectType;
}

// AtEnd and LandmarkSwallowed end up in the default and count as held: they depend on the
// arguments of Check, which tests them itself before it calls DoAllHold.
bool Holds(Condition condition, const TaskData& task) {
    switch (condition) {
    case First: return Ranking::GetLocalPlayerPlace() == 1;
    case AllEaten:
        // Without any food models the comparison would hold at once, 0 of 0, hence the test for
        // empty.
        return round.isLocationCompleted || (!round.foodModels.empty() && round.deadFood >= static_cast<int>(round.foodModels.size()));
    case TwoLeft: return round.enemiesKills.Count() == 2;
    case BossSwallowed: return round.taskData.isBossKilled;
    // These tasks count nothing, so their goal field holds the time limit instead: with 60, a
    // round time of 60 still holds and 60.5 doesn't.
    case InTime: return round.roundTime <= static_cast<float>(task.toFinishScoreTask);
    case NoBoosters:  // of his own: super boosters come by
        return std::ranges::all_of(round.usedBoosters, [](const auto& used) { return boosters::IsSuper(used.first); });
    // The key alone decides, whatever its number. OnBoosterUsed creates it at the first use.
    case NotThisBooster: return !round.usedBoosters.contains(task.unavailableBooster);
    case InSkin: return ApplicationController::run.skinsData->selectedSkin == task.skinDataId;
    case NoRivals: return Kills() == 0;
    case NeverSwallowed: return !round.taskData.playerWasKilled;
    case BossLives: return !round.taskData.isBossKilled;
    // Check sets isFailed at the bite itself, before it asks this.
    case LandmarkSpared: return !task.isFailed;
    default: return true;
    }
}

// Walks the bits from the lowest up and stops at the first that doesn't hold. For First |
// NoBoosters, 2 + 128, it asks for the place, then for the boosters; without any bits it is true.
bool DoAllHold(unsigned conditions, const TaskData& task) {
    for (unsigned one = 1; one <= conditions; one <<= 1) {
        if ((conditions & one) && !Holds(static_cast<Condition>(one), task)) return false;
    }
    return true;
}

// The goal itself may follow the round: a rival's points, the levels that a hole has here.
int CountFor(TaskData& task, Counts counts, int slot, const ObjectType* swallowed) {
    const Enemy* const target = round.taskData.TryGetContestTasksTarget(slot);
    switch (counts) {
    case Counts::Nothing: return 0;
    // Adds to the stored score, so each bite must be passed in just once per task. The totals that
    // are read from the round below can be asked for any number of times.
    case Counts::Things: return task.currentScoreTask + (swallowed ? 1 : 0);
    case Counts::ThingsNamed: return task.currentScoreTask + (swallowed && swallowed->IsOfKind(task.typeObject) ? 1 : 0);
    case Counts::ThingsInSecond: return round.collectedObjectsPerLastSecondAmount;
    case Counts::Rivals: return Kills();
    case Counts::Percent: return EatenPercent();
    case Counts::HoleLevel:
        // The last index of the level table: five entries make 4 the goal.
        task.toFinishScoreTask = static_cast<int>(LocalInformation::round.place->scoreInLevel.size()) - 1;
        return round.playerLevel();
    case Counts::Points: return Points();
    case Counts::Boosters: return UsedBoosters();
    case Counts::RivalsOfTarget:
        // Without a target the goal stays as it was last set.
        if (target) task.toFinishScoreTask = round.enemiesKills.Get(*target);
        return Kills();
    case Counts::PointsOfTarget:
        if (target) task.toFinishScoreTask = round.scores.Get(*target);
        return Points();
    }
    return 0;
}

}

// The order matters: a spoiled landmark is noted first, then the count is stored, then the end of
// the round and the other conditions are asked. This way the panel can show progress long before
// the task may be finished.
bool TaskCheckers::Check(TaskData& task, int slot, const ObjectType* swallowed, bool hasGameEnded) {
    const Rule rule = RuleOf(task.taskType);
    if (task.taskType == TaskType::CompleteOnRating) {  // the one that has to get below its goal
        const int place = Ranking::GetLocalPlayerPlace();
        if (task.isFinished && task.currentScoreTask == place) return false;
        task.currentScoreTask = place;
        // With a goal of 4, third place finishes the task and fourth doesn't. It needn't wait for
        // the end of the round, and a later drop in place doesn't take it back here.
        if (place < task.toFinishScoreTask) task.FinishTask();
        return true;
    }
    if ((rule.conditions & LandmarkSpared) && IsLandmark(task, swallowed)) task.isFailed = true;

    if (rule.counts != Counts::Nothing) {
        // CountFor may move the goal, so it has to run before the goal is compared.
        const int count = CountFor(task, rule.counts, slot, swallowed);
        if (task.isFinished && task.currentScoreTask == count) return false;
        // Capped for display, so 23 of 20 is stored as 20.
        task.currentScoreTask = std::min(count, task.toFinishScoreTask);
        if (count < task.toFinishScoreTask) return true;
    }
    if ((rule.conditions & AtEnd) && !hasGameEnded) return false;
    // Holds only during the very bite that swallows the landmark; no later check can make up for
    // it.
    if ((rule.conditions & LandmarkSwallowed) && !IsLandmark(task, swallowed)) return false;
    if (!DoAllHold(rule.conditions, task)) return false;
    task.FinishTask();
    return true;
}

// True, for instance, for FirstPlace_CollectPoints with all its points in second place. A plain
// FirstPlace task counts nothing and never gets here.
bool TaskCheckers::LacksFirstPlace(const TaskData& task) {
    const Rule rule = RuleOf(task.taskType);
    const bool isFull = rule.counts != Counts::Nothing && task.currentScoreTask >= task.toFinishScoreTask;
    return isFull && (rule.conditions & First) && !task.IsFinishedTask() && !Holds(First, task);
}

// Done comes before the conditions, so a finished task can't turn into a failed one. With
// LocationPercent_WithoutBoosters the first booster of his own means Failed, while a FirstPlace
// task in second place is still InProgress.
TaskStatus TaskCheckers::GetStatus(const TaskData& task) {
    if (task.IsFinishedTask()) return TaskStatus::Done;
    return DoAllHold(RuleOf(task.taskType).conditions & lasting, task) ? TaskStatus::InProgress : TaskStatus::Failed;
}

}
