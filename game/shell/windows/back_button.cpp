/*
 * Keeps a stack of actions for the back key and runs the latest, or the fallback if the stack is
 * empty. The key and taps beside a window both end in OnPress; windows put their entry on the
 * stack when enabled and take it back when disabled.
 */
#include "game/shell/windows/back_button.h"

#include "engine/input/input.h"
#include "engine/interface/button.h"
#include "engine/interface/touches.h"
#include "engine/log/log.h"
#include "game/services/varlo_ads.h"
#include "game/shell/run/application_controller.h"

namespace game::shell {

int BackButtonController::AddOnPress(Action action) {
    // Counting up first makes 1 the lowest number, so the 0 of an executor that was never enabled
    // matches no entry.
    _onBackPress.push_back({++_moment, std::move(action)});
    return _moment;
}

void BackButtonController::RemoveOnPress(int entry) {
    std::erase_if(_onBackPress, [&](const Entry& each) { return each.number == entry; });
}

void BackButtonController::RemoveLastOnPress() {
    if (!_onBackPress.empty()) _onBackPress.pop_back();
}

void BackButtonController::OnPress() {
    if (_isMuted) return;
    ++_moment;
    Action action = _onEmptyStack;
    if (!_onBackPress.empty()) {
        // Taken off before it runs, because the action may itself change the stack, for instance
        // by closing its window or opening another.
        action = std::move(_onBackPress.back().action);
        _onBackPress.pop_back();
    }
    if (action) action();
    engine::Log::Information("Back button stack: {}", _onBackPress.size());
}

void BackButtonListener::OnFrame() {
    if (!engine::Input::WasPressed(engine::Key::Back)) return;
    if (services::VarloADS::IsConsentAsked()) return;  // it lies above whatever would hear the key, and wants an answer
    ApplicationController::run.backButton.OnPress();
}

void BackButtonBeside::OnStarted() {
    object.Get<engine::Button>()->clicked.AddFunction(this, [] { ApplicationController::run.backButton.OnPress(); });
}

void BackButtonExecutor::Describe(engine::Fields<BackButtonExecutor>& fields) {
    fields("pressed", &BackButtonExecutor::_onPress).Required();
}

void BackButtonExecutor::OnEnabled() {
    engine::Touches::ScreenChanged();
    _entry = ApplicationController::run.backButton.AddOnPress([this] {
        if (_onPress.IsEmpty()) OnEnabled();  // nothing is an answer, too: the key doesn't get through to what lies below
        _onPress.Run();
    });
}

void BackButtonExecutor::OnDisabled() {
    engine::Touches::ScreenChanged();
    // If a press has already used up the entry, its number is found nowhere and nothing else is
    // removed.
    ApplicationController::run.backButton.RemoveOnPress(_entry);
}

}
