/*
 * Shows or hides the retry button by the energy count and passes its clicks to the round's
 * manager.
 */
#include "game/screens/retry_button.h"

#include "game/rewards/game_energy.h"
#include "game/rounds/game_manager.h"

namespace game::screens {

void RetryButton::Initialize(rounds::GameManager& manager) {
    _manager = &manager;
    // Decided once per Initialize: a count of 2 shows the button, 1 hides it.
    const bool isHaveRestart = rewards::GameEnergy::Count() > 1;
    isHaveRestart ? Show() : Hide();
}

void RetryButton::OnClick() { _manager->ReplyGame(); }

}
