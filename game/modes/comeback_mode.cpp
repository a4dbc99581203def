/*
 * Runs a timed round in which being swallowed costs time, not the place in the round.
 * InitMainObjects starts the clock before the rivals are made; after that each swallowing is
 * counted in enemiesKills and the victim is handed over to wait for its respawn. After a kill for
 * the player the tasks are checked with false, as the round goes on.
 */
#include "game/modes/comeback_mode.h"

#include "game/rounds/action_analytics.h"
#include "game/rounds/display/swallowed_by.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"

namespace game::modes {

using rounds::LocalInformation;
using rounds::Respawns;

void ComebackModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    gameManager.InitTimeObject();
    gameManager.InitScoresParentObject();
    StartClock(roundTime());
    CreateRivals(gameManager);
    gameManager.InitActiveTask();
    gameManager.lineUp.InitContestTasks(false);
}

void ComebackModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    // For anything that is not an Enemy no respawn is started here, yet it counts as a kill.
    if (auto* rival = dynamic_cast<rounds::Enemy*>(&enemy)) player.StartWaitingRespawnEnemy(*rival);
    RewardKill(player, 1);
    ++LocalInformation::round.enemiesKills[player];
    CheckTasks(false);
}

void ComebackModeHandler::OnCloneEatEnemy(rounds::PlayerClone&, rounds::Enemy& enemy) {
    Respawns::WaitRespawnEnemy(enemy);
    ++LocalInformation::round.enemiesKills[*LocalInformation::player];
    CheckTasks(false);
}

void ComebackModeHandler::OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) {
    // No points: the player keeps his.
    if (current.isScoreGainEnabled) OnAddScoreByEnemyEatingEnemy(current, LocalInformation::round.playerLevel());
    OnPlayerKilled(current, false);
    // Before the respawn wait, while the player's hole is still where it was swallowed.
    current.CreateDeathEffect(player.transform.Position(), player.transform.LocalScale());
    Respawns::WaitRespawnPlayer();
    // Asked after WaitRespawnPlayer, so the flag tells whether that call has left him switched
    // off.
    rounds::SwallowedBy::Tell(current.object.name, !player.object.IsActive());
}

void ComebackModeHandler::OnEnemyEatEnemy(rounds::Enemy& current, rounds::Enemy& target) { current.StartWaitRespawnEnemy(target); }

int ComebackModeHandler::GetScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) {
    // Stores and returns the new total, not the gain: 50 points and a table value of 10 give 50 +
    // 3 * 10 = 80.
    return LocalInformation::round.scores[current] += 3 * LocalInformation::round.place->scoreEatFood.at(targetLevel);
}

void ComebackModeHandler::OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int) {
    ++LocalInformation::round.enemiesKills[current];
}

std::vector<engine::Analytics::Parameter> ComebackModeHandler::GetOnStopGameAnalyticsData() const {
    return {{rounds::ActionAnalytics::PLACE, std::int64_t{GetLocalPlayerPlace()}}};
}

}
