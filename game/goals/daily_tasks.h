#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/events/event.h"
#include "game/goals/daily_tasks_base.h"

namespace game::goals {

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

    std::string nameTerm() const { return container->TermOf(data()); }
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

// Three small things to do, others every day. What was done of them outlives the game, not the day.
class DailyTasks {
public:
    static void Initialize();
    static void TryGenerateNewTasks();  // if a new day has come. What wasn't taken is a present on the map
    static const std::vector<DailyTask>& dailyTasks();

    // Something happened that tasks of this kind count.
    static void Count(DailyTaskType type);
    static void OnPlayerAte(const progress::ObjectType& thing);
    static void OnRoundEnd(int skin);

    static bool HasCompletedTasks();
    static bool IsAllCompleted();
    static bool HasAvailableRewards();
    static bool IsClaimedReward(const DailyTask& task);
    static bool IsClaimedMainReward();
    static const progress::Reward& GetBonusForCompletingAllTasks();
    // Gives it, if it waits.
    static void ClaimReward(int slot);
    static void ClaimMainReward();

    // Whoever has seen yesterday's list is counted as having failed what he left open.
    static void SaveLastTimeOpenedDailyTasksMenu();
    static void NextDayTestTools();

    // Completed ones that the player hasn't been told of, the last one first.
    static std::optional<DailyTask> TryGetNextDailyTask();
    inline static engine::Event<> onTaskAddedToStack;

private:
    friend class DailyTask;
    static void OnTaskCompleted(const DailyTask& task);
    static void HandOutRewards();
};

}
