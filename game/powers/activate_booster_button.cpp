#include "game/powers/activate_booster_button.h"

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/local_information.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/shell/game_events.h"

namespace game::powers {

using boosters::BoostersController;
using shell::GameEvents;

void ActivateBoosterButton::Describe(engine::Fields<ActivateBoosterButton>& fields) {
    fields("icon", &ActivateBoosterButton::_icon).Required();
    fields("countText", &ActivateBoosterButton::_countText).Required();
    fields("activeView", &ActivateBoosterButton::_activeView).Required();
    fields("activeTimeText", &ActivateBoosterButton::_activeTimeText).Required();
    fields("cooldownImage", &ActivateBoosterButton::_cooldownImage).Required();
}

void ActivateBoosterButton::Init(std::unique_ptr<Booster> booster, const engine::Sprite* icon) {
    _booster = std::move(booster);
    _icon->SetSprite(icon);
    ChangeState(State::Ready);
    UpdateCount();
}

void ActivateBoosterButton::OnStarted() {
    BaseButtonListener::OnStarted();
    engine::EventBus::Add(GameEvents::UpdateBoostersCount, this, &ActivateBoosterButton::UpdateCount);
}

void ActivateBoosterButton::Kill() {
    _flow.Stop();
    if (_booster) _booster->Deactivate();
    _booster = nullptr;
}

int ActivateBoosterButton::Count() const { return BoostersController::GetBoostersCount(_booster->boosterType()); }

// One that was found in the round makes a used-up button ready.
void ActivateBoosterButton::UpdateCount() {
    if (!_booster) return;
    _countText->SetText(std::to_string(Count()));
    if (Count() > 0 && _currentState == State::Inactive) ChangeState(State::Ready);
}

void ActivateBoosterButton::ChangeState(State state) {
    _currentState = state;
    const bool canWork = state == State::Ready || state == State::Active;
    SetInteractable(canWork && _booster && _booster->IsAvailable());  // else it turns grey
    _activeView->SetActive(state == State::Active);
    _cooldownImage->object.SetActive(state == State::Cooldown);
}

void ActivateBoosterButton::OnClick() {
    if (!_booster || _currentState != State::Ready || !_booster->CanActivate()) return;
    const BoosterType type = _booster->boosterType();
    BoostersController::RemoveBooster(type);
    UpdateCount();
    _flow = StartRoutine(BoosterFlow());
    if (const auto& tasks = rounds::LocalInformation::round.gameTaskController) tasks->OnBoosterUsed(type);
}

engine::Routine ActivateBoosterButton::BoosterFlow() {
    _booster->Activate();
    ChangeState(State::Active);
    for (float left = _booster->duration(); left > 0 && !_booster->IsOver(); left -= engine::Time::FrameTime()) {
        _activeTimeText->SetText(std::to_string(static_cast<int>(std::ceil(left))));
        co_await engine::NextFrame();
    }
    _booster->Deactivate();
    if (Count() <= 0) {
        ChangeState(State::Inactive);
        co_return;
    }
    ChangeState(State::Cooldown);
    const float whole = _booster->cooldown();
    for (float left = whole; left > 0; left -= engine::Time::FrameTime()) {
        _cooldownImage->SetFill(left / whole);
        co_await engine::NextFrame();
    }
    ChangeState(State::Ready);
}

}
