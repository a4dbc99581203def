/*
 * Shows the calendar as a window and keeps it in step with the stored states. Opening it
 * subscribes to the changed event and fills the cells, and each claim or new day then fills them
 * again through the same method. The remote switch is tested only in Open, so whoever shows the
 * window directly passes it by.
 */
#include "game/rewards/calendar/daily_rewards_popup.h"

#include "engine/events/event_bus.h"
#include "game/rewards/calendar/daily_reward_cell.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/game_events.h"
#include "utilities/animations/do_animation.h"
#include "utilities/windows/windows_service.h"

namespace game::rewards {

using utilities::windows::WindowsService;

bool DailyRewardsPopup::IsEnabledInRemotes() { return services::RSController::RSGetFirebaseBool("isDailyRewardsEnabled"); }

void DailyRewardsPopup::Open() {
    if (IsEnabledInRemotes()) WindowsService::Show<DailyRewardsPopup>();
}

void DailyRewardsPopup::Describe(engine::Fields<DailyRewardsPopup>& fields) {
    fields("cellsHolder", &DailyRewardsPopup::_cellsHolder).Required();
    fields("wave", &DailyRewardsPopup::_wave).Required();
    fields.Operation("Close", &DailyRewardsPopup::Close);
}

void DailyRewardsPopup::Show() {
    DailyRewardsPrefs::changed.Add(this, &DailyRewardsPopup::UpdateVisual);
    // The cells are filled before the window shows and before the wave runs through them.
    UpdateVisual();
    WindowBehavior::Show();
    _wave->Play();
    services::AnalyticsTutorial::Send("DailyBonus_open_tutorial", "Use", fmt::format("{}", DailyPrefs::DaysLogged.Get()));
}

void DailyRewardsPopup::Close() {
    // The analytics event belongs to this way out only; a claimed skin hides the window through
    // the service and sends none.
    WindowsService::Hide<DailyRewardsPopup>();
    services::AnalyticsTutorial::Send("DailyBonus_close_tutorial");
}

// What it has told of a day closes with it.
void DailyRewardsPopup::Hide() {
    engine::EventBus::Broadcast(shell::GameEvents::CloseInfoForm);
    WindowBehavior::Hide();
}

void DailyRewardsPopup::UpdateVisual() {
    const std::vector<RewardState> states = DailyRewardsPrefs::LoadRewardStates();
    // Stores the states as they were worked out, so the text covers each day of the calendar from
    // the first opening on.
    DailyRewardsPrefs::SaveRewardsStates(states);
    // Whole weeks by integer division: 9 logged days give (1 + 1) * 7 = 14, so days from 15 on are
    // faded.
    const int shownDays = (DailyPrefs::DaysLogged.Get() / 7 + 1) * 7;  // the week that is on
    int day = 0;
    _cellsHolder->Show<DailyRewardCell>(states, [&](DailyRewardCell& cell, RewardState state) {
        // The list hands over only the state, so the day is counted along and relies on the cells
        // being filled in order.
        ++day;
        cell.Show(day, state, day > shownDays);
    });
}

}
