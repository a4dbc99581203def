/*
 * Runs the pause form from opening to closing and fills its task lines. OnStarted takes a
 * standstill, fades the music and shows the tasks; Close gives the standstill back and lets the
 * form fade out. The music returns only in OnDisabled, if time runs by then. Each task line draws
 * its look from the status that TaskCheckers reports.
 */
#include "game/rounds/display/pause_form_view.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/fades_away.h"
#include "engine/interface/text.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/display/task_progress_bar.h"
#include "game/rounds/local_information.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/tasks/task_checkers.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::rounds {

using services::AnalyticsTutorial;

void PauseFormTaskInfoTap::Describe(engine::Fields<PauseFormTaskInfoTap>& fields) {
    fields("fadeGroup", &PauseFormTaskInfoTap::_fadeGroup).Required();
    fields("taskText", &PauseFormTaskInfoTap::_taskText).Required();
    fields("progressBar", &PauseFormTaskInfoTap::_progressBar).Required();
    fields("inProgressIco", &PauseFormTaskInfoTap::_inProgressIco).Required();
    fields("taskCompletedIco", &PauseFormTaskInfoTap::_taskCompletedIco).Required();
    fields("taskFailedIco", &PauseFormTaskInfoTap::_taskFailedIco).Required();
    fields("starActive", &PauseFormTaskInfoTap::_starActive).Required();
}

void PauseFormTaskInfoTap::ShowLevelTasks(const std::vector<engine::Ref<PauseFormTaskInfoTap>>& lines) {
    const auto tasks = progress::MapsDataBase::GetTasks();
    for (std::size_t i = 0; i < lines.size(); ++i) {
        // Lines without a task are hidden, and tasks beyond the last line aren't shown.
        lines[i]->object.SetActive(i < tasks.size());
        if (i >= tasks.size()) continue;
        lines[i]->SetTaskData(*tasks[i], progress::IsTaskHaveProgress(tasks[i]->taskType));
    }
}

void PauseFormTaskInfoTap::SetTaskData(const progress::TaskData& task, bool showProgressBar) {
    progress::TaskNameConnector::ChangeTaskName(task, *_taskText);
    const TaskStatus status = TaskCheckers::GetStatus(task);
    const bool isDone = status == TaskStatus::Done, isFailed = status == TaskStatus::Failed;
    if (showProgressBar) _progressBar->Show(task, TaskCheckers::LacksFirstPlace(task));
    else _progressBar->Hide();

    // Done and failed tasks are both dimmed, but only a done one gets the star.
    _fadeGroup->SetAlpha(isDone || isFailed ? _COMPLETED_TASK_ALPHA : 1);
    _inProgressIco->SetActive(!isDone && !isFailed);
    _taskCompletedIco->SetActive(isDone);
    _taskFailedIco->SetActive(isFailed);
    _starActive->SetActive(isDone);
}

void PauseFormView::Describe(engine::Fields<PauseFormView>& fields) {
    fields("retryButtons", &PauseFormView::_retryButtons);
    fields("tasksView", &PauseFormView::_tasksView);
}

void PauseFormView::ConnectManager(GameManager& manager) {
    // The buttons get their manager from here, so this has to happen before one of them is used.
    for (const engine::Ref<RetryButton>& button : _retryButtons) button->Initialize(manager);
}

void PauseFormView::OnStarted() {
    // Held in an optional, so that Close can end it before the form itself is gone.
    _standstill.emplace();
    RoundMusic::FadeBackMusic(false);
    shell::AudioSystemExtension::Play(shell::ApplicationController::run.soundsController->uiSounds.moveInfoBack);
    ToStartState();
    AnalyticsTutorial::Send("Pause_open_tutorial");
}

// The tutorial, free play and events have no story tasks.
void PauseFormView::ToStartState() {
    if (LocalInformation::round.isLevel() && !shell::TutorialController::IsPlayed()) PauseFormTaskInfoTap::ShowLevelTasks(_tasksView);
}

void PauseFormView::Close() {
    // Comes before the fading, so that the form's own standstill is over when OnDisabled looks at
    // the time scale.
    _standstill.reset();
    AnalyticsTutorial::Send("Pause_close_tutorial");
    // If another form has been registered meanwhile, its entry must stay.
    if (LocalInformation::display.pauseForm.Get() == this) LocalInformation::display.pauseForm = nullptr;
    engine::FadesAway::End(object);
}

// An offer that it has covered stays silent, as does the level before the first tap.
void PauseFormView::OnDisabled() {
    // If time is still held at 0 by something else, the music stays faded.
    if (engine::Time::Scale() > 0) RoundMusic::UnFadeBackMusic();
}

}
