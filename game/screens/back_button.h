#pragma once

#include "game/screens/base_button_listener.h"

namespace game::rounds {
class GameManager;
}

namespace game::screens {

class PauseFormView;

// The pause button, and what the back key does while nothing else is open.
class BackButton : public BaseButtonListener {
public:
    void ConnectManager(rounds::GameManager& manager);
    void StartActor();
    void DoBackButton();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void OnClick() override { DoBackButton(); }

private:
    engine::Ref<rounds::GameManager> _manager;
};

// Plays on.
class ClosePauseButton : public BaseButtonListener {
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
