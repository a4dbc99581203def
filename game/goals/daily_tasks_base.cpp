/*
 * Reads, checks and prepares the authored list from which daily tasks are drawn. Each container
 * element goes through Read, which takes the kind from the element's name and leaves the other
 * fields to Describe. OnLoaded then resolves the things to eat, and Validate gathers problems in
 * the data as texts.
 */
#include "game/goals/daily_tasks_base.h"

#include <algorithm>

#include "engine/localisation/localisation.h"
#include "utilities/types/enum_name.h"

namespace game::goals {

using utilities::types::EnumName;
using enum DailyTaskType;

// These names serve as element names in the data, as parts of text terms and in the keys of stored
// counts, so renaming one touches all three.
engine::EnumNames<DailyTaskType> NamesOf(DailyTaskType) {
    return {{"AbsorbFoodCount", AbsorbFoodCount}, {"CompleteAllTasksAtOnce", CompleteAllTasksAtOnce},
            {"CompleteEventLevelsCount", CompleteEventLevelsCount}, {"CompleteLevelsCount", CompleteLevelsCount},
            {"KillCount", KillCount}, {"PlayEvent", PlayEvent}, {"PlayWithSkin", PlayWithSkin},
            {"ReachMaxSizeCount", ReachMaxSizeCount}, {"SpinRouletteCount", SpinRouletteCount},
            {"TakeFirstPlace", TakeFirstPlace}, {"UseBoostersCount", UseBoostersCount},
            {"UseSuperBoostersCount", UseSuperBoostersCount}};
}

void DailyTaskData::Describe(engine::Fields<DailyTaskData>& fields) {
    // A goal of 0 would be met before the first step, and such a task would never be announced as
    // completed.
    fields("goal", &DailyTaskData::goal).Range(1, 10000).Required();
    fields("coins", &DailyTaskData::coins).Range(1, 100000).Required();
    fields("of", &DailyTaskData::of);
}

// The kind isn't listed here, because it comes from the element's name.
void DailyTaskContainer::Describe(engine::Fields<DailyTaskContainer>& fields) {
    fields("excludedTasks", &DailyTaskContainer::excludedTasks);
    fields("", &DailyTaskContainer::tasks);
}

std::string DailyTaskContainer::TermOf(const DailyTaskData& task) const {
    // For food of "animals" this is ObjectsTasks_v2/Collect_animals, for KillCount it is
    // ObjectsTasks_v2/Daily/KillCount.
    return type == AbsorbFoodCount ? "ObjectsTasks_v2/Collect_" + task.of : "ObjectsTasks_v2/Daily/" + EnumName(type).ToString();
}

void DailyTasksBase::Describe(engine::Fields<DailyTasksBase>& fields) {
    fields("tasksCount", &DailyTasksBase::tasksCount).Range(1, 10);
    fields("bonusesForCompletingAllTasks", &DailyTasksBase::bonusesForCompletingAllTasks).Required();
    fields("containers", &DailyTasksBase::containers).Required();
}

void DailyTasksBase::Validate(std::vector<std::string>& problems) const {
    const auto kinds = static_cast<int>(containers.size());
    // A container is drawn at most once a day, so 2 of them can't fill 3 slots.
    if (kinds < tasksCount) problems.push_back(fmt::format("Only {} kinds of tasks for a day", kinds));
    for (const DailyTaskContainer& container : containers) {
        const std::string kind = EnumName(container.type).ToString(), place = At("containers/" + kind);
        if (container.tasks.empty()) problems.push_back(fmt::format("{}: {} has no task", place, kind));
        for (const DailyTaskData& task : container.tasks) {
            const std::string term = container.TermOf(task);
            if (!engine::Localisation::HasTerm("en", term)) problems.push_back(fmt::format("{}: no text {}", place, term));
        }
    }
}

void DailyTasksBase::OnLoaded() {
    for (DailyTaskContainer& container : containers) {
        // Resolved once here, so that OnPlayerAte needn't look up a name at each bite.
        for (DailyTaskData& task : container.tasks) task.things = progress::ObjectType::Named(task.of);
    }
}

}

bool engine::ValueKindFor<game::goals::DailyTaskContainer>::Read(const DataValue& from, void* value) const {
    const auto type = from.IsElement() ? utilities::types::ValueNamed<game::goals::DailyTaskType>(from.Element().name()) : std::nullopt;
    // An unknown name is refused before anything is written to the container.
    if (!type) return false;
    auto& container = *static_cast<game::goals::DailyTaskContainer*>(value);
    container.type = *type;
    DescriptionOf<game::goals::DailyTaskContainer>().Read(from, &container);
    return true;
}
