/*
 * Presents the level's tasks as cards, one at a time, with a row of dots beside them. Run is
 * started on each enabling and decides which card comes next: one whose task has just been done or
 * lost goes first, otherwise the unfinished ones take turns. `_shownStatus` holds what the player
 * has been shown, not the actual state; the difference between the two is what tells Run that
 * there is news. OnFrame keeps scores and dots current meanwhile, and when all tasks are shown as
 * done, the cards give way to a closing view.
 */
#include "game/rounds/tasks/active_task_ui.h"

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"
#include "game/rounds/display/task_picture.h"
#include "game/rounds/tasks/task_checkers.h"

namespace game::rounds {

using progress::LevelData;
using progress::MapsDataBase;
using progress::TaskData;

namespace {

constexpr engine::Color dotOpen{1, 1, 1, 0.35f}, dotShown{1, 1, 1, 1}, dotDone{1, 0.82f, 0.29f, 1};

}

void TaskView::Describe(engine::Fields<TaskView>& fields) {
    fields("text", &TaskView::_text).Required();
    fields("picture", &TaskView::_picture).Required();
    fields("progressText", &TaskView::_progressText).Required();
    fields("progressSlider", &TaskView::_progressSlider).Required();
    fields("progressObject", &TaskView::_progressObject).Required();
    fields("star", &TaskView::_star).Required();
    fields("notActiveStar", &TaskView::_notActiveStar).Required();
    fields("lost", &TaskView::_lost).Required();
}

void TaskView::Init(const TaskData& task) {
    progress::TaskNameConnector::ChangeTaskName(task, *_text);
    _picture->Show(task, MapsDataBase::currentMap);
    _hasProgress = IsTaskHaveProgress(task.taskType);
    // With -1, the score on show can't pass for the new task's, and SetTask fills in text and bar.
    _shownScore = -1;
    SetTask(task);
}

// Called in each frame, so it returns at once while neither score nor goal has changed.
void TaskView::SetTask(const TaskData& task) {
    if (task.ShownScore() == _shownScore && task.toFinishScoreTask == _shownGoal) return;
    _shownScore = task.ShownScore();
    _shownGoal = task.toFinishScoreTask;
    _progressText->SetText(task.GetTaskProgressText());
    // 3 of 12 fills a quarter; a goal of 0 would divide by zero and counts as full.
    _progressSlider->SetFill(_shownGoal > 0 ? static_cast<float>(_shownScore) / static_cast<float>(_shownGoal) : 1);
}

void TaskView::SetStatus(TaskStatus status) {
    _star->SetActive(status == TaskStatus::Done);
    _notActiveStar->SetActive(status != TaskStatus::Done);
    _lost->SetActive(status == TaskStatus::Failed);
    _progressObject->SetActive(_hasProgress);
}

// The sign springs up from a fifth of its size and slightly beyond its full one. Unscaled time
// lets it finish while the game is paused.
engine::Routine TaskView::ShowSettled(TaskStatus status) {
    SetStatus(status);
    engine::Transform& sign = (status == TaskStatus::Done ? _star : _lost)->transform;
    sign.SetLocalScale(0.2f);
    co_await engine::ScaleTo(sign, 1, 0.4f).With(engine::Ease::BackOut).Unscaled();
}

engine::Routine TaskView::MakeRoom() {
    _star->SetActive(false);
    _notActiveStar->SetActive(false);
    co_await engine::ScaleTo(transform, 0, 0.5f).With(engine::Ease::BackIn);
}

void ActiveTaskUI::Describe(engine::Fields<ActiveTaskUI>& fields) {
    fields("taskViews", &ActiveTaskUI::_taskViews).Required();
    fields("dots", &ActiveTaskUI::_dots).Required();
    fields("allDoneView", &ActiveTaskUI::_allDoneView).Required();
    fields("waitDuration", &ActiveTaskUI::_waitDuration).Range(0, 60);
    fields("waitDoneDuration", &ActiveTaskUI::_waitDoneDuration).Range(0, 60);
    fields("slideDuration", &ActiveTaskUI::_slideDuration).Range(0, 10);
    fields.Operation("ShowNext", &ActiveTaskUI::ShowNext);
}

// Takes the present states as already shown, so tasks settled earlier aren't announced again. The
// cards stay hidden until Slide brings one in.
void ActiveTaskUI::OnEnabled() {
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskData* const task = MapsDataBase::GetTask(slot);
        _shownStatus[slot] = StatusOf(slot);
        _taskViews.at(slot)->object.SetActive(false);
        if (task) _taskViews[slot]->Init(*task);
        _taskViews[slot]->SetStatus(_shownStatus[slot]);
    }
    _allDoneView->SetActive(false);
    _showedTaskId = -1;
    StartRoutine(Run());
}

void ActiveTaskUI::OnFrame() {
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        if (const TaskData* const task = MapsDataBase::GetTask(slot)) _taskViews[slot]->SetTask(*task);
        // Done outweighs shown. The dot goes by the shown status and thus changes only when the
        // card announces it.
        _dots.at(slot)->SetTint(_shownStatus[slot] == TaskStatus::Done ? dotDone : slot == _showedTaskId ? dotShown : dotOpen);
    }
}

// An empty slot counts as done, which keeps it out of the turns and lets the closing view come.
TaskStatus ActiveTaskUI::StatusOf(int slot) {
    const TaskData* const task = MapsDataBase::GetTask(slot);
    return task ? TaskCheckers::GetStatus(*task) : TaskStatus::Done;
}

// The first slot whose outcome hasn't been shown yet, or -1. A return to being in progress is no
// news.
int ActiveTaskUI::FindSettled() const {
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskStatus now = StatusOf(slot);
        if (now != _shownStatus[slot] && now != TaskStatus::InProgress) return slot;
    }
    return -1;
}

// Searches round from the card on show and tries that card last: with three slots and 1 on show,
// the order is 2, 0, 1. At the start, -1 leads to slot 0. Lost tasks stay in the turns, as only
// done ones are left out.
int ActiveTaskUI::FindNext() const {
    for (int step = 1; step <= LevelData::slots; ++step) {
        const int slot = (_showedTaskId + step) % LevelData::slots;
        if (_shownStatus[slot] != TaskStatus::Done) return slot;
    }
    return -1;
}

engine::Routine ActiveTaskUI::Run() {
    while (FindNext() >= 0) {
        const int settled = FindSettled();
        float left = settled < 0 ? _waitDuration : _waitDoneDuration;
        // Cleared before the slide, so that a skip during it still cuts the wait short.
        _isSkipped = false;
        co_await Slide(settled < 0 ? FindNext() : settled);
        if (settled >= 0) {
            // Read again, because the state may have changed during the slide.
            _shownStatus[settled] = StatusOf(settled);
            co_await _taskViews[settled]->ShowSettled(_shownStatus[settled]);
        }
        // The wait also ends early for fresh news, which the next pass then shows.
        while (left > 0 && !_isSkipped && FindSettled() < 0 && FindNext() >= 0) {
            co_await engine::NextFrame();
            left -= static_cast<float>(engine::Time::FrameTime());
        }
    }
    // If everything was done from the start, no card has been shown and none has to leave.
    if (_showedTaskId >= 0) co_await _taskViews[_showedTaskId]->MakeRoom();
    ShowAllDone();
}

// The shown one leaves upwards, the next one follows from below.
engine::Routine ActiveTaskUI::Slide(int slot) {
    // The only unfinished task comes up again and again; its card just stays.
    if (slot == _showedTaskId) co_return;
    const int before = _showedTaskId;
    _showedTaskId = slot;
    const float height = object.Get<engine::Rectangle>()->Size().y;
    const auto y = [](const engine::Rectangle& each) { return each.AnchoredPosition().y; };
    const auto setY = [](engine::Rectangle& each, float value) { each.SetAnchoredPosition({each.AnchoredPosition().x, value}); };

    auto& next = *_taskViews[slot]->object.Get<engine::Rectangle>();
    next.object.SetActive(true);
    // The first card appears in place; later ones start one height below.
    setY(next, before < 0 ? 0 : -height);
    if (before < 0) co_return;
    auto& last = *_taskViews[before]->object.Get<engine::Rectangle>();
    // Not awaited, so both cards move together. They take equally long, and the old one can be
    // hidden once the new one has arrived.
    engine::TweenTo(last, y, setY, height, _slideDuration).With(engine::Ease::QuadInOut).Unscaled();
    co_await engine::TweenTo(next, y, setY, 0, _slideDuration).With(engine::Ease::QuadInOut).Unscaled();
    last.object.SetActive(false);
}

void ActiveTaskUI::ShowAllDone() {
    if (_showedTaskId >= 0) _taskViews[_showedTaskId]->object.SetActive(false);
    _showedTaskId = -1;
    _allDoneView->SetActive(true);  // with its own animation
    // No card is left to skip to.
    object.Get<engine::Button>()->SetEnabled(false);
}

}
