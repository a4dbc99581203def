/*
 * Sets up a round with time, percent and an active task, starts the timer in its unlimited form,
 * and checks the tasks at each score.
 */
#include "game/modes/unlimited.h"

#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"

namespace game::modes {

using rounds::LocalInformation;

std::unique_ptr<rounds::BaseGameModeHandler> UnlimitedGameModeParameters::GetModeHandler() const {
    return std::make_unique<UnlimitedGameModeHandler>(*this);
}

void UnlimitedGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    gameManager.InitTimeObject();
    gameManager.InitPercentObject();
    // A display without a timer is allowed: the round is then set up without starting one.
    if (const auto& timer = LocalInformation::display.actionTimer) timer->StartUnlimitedTimer();
    gameManager.InitActiveTask();
}

void UnlimitedGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    CheckTasks(false);
    CleanUpModeHandler::OnPlayerScoreAddReaction(player);
}

}
