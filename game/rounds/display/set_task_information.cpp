/*
 * Shows the level's tasks a second after the start, or hides its object at once if they are not
 * needed.
 */
#include "game/rounds/display/set_task_information.h"

#include "engine/objects/object.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::rounds {

void SetTaskInformation::Describe(engine::Fields<SetTaskInformation>& fields) {
    fields("tasksView", &SetTaskInformation::_tasksView);
}

void SetTaskInformation::OnStarted() {
    // All three must hold: no win so far, at least one line to fill, and no tutorial being played.
    const bool isNeeded = shell::UserStatsPrefs::WinsCount.Get() <= 0 && !_tasksView.empty() && !shell::TutorialController::IsPlayed();
    if (isNeeded) StartRoutine(ShowTasks());
    else object.SetActive(false);
}

engine::Routine SetTaskInformation::ShowTasks() {
    // Real seconds, so the lines are filled even if the round's time stands still.
    co_await engine::RealSeconds(1);
    PauseFormTaskInfoTap::ShowLevelTasks(_tasksView);
}

}
