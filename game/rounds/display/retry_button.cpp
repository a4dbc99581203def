#include "game/rounds/display/retry_button.h"

#include "game/money/game_energy.h"
#include "game/rounds/game_manager.h"

namespace game::rounds {

void RetryButton::Initialize(GameManager& manager) {
    _manager = &manager;
    const bool isHaveRestart = money::GameEnergy::Count() > 1;
    isHaveRestart ? Show() : Hide();
}

void RetryButton::OnClick() { _manager->ReplyGame(); }

}
