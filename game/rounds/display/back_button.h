#pragma once

#include "game/shell/windows/base_button_listener.h"

namespace game::rounds {

class GameManager;
class PauseFormView;

// The pause button, and what the back key does while nothing else is open.
class BackButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<BackButton>& fields);

    void ConnectManager(GameManager& manager);
    void StartActor();
    void DoBackButton();
    void DoReloadButton();  // asks whether to play the round from its start

    void OnEnabled() override;
    void OnDisabled() override;
    // Who comes back from a call has no thumb on the glass yet.
    void OnPaused(bool isPaused) override;

protected:
    void OnClick() override { DoBackButton(); }

private:
    void Open(PauseFormView* form);

    engine::Ref<GameManager> _manager;
};

// Plays on.
class ClosePauseButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<ClosePauseButton>& fields);

    void Close();

    void OnStarted() override;

protected:
    void OnClick() override { Close(); }

private:
    engine::Ref<PauseFormView> _form;
};

}
