#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "engine/events/event.h"
#include "game/progress/object_type.h"
#include "game/progress/reward.h"

namespace game::goals {

// What a task of the day counts. The names are stored, too.
enum class DailyTaskType {
    AbsorbFoodCount, CompleteAllTasksAtOnce, CompleteEventLevelsCount, CompleteLevelsCount, KillCount, PlayEvent,
    PlayWithSkin, ReachMaxSizeCount, SpinRouletteCount, TakeFirstPlace, UseBoostersCount, UseSuperBoostersCount,
};
engine::EnumNames<DailyTaskType> NamesOf(DailyTaskType);

// One form of a task, as authored: <task goal="60" of="animals" coins="200"/>.
struct DailyTaskData {
    int goal = 1;
    int coins = 0;
    std::string of;  // the things to swallow
    progress::ObjectType things;

    static void Describe(engine::Fields<DailyTaskData>& fields);
};

// All forms of one kind. A day has at most one of them.
struct DailyTaskContainer {
    DailyTaskType type = DailyTaskType::KillCount;
    std::vector<DailyTaskData> tasks;

    static void Describe(engine::Fields<DailyTaskContainer>& fields);
};

class DailyTasksBase : public engine::Asset {
public:
    static constexpr const char* resource = "DailyTasksBase";
    static void Describe(engine::Fields<DailyTasksBase>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    void OnLoaded() override;

    int tasksCount = 3;
    std::vector<progress::Reward> bonusesForCompletingAllTasks;  // one of them, drawn anew each day
    std::vector<DailyTaskContainer> containers;  // saved by their place: append only
};

// One of today's tasks.
class DailyTask {
public:
    DailyTask(int slot, const DailyTaskContainer& container, int variant, int progress, int skin);

    DailyTaskType type() const { return container->type; }
    const DailyTaskData& data() const { return container->tasks[variant]; }
    int slot() const { return _slot; }
    int currentProgress() const { return _currentProgress; }
    int targetProgress() const { return data().goal; }
    int skin() const { return _skin; }  // the one to play with
    bool IsCompleted() const { return _currentProgress >= targetProgress(); }

    std::string nameTerm() const;
    std::string GetSecondParamValue() const;  // the skin's name
    progress::Reward completeBonus() const { return {.coins = data().coins}; }

    void TryIncreaseProgress();

private:
    const DailyTaskContainer* container;
    int variant;
    int _slot;
    int _currentProgress;
    int _skin;
    std::string progressKey;  // written at bites
};

// Three small things to do, others every day. What was done of them outlives the game; the next day it counts no more.
class DailyTasks {
public:
    static void Initialize();
    static void TryGenerateNewTasks();  // if a new day has come
    static const std::vector<DailyTask>& dailyTasks();

    // Something happened that tasks of this kind count.
    static void Count(DailyTaskType type);
    static void OnPlayerAte(const progress::ObjectType& thing);
    static void OnRoundEnd(int skin);

    static bool HasCompletedTasks();
    static bool IsAllCompleted();
    static bool HasAvailableRewards();
    static bool IsClaimedReward(const DailyTask& task);
    static void TaskRewardClaimed(const DailyTask& task);
    static bool IsClaimedMainReward();
    static void MainRewardClaimed();
    static const progress::Reward& GetBonusForCompletingAllTasks();

    // Whoever has seen yesterday's list is counted as having failed what he left open.
    static void SaveLastTimeOpenedDailyTasksMenu();
    static void NextDayTestTools();

    // Completed ones that the player hasn't been told of, the last one first.
    static const DailyTask* TryGetNextCompleted();
    inline static engine::Event<> onTaskAddedToStack;

private:
    friend class DailyTask;
    static void OnTaskCompleted(const DailyTask& task);
};

}

// The element's name is what the tasks count.
template<>
class engine::ValueKindFor<game::goals::DailyTaskContainer> final : public PlainKind<game::goals::DailyTaskContainer> {
public:
    std::string Expected() const override { return "a kind of daily task"; }
    bool Read(const DataValue& from, void* value) const override;
};
