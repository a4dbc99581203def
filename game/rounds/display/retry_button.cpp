/*
 * Puts restarting and leaving a level on buttons, with an icon for the cost in energy. The plain
 * buttons act at once; the confirming ones first open a panel if energy is at stake and hand it
 * the action to run.
 */
#include "game/rounds/display/retry_button.h"

#include "game/rounds/display/confirm_panel.h"
#include "game/rounds/game_manager.h"
#include "game/services/analytics_tutorial.h"

namespace game::rounds {

using services::AnalyticsTutorial;

// Not required, so the icon may be absent and is checked before use.
void RetryButton::Describe(engine::Fields<RetryButton>& fields) { fields("loseEnergyIcon", &RetryButton::_loseEnergyIcon); }

// Has to run before the first click, which uses _restartController unchecked. Whether the button
// shows is settled here and not looked at again on a click.
void RetryButton::Initialize(GameManager& manager) {
    _restartController.emplace(manager);
    RestartController::IsHaveRestart() ? Show() : Hide();
    if (_loseEnergyIcon) _loseEnergyIcon->SetActive(RestartController::IsNeedLoseEnergy());
}

void ConfirmRetryButton::Describe(engine::Fields<ConfirmRetryButton>& fields) {
    fields.Include<RetryButton>();
    fields("confirmPanelContext", &ConfirmRetryButton::_confirmPanelContext).Required();
}

void ConfirmRetryButton::OnClick() {
    // Holds a plain pointer to this button, so the button has to outlive the panel's question.
    const auto restart = [this] {
        AnalyticsTutorial::Send("Pause_retry_tutorial");
        _restartController->TryLoseEnergyAndRestartLevel();
    };
    if (RestartController::IsNeedLoseEnergy()) _confirmPanelContext->GetConfirmPanel().Show(restart);
    else restart();
}

void ExitCurrentLevelButton::Describe(engine::Fields<ExitCurrentLevelButton>& fields) {
    fields("loseEnergyIcon", &ExitCurrentLevelButton::_loseEnergyIcon);
}

// Asked anew each time the button is enabled; the confirming button inherits this.
void ExitCurrentLevelButton::OnEnabled() {
    if (_loseEnergyIcon) _loseEnergyIcon->SetActive(RestartController::IsNeedLoseEnergy());
}

void ConfirmExitCurrentLevelButton::Describe(engine::Fields<ConfirmExitCurrentLevelButton>& fields) {
    fields.Include<ExitCurrentLevelButton>();
    fields("confirmPanelContext", &ConfirmExitCurrentLevelButton::_confirmPanelContext).Required();
}

void ConfirmExitCurrentLevelButton::OnClick() {
    if (RestartController::IsNeedLoseEnergy()) _confirmPanelContext->GetConfirmPanel().Show(&Exit);
    else Exit();
}

void ConfirmExitCurrentLevelButton::Exit() {
    AnalyticsTutorial::Send("Pause_exit_tutorial");
    ExitCurrentLevelController::ExitCurrentLevel();
}

}
