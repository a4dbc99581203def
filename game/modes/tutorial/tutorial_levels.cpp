/*
 * Puts two tutorials behind one interface, so that screens and rounds needn't know which one is
 * running. The two subclasses keep no data of their own: one passes its calls on to the
 * TutorialController, the other to the statics of FirstTutorialHandler, while tasks and places
 * come from the container's asset. The base class builds on those calls: it cuts the configured
 * tasks to what a level may have, turns them into lines for a screen, and adds stars when one is
 * done. OfPlayer is the way in, and its answer depends on the state at that moment.
 */
#include "game/modes/tutorial/tutorial_levels.h"

#include <algorithm>

#include "game/modes/tutorial/first_tutorial.h"
#include "game/money/stars.h"
#include "game/rounds/display/task_info_tab.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::modes {

using shell::TutorialController;

namespace {

TutorialModesContainer& Container() { return TutorialModesContainer::LoadFromResources(); }

// Null when there is no controller. StagedLevels uses the result unchecked and relies on OfPlayer,
// which hands that object out only after it has found a controller with an active tutorial.
TutorialController* Controller() {
    return shell::ContextHUB<TutorialController>::TryGet();
}

class StagedLevels final : public TutorialLevels {
public:
    bool IsSelected() const override { return Controller()->isTutorialLocationSelected; }
    void Select(bool isSelected) override { Controller()->SelectTutorialLocationMap(isSelected); }
    int Count() const override { return TutorialController::LEVELS_COUNT; }
    int GetLastUnlocked() const override { return Controller()->GetLastUnlockedLevel(); }
    int GetCurrent() const override { return Controller()->data.currentLevelId; }
    void SetCurrent(int level) override { Controller()->SetCurrentLevel(level); }
    bool LeadsOn(int) const override { return false; }  // its stages do
    // The order is built anew for each call, so the entry is returned by value. A level outside
    // the list makes at() throw.
    TutorialModeParameter GetMode(int level) const override { return Container().GetDefaultModeParameters().at(level); }
    bool IsTaskComplete(int level, int task) const override { return Controller()->IsTaskComplete(level, task); }
    bool IsTaskRewardGot(int level, int task) const override { return Controller()->IsTaskRewardGot(level, task); }

protected:
    int LocationId() const override { return Controller()->data.currentLocationId; }
    int MostTasks() const override { return 3; }
    void SaveCompleteTask(int level, int task) override { Controller()->SaveCompleteTask(level, task); }
    void SaveIsTaskRewardGot(int level, int task) override { Controller()->SaveIsTaskRewardGot(level, task); }
};

class FirstLevels final : public TutorialLevels {
    using Handler = FirstTutorialHandler;

public:
    bool IsSelected() const override { return Handler::isSelected(); }
    void Select(bool isSelected) override { Handler::SelectTutorial(isSelected); }
    int Count() const override { return Handler::LEVELS_COUNT; }
    // The count of finished tasks doubles as the index of the next level: after two it is 2, the
    // third level. After all five it would be 5, so it is held at 4, the last one.
    int GetLastUnlocked() const override { return std::min(Handler::CompletedTasksCount(), Handler::LEVELS_COUNT - 1); }
    int GetCurrent() const override { return Handler::currentLevel(); }
    void SetCurrent(int level) override { Handler::SetCurrentLevel(level); }
    bool LeadsOn(int level) const override { return level == Handler::LEVELS_COUNT - 1 && IsCompleted(level); }
    TutorialModeParameter GetMode(int level) const override { return Handler::GetLevelMode(level); }
    // Relies on the order of TaskUIStates: Claimed has to come after Claim, so that a task stays
    // complete once its reward is taken.
    bool IsTaskComplete(int level, int) const override { return Handler::GetTaskState(level) >= TaskUIStates::Claim; }
    bool IsTaskRewardGot(int level, int) const override { return Handler::GetTaskState(level) == TaskUIStates::Claimed; }

protected:
    int LocationId() const override { return Handler::currentLocationId(); }
    int MostTasks() const override { return 1; }
    // A level has a single task, so finishing it also moves the tutorial on: the next level opens,
    // and the last one ends the tutorial as a whole.
    void SaveCompleteTask(int level, int) override {
        Handler::SetTaskState(level, TaskUIStates::Claim);
        Handler::OpenNextTutorialLevel(level);
        if (level == Handler::LEVELS_COUNT - 1) Handler::Complete();
    }
    void SaveIsTaskRewardGot(int level, int) override { Handler::SetTaskState(level, TaskUIStates::Claimed); }
};

}

// Both objects are static and stay the property of this function, so callers must not delete them.
// An active staged tutorial goes before the first one, even if that is enabled too.
TutorialLevels* TutorialLevels::OfPlayer() {
    static StagedLevels staged;
    static FirstLevels first;
    const TutorialController* const controller = Controller();
    if (controller && controller->isTutorialActive) return &staged;
    return FirstTutorialHandler::isEnable() ? &first : nullptr;
}

std::span<const TutorialTaskConfig> TutorialLevels::GetTasks(int level) const {
    const TutorialTasks* const tasks = Container().GetTasks(GetMode(level).mode);
    if (!tasks) return {};
    const std::span<const TutorialTaskConfig> all = tasks->taskConfigs;
    // first() must not be asked for more than there is, hence the smaller number: two configured
    // tasks with a limit of three give two, three with a limit of one give one. The span points
    // into the asset and copies nothing.
    return all.first(std::min(all.size(), static_cast<std::size_t>(MostTasks())));
}

std::vector<rounds::TutorialTask> TutorialLevels::ShowTasks(int level) {
    std::vector<rounds::TutorialTask> lines;
    for (const TutorialTaskConfig& task : GetTasks(level)) {
        // The number of lines so far is the index of this task, taken before its own line is
        // added. The callback keeps this index and the level, and saves that the reward was taken;
        // it doesn't hand the reward out.
        const int id = static_cast<int>(lines.size());
        lines.push_back({task.taskTerm.term, task.taskParameter, task.taskReward, IsTaskComplete(level, id), IsTaskRewardGot(level, id),
                         [this, level, id] { SaveIsTaskRewardGot(level, id); }});
    }
    return lines;
}

// Tasks beyond the level's own and tasks already done are turned away first, so repeated calls
// from a round add no second star. The state is saved before the stars are added.
void TutorialLevels::CompleteTask(int level, int task) {
    if (task >= static_cast<int>(GetTasks(level).size()) || IsTaskComplete(level, task)) return;
    SaveCompleteTask(level, task);
    money::Stars::global->Add(1);
    money::Stars::location->AddTutorial(1);
}

const TutorialLocationParameter& TutorialLevels::GetLocation() const { return Container().GetCurrentParameters(LocationId()); }

}
