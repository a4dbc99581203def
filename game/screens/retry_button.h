#pragma once

#include "game/screens/base_button_listener.h"

namespace game::rounds {
class GameManager;
}

namespace game::screens {

// Plays the same level again. It is there while the player has energy for it.
class RetryButton : public BaseButtonListener {
public:
    void Initialize(rounds::GameManager& manager);

protected:
    void OnClick() override;

private:
    engine::Ref<rounds::GameManager> _manager;
};

}
