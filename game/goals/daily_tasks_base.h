#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"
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
    std::vector<DailyTaskType> excludedTasks;  // it isn't drawn on a day that can have one of these

    std::string TermOf(const DailyTaskData& task) const;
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

}

// The element's name is what the tasks count.
template<>
class engine::ValueKindFor<game::goals::DailyTaskContainer> final : public PlainKind<game::goals::DailyTaskContainer> {
public:
    std::string Expected() const override { return "a kind of daily task"; }
    bool Read(const DataValue& from, void* value) const override;
};
