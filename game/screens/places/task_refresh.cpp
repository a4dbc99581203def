/*
 * Lets the player start the tasks and skins over once the total of completed tasks reaches the
 * goal in the run's settings. Show fills the window from that total and that goal.
 * RefreshTasksAndSkins then tests the goal again, hides the window and hands StartReset to the
 * change of map, which does the real work. The mark on the door uses the same test, so door and
 * window agree.
 */
#include "game/screens/places/task_refresh.h"

#include <algorithm>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "game/progress/location_tasks_refresh.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/start_game.h"
#include "game/services/analytics_controller.h"
#include "game/shell/names/gpgs_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/skins/skins_data_base.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using game::services::AnalyticsController;
using game::shell::UserStatsPrefs;

namespace game::screens {

namespace {

int Goal() { return shell::ApplicationController::run.goalResetTasks; }
bool IsReached() { return UserStatsPrefs::TotalCompletedTasksCount.Get() >= Goal(); }

// Takes each skin by reference, so the levels drop in the shared data itself, which is saved once
// after the loop.
void ResetSkins() {
    skins::SkinsDataBase& skins = skins::SkinsDataBase::LoadFromResources();
    for (skins::BaseSkin& skin : skins.data) skin.ResetLevel();
    skins.SaveData();
}

// Behind the closed cover, as the menu shows what changes.
Routine StartReset() {
    AnalyticsController::Send("TaskRefresh", "Action", "DoRefresh");
    progress::LocationTasksRefresh::ResetAllTasks();
    ResetSkins();
    // Raised before the leaderboard is told, so the first reset reports 1 and not 0.
    UserStatsPrefs::ResetsCount.Set(UserStatsPrefs::ResetsCount.Get() + 1);
    shell::GPGSController::SendResultToLeaderboard(UserStatsPrefs::ResetsCount.Get(), shell::GPGSIds::leaderboard_resets_count);
    co_return;
}

}

void TaskRefresh::Describe(Fields<TaskRefresh>& fields) {
    fields("button", &TaskRefresh::_button).Required();
    fields("ico", &TaskRefresh::_ico).Required();
    fields("label", &TaskRefresh::_label).Required();
    fields("bar", &TaskRefresh::_bar).Required();
    fields("countText", &TaskRefresh::_countText).Required();
    fields.Operation("RefreshTasksAndSkins", &TaskRefresh::RefreshTasksAndSkins);
}

void TaskRefresh::Show() {
    WindowBehavior::Show();
    const int completed = UserStatsPrefs::TotalCompletedTasksCount.Get();
    // Status is how many whole goals are done: 120 tasks with a goal of 50 give 2. A goal of 0
    // reports 0 instead of dividing by it.
    const AnalyticsController::Parameter parameters[] = {{"Action", "OpenMenu"},
                                                         {"Status", std::int64_t(Goal() > 0 ? completed / Goal() : 0)}};
    AnalyticsController::Send("TaskRefresh", parameters);
    _button->SetInteractable(IsReached());
    _button->object.Get<Image>()->SetAlpha(IsReached() ? 1 : 0.4f);
    for (const Ref<Graphic>& part : {_ico, _label}) part->SetAlpha(IsReached() ? 1 : 0.6f);
    // At least 1 wide, so that a goal of 0 leaves the bar a range.
    _bar->SetRange(0, static_cast<float>(std::max(Goal(), 1)));
    _bar->SetValue(static_cast<float>(completed));
    _countText->SetText(fmt::format("{}/{}", completed, Goal()));
}

void TaskRefresh::RefreshTasksAndSkins() {
    if (!IsReached()) return;
    utilities::windows::WindowsService::Hide<TaskRefresh>();
    // The target is the current map: the change is wanted for the reset that goes with it.
    rounds::StartGame::ChangeActiveMap(progress::MapsDataBase::currentMap, StartReset());
}

void ResetShowWarningIco::Describe(Fields<ResetShowWarningIco>& fields) { fields("mark", &ResetShowWarningIco::mark).Required(); }

void ResetShowWarningIco::OnEnabled() { mark->SetActive(IsReached()); }

}
