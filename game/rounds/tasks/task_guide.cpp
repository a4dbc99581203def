/*
 * Shows a pointer to food that an open AbsorbObjects task asks for, when the player has gone
 * without it for too long. Watch looks four times a second; a new task or a changed count removes
 * the pointer and restarts both clocks, seenAt and foundAt. Look moves the sight clock on and
 * picks the nearest thing, and PointAt creates or redirects the pointer.
 */
#include "game/rounds/tasks/task_guide.h"

#include "engine/drawing/camera.h"
#include "engine/time/time.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/leftover_pointer.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/display/task_picture.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/tasks/task_checkers.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

using progress::MapsDataBase;
using progress::TaskData;

namespace {

float FromPlayer(const ObjScore& thing) {
    return glm::distance(thing.transform.Position(), LocalInformation::player->transform.Position());
}

}

void TaskGuide::Describe(engine::Fields<TaskGuide>& fields) {
    fields("unseenFor", &TaskGuide::unseenFor).Range(0, 1000);
    fields("unfoundFor", &TaskGuide::unfoundFor).Range(0, 1000);
}

void TaskGuide::OnStarted() {
    StartTimer::onPlay.Add(this, &TaskGuide::Begin);
    StartRoutine(Watch());
}

const TaskData* TaskGuide::CountingTask() {
    const Round& round = LocalInformation::round;
    if (!round.isLevel() || round.end || !LocalInformation::player) return nullptr;
    for (int slot = 0; slot < progress::LevelData::slots; ++slot) {
        const TaskData* const task = MapsDataBase::GetTask(slot);
        if (!task || task->isCompleted || task->taskType != progress::TaskType::AbsorbObjects) continue;
        if (TaskCheckers::GetStatus(*task) == TaskStatus::InProgress) return task;
    }
    return nullptr;
}

// Forgetting the task makes the next look in Watch restart the clocks, even if the new round has
// the same task.
void TaskGuide::Begin() {
    Rest();
    followed = nullptr;
}

engine::Routine TaskGuide::Watch() {
    for (;;) {
        co_await engine::Seconds(0.25);
        const TaskData* const task = CountingTask();
        if (task != followed || (task && task->currentScoreTask != count)) {
            Rest();
            followed = task;
            count = task ? task->currentScoreTask : 0;
            seenAt = foundAt = engine::Time::Game();
        }
        if (task) Look(*task);
    }
}

void TaskGuide::Look(const TaskData& task) {
    const engine::Camera* const camera = engine::Camera::Main();
    if (!camera) return;
    const double now = engine::Time::Game();
    ObjScore* nearest = nullptr;
    for (const FoodModel& model : LocalInformation::round.foodModels) {
        if (!model.isLive || !model.food || !model.food->thisType.IsOfKind(task.typeObject)) continue;
        // Things too big for the hole count neither as seen nor as a goal.
        if (model.food->foodLevel > LocalInformation::round.playerLevel()) continue;
        if (camera->Sees(model.food->transform.Position())) seenAt = now;
        if (!nearest || FromPlayer(*model.food) < FromPlayer(*nearest)) nearest = model.food.Get();
    }
    // With 4 and 12 seconds: after a find at 100 and a last sight at 103, the pointer comes at
    // 107. If such things stay in view all the time, it comes at 112.
    const bool isLost = now - std::max(seenAt, foundAt) >= unseenFor || now - foundAt >= unfoundFor;
    // Once shown, the pointer stays even when things come into view; only Rest takes it away.
    if (pointer || isLost) PointAt(nearest, task);
}

// It stays with one thing, unless another is much nearer: an arrow that hesitates between two leads to none.
void TaskGuide::PointAt(ObjScore* thing, const TaskData& task) {
    constexpr float muchNearer = 0.6f;
    if (!thing) return Rest();
    // With the goal 10 away, another thing must be within 6 to take over. A goal that is gone or
    // inactive is given up at once.
    if (pointer && goal && goal->isActive && FromPlayer(*thing) > FromPlayer(*goal) * muchNearer) return;
    const auto& look = LocalInformation::round.place->prefabsContainer->leftoverPointer;
    if (!pointer) pointer = LocalInformation::display.Show<LeftoverPointer>(look);
    if (!pointer) return;
    goal = thing;
    pointer->PointAt(*thing, TaskPicture::Of(task, MapsDataBase::currentMap));
}

void TaskGuide::Rest() {
    if (pointer) engine::Destroy(&pointer->object);
    pointer = nullptr;
}

}
