/*
 * Takes swallowed rivals out through Respawns, and settles whether being eaten ends the round for
 * the player at once or only after an offer.
 */
#include "game/modes/knockout_mode.h"

#include "engine/events/event_bus.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"

namespace game::modes {

using rounds::LocalInformation;
using shell::GameEvents;

int KnockoutModeHandler::playersCountWithoutClones() const {
    return static_cast<int>(LocalInformation::round.enemiesKills.Count());  // helpers have no kills of their own
}

void KnockoutModeHandler::TakeOut(rounds::Enemy& swallowed) {
    OnEnemyEaten(swallowed);
    rounds::Respawns::TakeOut(swallowed);
}

void KnockoutModeHandler::OnEnemyEatPlayer(rounds::Enemy& eater, rounds::PlayerControl& player) {
    // The wait begins before OnPlayerKilled is asked, so it is on even when that answers true and
    // the rest is skipped.
    eater.StartWaitingSavePlayer();
    if (OnPlayerKilled(eater, true)) return;
    player.object.SetActive(false);  // what is seen of him falls
    // With an offer already on display, or for a spirit, the end comes at once; otherwise the same
    // call hangs on PlayerEaten.
    if (LocalInformation::display.lastChance || player.isSpirit()) {
        eater.OnPlayerEatenGameOver();
    } else {
        CreateLastChancePrefab(eater);
        engine::EventBus::Add(GameEvents::PlayerEaten, &eater, &rounds::Enemy::OnPlayerEatenGameOver);
    }
}

}
