/*
 * Checks the level's tasks against the round and brings up a message for one that has just been
 * finished. Each check first calls StartLevel, which takes stock once a round and does nothing
 * until there is a player; PostResetActor lets the next check take stock anew. TaskCheckers holds
 * the rules and changes the tasks of MapsDataBase in place. A first task that was done before is
 * also followed on a separate copy, from which IsFirstTaskReached answers.
 */
#include "game/rounds/tasks/game_task_controller.h"

#include <algorithm>

#include "game/progress/maps_data_base.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/tasks/task_checkers.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/prefabs_container.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using progress::LevelData;
using progress::MapsDataBase;
using progress::TaskData;

void GameTaskController::StartLevel() {
    if (_isStarted || !LocalInformation::player) return;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskData* const task = MapsDataBase::GetTask(slot);
        _taskCheck[slot] = task && task->isCompleted;
    }
    _firstAnew.reset();
    // A copy, so that its progress can start from nothing while the task in MapsDataBase keeps its
    // own.
    if (_taskCheck[0]) _firstAnew.emplace(*MapsDataBase::GetTask(0)).ResetProgress();
    _isStarted = true;
}

void GameTaskController::RefreshProgressTasks(const progress::ObjectType* swallowed, bool hasGameEnded) {
    StartLevel();
    if (!_isStarted) return;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        TaskData* const task = MapsDataBase::GetTask(slot);
        // A finished task is passed over only once its message was shown or if it was done before.
        // Otherwise it comes round again, so that a message held back by another one gets its
        // turn.
        if (!task || (_taskCheck[slot] && task->IsFinishedTask())) continue;
        TaskCheckers::Check(*task, slot, swallowed, hasGameEnded);
        if (task->IsFinishedTask()) ShowFinalMessageMapTask(slot);
    }
    if (!IsFirstTaskReached()) TaskCheckers::Check(*_firstAnew, 0, swallowed, hasGameEnded);
}

void GameTaskController::RefreshCompleteTasks(bool hasGameEnded) {
    StartLevel();
    if (!_isStarted || LocalInformation::round.isFree) return;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        TaskData* const task = MapsDataBase::GetTask(slot);
        if (!task) continue;
        if (task->isCompleted) task->FinishTask();
        else TaskCheckers::Check(*task, slot, nullptr, hasGameEnded);
    }
    if (!IsFirstTaskReached()) TaskCheckers::Check(*_firstAnew, 0, nullptr, hasGameEnded);
    // After the checks above, since the report reads their final counts.
    if (hasGameEnded) SendQuestsAnalytics();
}

void GameTaskController::OnBoosterUsed(shell::BoosterType type) {
    ++LocalInformation::round.usedBoosters[type];
    boosterUsed(type);
}

void GameTaskController::CompleteAllTasks() {
    // Before the loop touches the tasks, so that _taskCheck keeps what was done in earlier rounds.
    StartLevel();
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        if (const TaskData* const task = MapsDataBase::GetTask(slot); task && !task->isCompleted) MapsDataBase::CompleteTask(slot);
    }
    RefreshCompleteTasks(false);
}

// Two that are finished by the same bite speak one after the other: the second asks again with the next check.
void GameTaskController::ShowFinalMessageMapTask(int slot) {
    if (_finalMessage) return;
    _finalMessage = RoundMessage::Praise(*MapsDataBase::GetTask(slot));
    // Without a message the mark stays off, and the next check asks again.
    if (_finalMessage) _taskCheck[slot] = true;
}

void GameTaskController::SendQuestsAnalytics() const {
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskData* const task = MapsDataBase::GetTask(slot);
        if (!task) continue;
        if (task->isFinished) {
            services::AnalyticsTutorial::Send(fmt::format("Quest_{}_complete_tutorial", slot + 1));
            continue;
        }
        // Slots count from 0, quests from 1: slot 1 that stopped at 7 of 20 goes out as
        // Quest_2_failed_tutorial, with a value that ends in _from_7_to_20.
        services::AnalyticsTutorial::Send(fmt::format("Quest_{}_failed_tutorial", slot + 1), "Use",
                                          fmt::format("{}_from_{}_to_{}", utilities::types::EnumName(task->taskType).ToString(),
                                                      task->currentScoreTask, task->toFinishScoreTask));
    }
}

void GameTaskController::HideMessage() {
    if (_finalMessage) engine::Destroy(_finalMessage.Get());
    _finalMessage = nullptr;
}

void GameTaskController::OnDestroyed() { HideMessage(); }

}
