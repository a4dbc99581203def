#pragma once

#include <optional>

#include "game/rounds/display/restart_controller.h"
#include "game/shell/windows/base_button_listener.h"

namespace game::rounds {

class ConfirmPanelContext;

// Plays the same level again, and says what that costs. It is there while the player has energy for it.
class RetryButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<RetryButton>& fields);

    void Initialize(GameManager& manager);

protected:
    void OnClick() override { _restartController->TryLoseEnergyAndRestartLevel(); }

    std::optional<RestartController> _restartController;

private:
    engine::Ref<engine::Object> _loseEnergyIcon;
};

// The same, but asks first if it costs something.
class ConfirmRetryButton : public RetryButton {
public:
    static void Describe(engine::Fields<ConfirmRetryButton>& fields);

protected:
    void OnClick() override;

private:
    engine::Ref<ConfirmPanelContext> _confirmPanelContext;
};

// Leaves for the map, and says what that costs.
class ExitCurrentLevelButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<ExitCurrentLevelButton>& fields);

    void OnEnabled() override;

protected:
    void OnClick() override { ExitCurrentLevelController::ExitCurrentLevel(); }

private:
    engine::Ref<engine::Object> _loseEnergyIcon;
};

// The same, but asks first if it costs something.
class ConfirmExitCurrentLevelButton : public ExitCurrentLevelButton {
public:
    static void Describe(engine::Fields<ConfirmExitCurrentLevelButton>& fields);

protected:
    void OnClick() override;

private:
    static void Exit();

    engine::Ref<ConfirmPanelContext> _confirmPanelContext;
};

}
