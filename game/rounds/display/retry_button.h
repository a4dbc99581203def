#pragma once

#include "game/shell/base_button_listener.h"

namespace game::rounds {

class GameManager;

// Plays the same level again. It is there while the player has energy for it.
class RetryButton : public shell::BaseButtonListener {
public:
    void Initialize(GameManager& manager);

protected:
    void OnClick() override;

private:
    engine::Ref<GameManager> _manager;
};

}
