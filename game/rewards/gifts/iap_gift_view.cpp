/*
 * Shows the stock of IAPGiftController in two places: a window with buttons, count and timer, and
 * a badge for the way there. Neither keeps a state of its own; both ask the controller at
 * intervals while they run. The window also refreshes at once when a gift is claimed or the supply
 * of films changes.
 */
#include "game/rewards/gifts/iap_gift_view.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/rewards/gifts/iap_gift.h"
#include "game/services/varlo_ads.h"
#include "game/shell/run/clock_text.h"

namespace game::rewards {

using StateType = IAPGiftController::StateType;

void IAPGiftView::Describe(engine::Fields<IAPGiftView>& fields) {
    fields("claimButtons", &IAPGiftView::_claimButtons).Required();
    fields("countText", &IAPGiftView::_countText).Required();
    fields("words", &IAPGiftView::words).Required();
    fields("timerText", &IAPGiftView::_timerText).Required();
    fields("waiting", &IAPGiftView::_waiting).Required();
    fields("asleep", &IAPGiftView::_asleep).Required();
    fields("activeState", &IAPGiftView::_activeState).Required();
    fields("rewardActiveState", &IAPGiftView::_rewardActiveState).Required();
    fields("rewardInactiveState", &IAPGiftView::_rewardInactiveState).Required();
}

void IAPGiftView::OnStarted() {
    // Every button leads to the same Claim, which works out for itself whether the gift is free,
    // costs a film or can't be had.
    for (const auto& button : _claimButtons) button->clicked.AddFunction(this, &IAPGiftController::Claim);
    IAPGiftController::changed.Add(this, &IAPGiftView::UpdateVisual);
    services::VarloADS::onRewardActiveStateChange().AddFunction(this, [this](bool) { UpdateVisual(); });
}

void IAPGiftView::OnEnabled() { StartRoutine(Watch()); }

engine::Routine IAPGiftView::Watch() {
    for (;;) {
        UpdateVisual();
        // Keeps the timer moving, and lets a gift that comes back while the window is open appear,
        // as asking for the state also updates the stock.
        co_await engine::RealSeconds(0.5);
    }
}

void IAPGiftView::UpdateVisual() {
    const StateType state = IAPGiftController::GetCurrentGiftState();
    _activeState->SetActive(state == StateType::Active);
    _rewardActiveState->SetActive(state == StateType::RewardActive);
    _rewardInactiveState->SetActive(state == StateType::RewardInactive);
    // These objects also show when gifts are left but no film is loaded. The two lists are
    // opposites, so one of them is visible at a time.
    for (const auto& each : _waiting) each->SetActive(state != StateType::Inactive);
    for (const auto& each : _asleep) each->SetActive(state == StateType::Inactive);
    _countText->SetText(fmt::format("{}", IAPGiftController::Count()));
    // The three other states share one text, the empty stock included.
    words->SetTerm(state == StateType::Active ? "Gift/FirstFree" : "Gift/Waiting");
    const engine::TimeSpan left = IAPGiftController::TimeToNext();
    // Hides the label's parent, so whatever sits beside the time goes with it. This depends on the
    // time and not on the state: the timer also runs while some gifts are left, and disappears
    // when the stock is full.
    _timerText->object.Parent()->SetActive(left.count() > 0);
    _timerText->SetText(shell::HoursText(left, 2));
}

void IAPGiftWarning::Describe(engine::Fields<IAPGiftWarning>& fields) { fields("badge", &IAPGiftWarning::badge).Required(); }

void IAPGiftWarning::OnEnabled() { StartRoutine(Watch()); }

engine::Routine IAPGiftWarning::Watch() {
    for (;;) {
        // Lights up for a free gift only, not for one that costs a film. It listens to no event,
        // so it may lag by up to a second.
        badge->SetActive(IAPGiftController::GetCurrentGiftState() == StateType::Active);
        co_await engine::RealSeconds(1);
    }
}

}
