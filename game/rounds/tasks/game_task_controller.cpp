#include "game/rounds/tasks/game_task_controller.h"

#include <algorithm>

#include "engine/physics/collider.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/leftover_pointer.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/display/task_picture.h"
#include "game/rounds/food/obj_score.h"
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

namespace {

engine::Object* CrossOut(ObjScore& landmark, const engine::Ref<engine::Object>& cross) {
    constexpr float smallest = 3, largest = 9;  // of a statue, and of a town hall
    const auto* const box = landmark.object.Get<engine::BoxCollider>();
    const float scale = std::clamp(landmark.size / 2, smallest, largest);
    const float height = box ? std::max(box->Size().y - scale, 0.0f) : 0;
    engine::Object* const mark = shell::MakeFrom(cross, landmark.transform.Position() + engine::Vec3(0, height, 0), &landmark.object);
    if (mark) mark->transform.SetLocalScale(scale);
    return mark;
}

}

void GameTaskController::StartLevel() {
    if (_isStarted || !LocalInformation::player) return;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskData* const task = MapsDataBase::GetTask(slot);
        _taskCheck[slot] = task && task->isCompleted;
        if (task && !task->isCompleted && task->typeObject.IsUnique()) MarkLandmark(slot);
    }
    _firstAnew.reset();
    if (_taskCheck[0]) _firstAnew.emplace(*MapsDataBase::GetTask(0)).ResetProgress();
    _isStarted = true;
}

// It is easily missed among all the others: its picture leads there and stays above it until the player has it. One that is
// to be left alone has a cross instead.
void GameTaskController::MarkLandmark(int slot) {
    const TaskData& task = *MapsDataBase::GetTask(slot);
    const shell::PrefabsContainer& prefabs = *LocalInformation::round.place->prefabsContainer;
    const auto isMeant = [&](const FoodModel& model) {
        return model.food && model.food->thisType.uniqueObjectType == task.typeObject.uniqueObjectType;
    };
    const auto model = std::ranges::find_if(LocalInformation::round.foodModels, isMeant);
    if (model == LocalInformation::round.foodModels.end()) return;
    if (task.taskType == progress::TaskType::DontEatUniqueObject) {
        _landmarks[slot].mark = CrossOut(*model->food, prefabs.sparedIndicator);
    } else if (auto* const pointer = LocalInformation::display.Show<LeftoverPointer>(prefabs.leftoverPointer)) {
        pointer->PointAt(*model->food, TaskPicture::Of(task, MapsDataBase::currentMap));
        _landmarks[slot].pointer = pointer;
    }
}

void GameTaskController::ForgetLandmark(int slot) {
    const auto [mark, pointer] = std::exchange(_landmarks[slot], {});
    if (mark) engine::Destroy(mark.Get());
    if (pointer) engine::Destroy(&pointer->object);
}

void GameTaskController::RefreshProgressTasks(const progress::ObjectType* swallowed, bool hasGameEnded) {
    StartLevel();
    if (!_isStarted) return;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        TaskData* const task = MapsDataBase::GetTask(slot);
        if (!task || (_taskCheck[slot] && task->IsFinishedTask())) continue;
        TaskCheckers::Check(*task, slot, swallowed, hasGameEnded);
        if (task->IsFinishedTask() || task->isFailed) ForgetLandmark(slot);
        if (!task->IsFinishedTask()) continue;
        ShowFinalMessageMapTask(slot);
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
    if (hasGameEnded) SendQuestsAnalytics();
}

void GameTaskController::OnBoosterUsed(shell::BoosterType type) {
    ++LocalInformation::round.usedBoosters[type];
    boosterUsed(type);
}

void GameTaskController::CompleteAllTasks() {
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
        services::AnalyticsTutorial::Send(fmt::format("Quest_{}_failed_tutorial", slot + 1), "Use",
                                          fmt::format("{}_from_{}_to_{}", utilities::types::EnumName(task->taskType).ToString(),
                                                      task->currentScoreTask, task->toFinishScoreTask));
    }
}

void GameTaskController::ResetActor() {
    HideMessage();
    for (int slot = 0; slot < LevelData::slots; ++slot) ForgetLandmark(slot);
}

void GameTaskController::HideMessage() {
    if (_finalMessage) engine::Destroy(_finalMessage.Get());
    _finalMessage = nullptr;
}

void GameTaskController::OnDestroyed() { HideMessage(); }

}
