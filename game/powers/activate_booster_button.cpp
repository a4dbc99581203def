/*
 * Runs a booster's button in a round, and the arrow that points beginners to it. Init hands the
 * button its booster, and a click pays for one and starts BoosterFlow, which leads through Active
 * and Cooldown back to Ready, or to Inactive when none are left. ChangeState is the one place
 * where the state and its looks change together. The arrow and the button talk through events:
 * using a booster broadcasts UpdateBoostersStatus, which puts the arrow away for good.
 */
#include "game/powers/activate_booster_button.h"

#include <cmath>

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::powers {

using boosters::BoostersController;
using shell::GameEvents;

void ActivateBoosterButton::Describe(engine::Fields<ActivateBoosterButton>& fields) {
    fields("icon", &ActivateBoosterButton::_icon).Required();
    fields("countText", &ActivateBoosterButton::_countText).Required();
    fields("activeView", &ActivateBoosterButton::_activeView).Required();
    fields("activeTimeText", &ActivateBoosterButton::_activeTimeText).Required();
    fields("cooldownImage", &ActivateBoosterButton::_cooldownImage).Required();
    fields("tutorialArrow", &ActivateBoosterButton::tutorialArrow).Required();
}

// The booster must not be null. It and its type are set first, because TryToReadyState and
// UpdateCount work from both.
void ActivateBoosterButton::Init(std::unique_ptr<Booster> booster, const engine::Sprite* icon) {
    _booster = std::move(booster);
    type = _booster->boosterType();
    _icon->SetSprite(icon);
    TryToReadyState();
    UpdateCount();
}

void ActivateBoosterButton::PointAt() { tutorialArrow->SetActive(true); }

void ActivateBoosterButton::OnStarted() {
    BaseButtonListener::OnStarted();
    engine::EventBus::Add(GameEvents::UpdateBoostersCount, this, &ActivateBoosterButton::UpdateCount);
}

// The flow is stopped first, so that it can't go on with a booster that is gone. The null booster
// then makes OnClick and UpdateCount return early. Calling it again does no harm.
void ActivateBoosterButton::Kill() {
    _flow.Stop();
    if (_booster) _booster->Deactivate();
    _booster = nullptr;
}

// UpdateCount leaves this state alone, since it only lifts Inactive. It takes a call of
// TryToReadyState to get out of it.
void ActivateBoosterButton::ToInactiveBySuperBoosterState() {
    _flow.Stop();
    _booster->Deactivate();
    ChangeState(State::InactiveBySuperBooster);
}

int ActivateBoosterButton::Count() const { return BoostersController::GetBoostersCount(type); }

// One that was found in the round makes a used-up button ready.
void ActivateBoosterButton::UpdateCount() {
    if (!_booster) return;
    _countText->SetText(std::to_string(Count()));
    if (_currentState == State::Inactive) TryToReadyState();
}

void ActivateBoosterButton::TryToReadyState() { ChangeState(Count() > 0 && _booster->IsAvailable() ? State::Ready : State::Inactive); }

void ActivateBoosterButton::ChangeState(State state) {
    // Must be read before the state is overwritten. Only the end of a cooldown makes the button
    // hop, not the first time that it is ready.
    const bool hops = _currentState == State::Cooldown && state == State::Ready;
    _currentState = state;
    SetInteractable(state == State::Ready || state == State::Active);  // else it turns grey
    _activeView->SetActive(state == State::Active);
    _cooldownImage->object.SetActive(state == State::Cooldown);
    if (hops) PunchScale(transform, engine::Vec3(0.15f), 0.35f);
}

// An active button isn't grey, but a click on it is still turned away here. All the checks come
// before RemoveBooster, so a refused click costs nothing.
void ActivateBoosterButton::OnClick() {
    if (!_booster || _currentState != State::Ready || !_booster->CanActivate()) return;
    BoostersController::RemoveBooster(type);
    // The state is still Ready here, so spending the last one shows 0 without making the button
    // Inactive, and the flow can start.
    UpdateCount();
    _flow = StartRoutine(BoosterFlow());
    if (const auto& tasks = rounds::LocalInformation::round.gameTaskController) tasks->OnBoosterUsed(type);
    if (BoostersController::isBoostersNeedTutorArrow()) engine::EventBus::Broadcast(GameEvents::UpdateBoostersStatus);
}

engine::Routine ActivateBoosterButton::BoosterFlow() {
    _booster->Activate();
    ChangeState(State::Active);
    engine::Routine work = SetBoosterActiveState();
    co_await std::move(work);
    _booster->Deactivate();
    // Without any left there is no cooldown. One found later makes the button ready at once,
    // through UpdateCount.
    if (Count() <= 0) {
        ChangeState(State::Inactive);
        co_return;
    }
    ChangeState(State::Cooldown);
    engine::Routine pause = SetBoosterCooldownState();
    co_await std::move(pause);
    ChangeState(State::Ready);
}

// Ends when the time is up or the booster says that it is over. Seconds are rounded up: 2.3 left
// shows 3, and 0 is never shown.
engine::Routine ActivateBoosterButton::SetBoosterActiveState() {
    for (float left = _booster->duration(); left > 0 && !_booster->IsOver(); left -= engine::Time::FrameTime()) {
        _activeTimeText->SetText(std::to_string(static_cast<int>(std::ceil(left))));
        co_await engine::NextFrame();
    }
}

// The fill is the share still to wait: 4 of 10 seconds left gives 0.4. A cooldown of 0 skips the
// loop, and with it the division.
engine::Routine ActivateBoosterButton::SetBoosterCooldownState() {
    const float whole = _booster->cooldown();
    for (float left = whole; left > 0; left -= engine::Time::FrameTime()) {
        _cooldownImage->SetFill(left / whole);
        co_await engine::NextFrame();
    }
}

void BoostersTutorialArrow::Describe(engine::Fields<BoostersTutorialArrow>& fields) {
    fields("arrow", &BoostersTutorialArrow::arrow).Required();
    fields("keepsAway", &BoostersTutorialArrow::keepsAway).Range(0, 60);
}

bool BoostersTutorialArrow::IsNeeded() {
    return BoostersController::isBoostersNeedTutorArrow() && shell::UserStatsPrefs::WinsCount.Get() <= 1;
}

void BoostersTutorialArrow::OnEnabled() {
    engine::EventBus::Add(GameEvents::UpdateBoostersStatus, this, &BoostersTutorialArrow::DisableArrow);
    rounds::PlayerControl::ateHole.AddFunction(this, [this](const rounds::Enemy*) { KeepAway(); });
    rounds::PlayerControl::wasEaten.Add(this, &BoostersTutorialArrow::KeepAway);
    StartRoutine(WaitToShow());
}

// Who was just swallowed, or has just swallowed a rival, has other things to look at.
engine::Routine BoostersTutorialArrow::WaitToShow() {
    // For the first 5 seconds the arrow isn't touched; after that it is shown or hidden anew each
    // frame.
    co_await engine::Seconds(5);
    for (;;) {
        arrow->SetActive(engine::Time::Game() >= isAwayUntil);
        co_await engine::NextFrame();
    }
}

// Counts from the latest event and doesn't add up: with 3 seconds, events at 10 and 12 hide the
// arrow until 15.
void BoostersTutorialArrow::KeepAway() { isAwayUntil = engine::Time::Game() + keepsAway; }

// Clearing the flag also makes IsNeeded false from now on.
void BoostersTutorialArrow::DisableArrow() {
    BoostersController::SetBoostersNeedTutorArrow(false);
    object.SetActive(false);
}

}
