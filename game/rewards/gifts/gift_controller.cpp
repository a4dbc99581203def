/*
 * Runs the gift box on the map, which returns a set number of minutes after the last gift and
 * holds a random reward from MapGiftContainer. CurrentState decides both which object is shown and
 * what a press does, and Watch refreshes the picture twice a second. The free way and the film
 * both lead through ShowBonusPopup to GiveBonus, and end in OnClaimBonus. Between those two,
 * isBeingClaimed keeps the box shut. The moment of the last gift is saved outside the component,
 * so the wait goes on without it.
 */
#include "game/rewards/gifts/gift_controller.h"

#include <algorithm>

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "engine/maths/rounding.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/first_free.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/advertisements/no_reward_ads.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/clock_text.h"
#include "game/shell/run/saved_moment.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skins_data_base.h"

namespace game::rewards {

using services::AnalyticsController;
using shell::ApplicationController;
using shell::Feedback;
using shell::FirstFree;

namespace {

constexpr shell::SavedMoment lastGift{shell::PlayerPrefsController::GiftTime};
constexpr engine::Preference<int> skippedTimes{"_MAP_GIFT_SKIPPED_TIMES", 0, 0, 1000};

engine::TimeSpan TimeLeft() {
    const std::chrono::minutes delay(engine::Resources::Load<shell::AdditionalSettingsContainer>()->gift.mapGiftTime);
    // Falls below zero once the wait is over: with a delay of 30 minutes, 20 minutes after the
    // gift leave 10, and 40 minutes give -10.
    return lastGift.EndOf(delay) - engine::Calendar::now();
}

}

void MapGiftContainer::Describe(engine::Fields<MapGiftContainer>& fields) {
    fields("rewards", &MapGiftContainer::rewards).Required();
    fields("skipTimesToChangeBonusMapGift", &MapGiftContainer::skipTimesToChangeBonusMapGift).Range(1, 100);
}

void GiftController::Describe(engine::Fields<GiftController>& fields) {
    fields("time", &GiftController::time).Required();
    fields("activeState", &GiftController::_activeState).Required();
    fields("rewardActiveState", &GiftController::_rewardActiveState).Required();
    fields("rewardInactiveState", &GiftController::_rewardInactiveState).Required();
    fields("inactiveState", &GiftController::_inactiveState).Required();
    fields("claim", &GiftController::_claim).Required();
    fields("claimEffect", &GiftController::claimEffect);
}

bool GiftController::IsWaitOver() { return TimeLeft().count() <= 0; }

void GiftController::OnStarted() {
    _claim->clicked.AddFunction(this, [this] {
        // The state is worked out anew at the press, as the picture may be up to half a second
        // old.
        const State state = CurrentState();
        if (state == State::Active) ClaimFree();
        else if (state == State::RewardActive) ClaimReward();
        else if (state == State::RewardInactive) shell::NoInternetMessage::Open();
    });
    services::VarloADS::onRewardActiveStateChange().AddFunction(this, [this](bool) { UpdateVisual(); });
}

void GiftController::OnEnabled() { StartRoutine(Watch()); }

void GiftController::OnDestroyed() {
    // Leaving the map counts as a skip only if the box was there to be taken.
    if (!IsThere()) return;
    const int skipped = skippedTimes.Get() + 1;
    const int limit = 2 * engine::Resources::Load<MapGiftContainer>()->skipTimesToChangeBonusMapGift;
    // The counter starts over at twice the configured number: with 2 the limit is 4, so it runs 1,
    // 2, 3 and then 0.
    skippedTimes.Set(skipped >= limit ? 0 : skipped);
}

GiftController::State GiftController::CurrentState() const {
    // A gift on its way counts as waiting, even after a reset, so it can't be taken twice.
    if (isBeingClaimed || !IsThere()) return State::Inactive;
    if (FirstFree::IsNeedFirstGiftFree()) return State::Active;
    return services::VarloADS::IsLoadRewarded() ? State::RewardActive : State::RewardInactive;
}

engine::Routine GiftController::Watch() {
    for (;;) {
        UpdateVisual();
        co_await engine::RealSeconds(0.5);
    }
}

void GiftController::UpdateVisual() {
    const State state = CurrentState();
    _activeState->SetActive(state == State::Active);
    _rewardActiveState->SetActive(state == State::RewardActive);
    _rewardInactiveState->SetActive(state == State::RewardInactive);
    _inactiveState->SetActive(state == State::Inactive);
    // The button stays usable when no film is loaded, because a press then opens the message about
    // the connection.
    _claim->SetInteractable(state != State::Inactive);
    // TimeLeft reads the clock again after CurrentState did, so the wait may have run out in
    // between. The lower bound keeps a negative time off the label.
    if (state == State::Inactive) time->SetText(shell::HoursText(std::max(TimeLeft(), engine::TimeSpan(0)), 2));
}

// Doesn't check the state itself; the click handler calls it only for State::Active.
void GiftController::ClaimFree() {
    AnalyticsController::Send("GetGiftNoAds", "Status", "ShowReward");
    services::AnalyticsTutorial::Send("Map_adsGift_collect_tutorial", "Use", "Free");
    ShowBonusPopup();
    FirstFree::SetIsNeedFirstGiftFree(false);
}

void GiftController::ClaimReward() {
    AnalyticsController::Send("GetGift", "Status", "ShowReward");
    shell::GameADSUtility::TryShowReward([gift = engine::Ref(this)] {
        // The film has been watched, so the reward is given even without the box, just with no
        // effect or follow-up. The weak reference is what makes the check possible.
        if (!gift) GiveBonus({});  // the map has gone meanwhile
        else if (!gift->isBeingClaimed) gift->ShowBonusPopup();
    });
}

void GiftController::GiveBonus(const std::function<void()>& then) {
    // The new wait begins when the gift is handed out, not when the player has finished looking at
    // it.
    lastGift.Set(engine::Calendar::now());
    engine::Random::Pick(engine::Resources::Load<MapGiftContainer>()->rewards)->ClaimPaid(then);
}

void GiftController::ShowBonusPopup() {
    // Both flags must change before GiveBonus: its callback clears isBeingClaimed, and setting it
    // afterwards could leave the box locked. isReset has to go as well, or the box would be back
    // at once without a wait.
    isBeingClaimed = true;
    isReset = false;
    GiveBonus([gift = engine::Ref(this)] {
        if (gift) gift->OnClaimBonus();
    });
    if (claimEffect) engine::DestroyAfter(&engine::Instantiate(*claimEffect, &object), 5);
    UpdateVisual();
}

void GiftController::OnClaimBonus() {
    isBeingClaimed = false;
    skippedTimes.Set(0);
    const shell::VibrationConfig& vibration = ApplicationController::run.settingsContainer->vibration;
    // Above 999 means ten opened skins or more: nine are worth 900 and get the small vibration,
    // ten are worth 1000 and get the big one.
    Feedback::DoVibration(GetGiftCount() > 999 ? vibration.rewardBig : vibration.rewardSmall);
    AnalyticsController::Send("GetGift", "Status", "Rewarded");
    services::AnalyticsTutorial::Send("Map_adsGift_collect_tutorial", "Use", "Ads");
    UpdateVisual();
}

// A measure that grows with the opened skins. It chooses the vibration and doesn't set the amount
// of the reward that was picked.
int GiftController::GetGiftCount() const { return 100 * skins::SkinsDataBase::LoadFromResources().GetOpenedCount(); }

void GiftController::ResetGift() {
    isReset = true;
    UpdateVisual();
}

}
