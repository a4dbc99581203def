/*
 * Counts the days on which the menu runs and keeps the calendar's badge up to date. Both start and
 * a change of date while the menu is open lead to CountToday, which compares the stored date with
 * the clock and lets OnNewDay move the counters. Only the start can queue the calendar afterwards.
 * All state but the current day number lies in the preferences, and the badge follows through the
 * changed event.
 */
#include "game/rewards/calendar/daily_log_in_checker.h"

#include <algorithm>

#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/windows/pop_up_controller.h"
#include "utilities/types/date_time_extension.h"

namespace game::rewards {

void DailyLogInChecker::Describe(engine::Fields<DailyLogInChecker>&) {}

void DailyLogInChecker::CountToday() {
    const engine::DateTime now = engine::Calendar::now(), last = DailyPrefs::LoadLastLogInDate();
    // Set whatever the comparison below decides, so that OnFrame comes here once for each change
    // of date and not in every frame.
    today = engine::DayNumber(now);
    const std::chrono::days counted = engine::DayNumber(last);
    // With day 100 counted, day 99 changes nothing and day 101 counts. Day 97 is 3 behind, so the
    // date is stored anew and day 98 counts.
    if (today > counted) OnNewDay();
    // The clock was set back: tomorrow is a new day all the same, but not one that was counted before a flight westwards.
    else if (counted - today > std::chrono::days(1)) DailyPrefs::SaveLastLogInDate(now);
}

void DailyLogInChecker::OnFrame() {
    if (engine::DayNumber(engine::Calendar::now()) != today) CountToday();
}

void DailyLogInChecker::OnStarted() {
    CountToday();
    // Something else came first at the last visit.
    if (!DailyPrefs::IsShownToday.Get() && DailyRewardsPrefs::GetIsRewardNotClaimed()) Queue();
}

void DailyLogInChecker::OnNewDay() {
    const engine::DateTime now = engine::Calendar::now();
    // Needs the old date, so the new one is stored further down. Monday 08:00 to Tuesday 20:00 is
    // 36 hours and goes on with the row; 48 hours or more start again at 1.
    const bool isInARow = now - DailyPrefs::LoadLastLogInDate() < std::chrono::hours(48);
    DailyPrefs::DaysLoggedInARow.Set(isInARow ? DailyPrefs::DaysLoggedInARow.Get() + 1 : 1);
    progress::AchievementController::OnDaysLoggedInARow(DailyPrefs::DaysLoggedInARow.Get());
    const bool isAllClaimed = std::ranges::all_of(DailyRewardsPrefs::LoadRewardStates(), [](RewardState state) {
        return state == RewardState::Claimed;
    });
    if (isAllClaimed) {
        DailyRewardsPrefs::RewardsLoopPassed.Set(DailyRewardsPrefs::RewardsLoopPassed.Get() + 1);
        // Sets the round to its first day, which takes the place of the increment below.
        ResetDaily();
    } else {
        DailyPrefs::DaysLogged.Set(DailyPrefs::DaysLogged.Get() + 1);
    }
    DailyPrefs::SaveLastLogInDate(now);
    DailyPrefs::IsShownToday.Set(false);
    // Comes last, since the listeners read the states and counters again.
    DailyRewardsPrefs::changed();
}

void DailyLogInChecker::ResetDaily() {
    DailyRewardsPrefs::ForgetRewardsStates();
    DailyPrefs::DaysLogged.Set(1);
}

void DailyLogInChecker::OpenCalendar() {
    // Marked before opening, so a calendar that is switched off counts as shown, too.
    DailyPrefs::IsShownToday.Set(true);
    DailyRewardsPopup::Open();
}

void DailyLogInChecker::Queue() {
    shell::PopUpController* const queue = shell::ContextHUB<shell::PopUpController>::TryGet();
    if (!queue) return;
    queue->AddPopUpToTempStack({shell::PopUpPriority::Daily, &DailyLogInChecker::OpenCalendar});
}

void DailyWarningIco::Describe(engine::Fields<DailyWarningIco>& fields) { fields("badge", &DailyWarningIco::badge).Required(); }

void DailyWarningIco::OnStarted() {
    // Leaves before subscribing, so no later change reaches the badge.
    if (!DailyRewardsPopup::IsEnabledInRemotes()) return object.SetActive(false);
    DailyRewardsPrefs::changed.Add(this, &DailyWarningIco::UpdateView);
    UpdateView();
}

void DailyWarningIco::UpdateView() { badge->SetActive(DailyRewardsPrefs::GetIsRewardNotClaimed()); }

}
