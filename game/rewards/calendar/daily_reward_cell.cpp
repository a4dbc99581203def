/*
 * Shows one day of the calendar and hands out its reward. Show binds the cell to a day, and
 * touches then go either to the claim or to an explanation of what is still to come. A claim runs
 * through the reward's own Claim, whose callback marks the day as taken in the preferences and
 * raises the changed event. That callback may come at once or after a pop-up, so it carries the
 * day with it and does not rely on the cell.
 */
#include "game/rewards/calendar/daily_reward_cell.h"

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"
#include "engine/localisation/localisation.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/cards/unlocking_bonuses.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/windows/info_popup.h"
#include "utilities/windows/windows_service.h"

namespace game::rewards {

using utilities::windows::WindowsService;

void DailyRewardCell::Describe(engine::Fields<DailyRewardCell>& fields) {
    fields("card", &DailyRewardCell::_card).Required();
    fields("dayText", &DailyRewardCell::_dayText).Required();
    fields("icon", &DailyRewardCell::_icon).Required();
    fields("fadedAlpha", &DailyRewardCell::_fadedAlpha).Range(0, 1);
    fields("closedState", &DailyRewardCell::_closedState).Required();
    fields("closedFadedState", &DailyRewardCell::_closedFadedState).Required();
    fields("specialState", &DailyRewardCell::_specialState).Required();
    fields("availableState", &DailyRewardCell::_availableState).Required();
    fields("todayState", &DailyRewardCell::_todayState).Required();
    fields("claimedState", &DailyRewardCell::_claimedState).Required();
}

void DailyRewardCell::OnCreated() {
    // The button has to sit on the same object as this component. Both handlers look up the stored
    // state again instead of relying on what was last drawn.
    auto& button = *object.Get<engine::Button>();
    button.clicked.Add(this, &DailyRewardCell::GetReward);
    button.refused.Add(this, &DailyRewardCell::Explain);
}

void DailyRewardCell::Show(int day, RewardState state, bool isFaded) {
    const DailyRewardsBase& base = DailyRewardsBase::LoadFromResources();
    _day = day;
    // Days count from 1 and the list from 0, so day 1 is entry 0. A day outside the list makes
    // at() throw.
    _card->Show(base.all.at(day - 1)->GetLook());
    _dayText->SetParameter("$", fmt::format("{}", day));
    _icon->SetAlpha(isFaded || state == RewardState::Claimed ? _fadedAlpha : 1);

    const bool isClosed = state == RewardState::Closed, isSpecial = base.IsSpecial(day);
    // These six conditions exclude each other, so one object shows for each state. A special
    // closed day keeps its own look even when it is faded: with a rate of 7, day 14 is special in
    // whatever week it is seen.
    _closedState->SetActive(isClosed && !isFaded && !isSpecial);
    _closedFadedState->SetActive(isClosed && isFaded && !isSpecial);
    _specialState->SetActive(isClosed && isSpecial);
    _availableState->SetActive(state == RewardState::Available);
    _todayState->SetActive(state == RewardState::Today);
    _claimedState->SetActive(state == RewardState::Claimed);
    object.Get<engine::Button>()->SetInteractable(state == RewardState::Available || state == RewardState::Today);
}

// What a day to come will bring, and when.
void DailyRewardCell::Explain() {
    // A day that can be taken, or has been, needs no explanation.
    if (DailyRewardsPrefs::LoadRewardStates().at(_day - 1) != RewardState::Closed) return;
    const BonusLook look = DailyRewardsBase::LoadFromResources().all.at(_day - 1)->GetLook();
    engine::Object& panel = object.Get<shell::OpenInfoPopup>()->Show();
    panel.Get<BonusCard>()->Show(look);
    engine::Text& words = *panel.Find("Words")->Get<engine::Text>();
    words.SetTerm(look.term.empty() ? "Why/Day" : "Why/DayOf");
    words.SetParameter("$", engine::Localisation::Translate(look.term));
    // A closed day lies beyond the logged ones, so this is at least 1: day 10 with 7 days logged
    // gives 3.
    words.SetParameter("$$", std::to_string(_day - DailyPrefs::DaysLogged.Get()));
}

void DailyRewardCell::GetReward() {
    const RewardState state = DailyRewardsPrefs::LoadRewardStates().at(_day - 1);
    // The stored state stays unclaimed until the callback runs, so the flag is what stops a second
    // touch from giving the reward twice while a pop-up is open.
    if (_isBeingClaimed || (state != RewardState::Available && state != RewardState::Today)) return;
    _isBeingClaimed = true;
    services::AnalyticsController::Send("DailyRewards", "Reward_Day", fmt::format("Day_{}", _day));
    services::AnalyticsTutorial::Send("DailyBonus_collect_tutorial", "Use", fmt::format("{}", _day));
    // Lives to the end of this method, and so through everything that Claim gives at once.
    const money::CollectedFrom here(transform.Position());
    // The day is copied and OnClaim is static, so the day is marked even if the cell is gone by
    // then. The cell is tested only after OnClaim, which can itself hide the calendar.
    DailyRewardsBase::LoadFromResources().all.at(_day - 1)->Claim([cell = engine::Ref(this), day = _day] {
        OnClaim(day);
        if (!cell) return;
        cell->_isBeingClaimed = false;
        ShowClaimed(cell->transform.Position());
    });
}

// Also when the calendar was closed meanwhile.
void DailyRewardCell::OnClaim(int day) {
    // The whole list is loaded, changed in one place and stored again, since the states are kept
    // as one text. The load fills it up to the length of the calendar, so the entry exists even if
    // nothing was stored before.
    std::vector<RewardState> states = DailyRewardsPrefs::LoadRewardStates();
    states.at(day - 1) = RewardState::Claimed;
    DailyRewardsPrefs::SaveRewardsStates(states);
    const DailyRewardsBase& base = DailyRewardsBase::LoadFromResources();
    if (base.IsSpecial(day)) shell::rateUs->AddRateUsScore(3);
    progress::AchievementController::OnClaimDailyReward(day);
    // Follows the save, because the open calendar and the badge load the states again when they
    // hear of it.
    DailyRewardsPrefs::changed();
    // Only a skin leads away from the calendar, to the window where skins are shown; after other
    // rewards it stays open.
    if (!dynamic_cast<const BonusOpenSkin*>(base.all[day - 1].get())) return;
    WindowsService::Hide<DailyRewardsPopup>();
    WindowsService::ShowWindow({.key = "SkinsWindow"});
}

}
