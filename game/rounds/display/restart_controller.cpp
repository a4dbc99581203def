/*
 * Ends a level under way, either to play it again or to go back to the map, and takes energy where
 * the level asks for it. Round::Leave is the gate for both: unless it returns true, neither goes
 * on.
 */
#include "game/rounds/display/restart_controller.h"

#include "game/money/game_energy.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/start_game.h"

namespace game::rounds {

using money::GameEnergy;

RestartController::RestartController(GameManager& manager) : _manager(&manager) {}

// With 2 units there is a restart, with 1 there is none; with energy switched off there is one at
// any count.
bool RestartController::IsHaveRestart() { return !GameEnergy::IsEnable() || GameEnergy::Count() > 1; }
bool RestartController::IsNeedLoseEnergy() { return GameEnergy::HaveToLoseEnergyOnThisLevel(); }

// Without energy this opens the window that has some.
bool RestartController::TryLoseEnergy() { return GameEnergy::IsHaveEnoughtEnergy() && GameEnergy::LoseEnergy(); }

void RestartController::TryLoseEnergyAndRestartLevel() {
    // Checked before paying, so that a round already left costs nothing more.
    if (LocalInformation::round.isLeft) return;
    if (!IsNeedLoseEnergy() || TryLoseEnergy()) RestartLevel();
}

void RestartController::RestartLevel() {
    if (LocalInformation::round.Leave()) _manager->ReplyGame();
}

void ExitCurrentLevelController::ExitCurrentLevel() {
    if (!LocalInformation::round.Leave()) return;
    // The result is not looked at: a lack of energy doesn't keep anybody in the level.
    if (GameEnergy::HaveToLoseEnergyOnThisLevel()) GameEnergy::LoseEnergy();
    StartGame::UnloadLocation();
}

}
