/*
 * Runs the fight against a single boss. InitMainObjects makes the boss, the clock and the shield
 * countdown; OnHalfTime then broadcasts DoEatEnemies, and from there on a swallowing can settle
 * the round. Both ways to swallow the boss, by the player or by a clone, set isBossKilled, check
 * the tasks and end with Decide.
 */
#include "game/modes/boss.h"

#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/shield_timer_view.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::modes {

using rounds::LocalInformation;
using shell::ApplicationController;

void BossGameModeParameters::Describe(engine::Fields<BossGameModeParameters>& fields) {
    fields.Include<RivalsModeParameters>();
    fields("bossSpeed", &BossGameModeParameters::bossSpeed).Range(0, 100);
}

std::unique_ptr<rounds::BaseGameModeHandler> BossGameModeParameters::GetModeHandler() const {
    return std::make_unique<BossGameModeHandler>(*this);
}

void BossGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    CreateBoss(gameManager, _parameters.bossSpeed);
    gameManager.InitActiveTask();
    gameManager.InitTimeObject();
    // The length comes from the mode's own parameters; without a timer on the display no clock is
    // started here.
    if (const auto& timer = LocalInformation::display.actionTimer) timer->StartTimer(_parameters.roundTime, false);
    const shell::PrefabsContainer& prefabs = *LocalInformation::round.place->prefabsContainer;
    if (auto* countdown = LocalInformation::display.Show<rounds::ShieldTimerView>(prefabs.shieldTimer)) countdown->Init();
    gameManager.lineUp.InitContestTasks(false);
}

void BossGameModeHandler::OnHalfTime() {
    engine::EventBus::Broadcast(shell::GameEvents::DoEatEnemies);
    LocalInformation::display.Show(ApplicationController::run.prefabs->bossEffect);
}

void BossGameModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    if (auto* boss = dynamic_cast<rounds::Enemy*>(&enemy)) TakeOut(*boss);
    // Set before CheckTasks, so that a task about the boss finds it done.
    LocalInformation::round.taskData.isBossKilled = true;
    RewardKill(player, 1);
    CheckTasks(true);
    Decide();
}

// Without the player at the table: what only counts at the end stays open.
void BossGameModeHandler::OnCloneEatEnemy(rounds::PlayerClone&, rounds::Enemy& boss) {
    TakeOut(boss);
    // No RewardKill here; the clone's kill just goes to the player's count.
    ++LocalInformation::round.enemiesKills[*LocalInformation::player];
    LocalInformation::round.taskData.isBossKilled = true;
    CheckTasks(false);
    Decide();
}

// Follows the enemy's own switch, so the boss does not hunt before it may eat.
bool BossGameModeHandler::DoesHunt(const rounds::Enemy& enemy) const { return enemy.isEatEnemies(); }

}
