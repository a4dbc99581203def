#include "game/modes/rivals_mode.h"

#include "game/rounds/action_analytics.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_controller_instance.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/application_controller.h"

namespace game::modes {

using rounds::GameControllerInstance;
using rounds::LocalInformation;
using shell::ApplicationController;

void RivalsModeParameters::Describe(engine::Fields<RivalsModeParameters>& fields) {
    fields.Include<rounds::BaseGameModeParameters>();
    fields("roundTime", &RivalsModeParameters::roundTime).Range(1, 3600);
    fields("enemiesCount", &RivalsModeParameters::enemiesCount).Range(0, 100);
    fields("timeToRespawnFood", &RivalsModeParameters::timeToRespawnFood).Range(0, 3600);
}

void RivalsModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    gameManager.InitTimeObject();
    gameManager.InitScoresParentObject();
    StartClock(_roundTime);
    CreateRivals(gameManager);
    gameManager.InitActiveTask();
    gameManager.InitContestTasks(false);
}

void RivalsModeHandler::CreateRivals(rounds::GameManager& gameManager) {
    const rounds::GameController& location = *ApplicationController::run.gameController;
    const int count = _rivals.enemiesCount;
    for (int i = 0; i < count; ++i) {
        const float step = location.enemySpeedRange / static_cast<float>(count);
        LocalInformation::round.enemiesSpeed.push_back(location.enemySpeedFrom + step * static_cast<float>(i));
    }
    gameManager.CreateEnemies(count);
}

void RivalsModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    if (auto* rival = dynamic_cast<rounds::Enemy*>(&enemy)) player.StartWaitingRespawnEnemy(*rival);
    RewardKill(player, 1);
    ++LocalInformation::round.enemiesKills[player];
    CheckTasks(false);
}

void RivalsModeHandler::OnCloneEatEnemy(rounds::PlayerClone&, rounds::Enemy& enemy) {
    GameControllerInstance::WaitRespawnEnemy(enemy);
    ++LocalInformation::round.enemiesKills[*LocalInformation::player];
    CheckTasks(false);
}

void RivalsModeHandler::OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) {
    OnPlayerKilled(current, false);
    current.CreateDeathEffect(player.transform.Position(), player.transform.LocalScale());
    GameControllerInstance::WaitRespawnPlayer();
}

void RivalsModeHandler::OnEnemyEatEnemy(rounds::Enemy& current, rounds::Enemy& target) { current.StartWaitRespawnEnemy(target); }

int RivalsModeHandler::GetScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) {
    return LocalInformation::round.scores[current] += 3 * ApplicationController::run.gameController->scoreEatFood.at(targetLevel);
}

void RivalsModeHandler::OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int) {
    ++LocalInformation::round.enemiesKills[current];
}

void RivalsModeHandler::OnAddScoreByEnemyEatingFood(rounds::Enemy&, int) {
    GameControllerInstance::ResortScores(LocalInformation::round.scores);
    CheckTasks(false);
}

void RivalsModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    BringBackAfter(_rivals.timeToRespawnFood, food);
}

std::vector<engine::Analytics::Parameter> RivalsModeHandler::GetOnStopGameAnalyticsData() const {
    return {{rounds::ActionAnalytics::PLACE, std::int64_t{GetLocalPlayerPlace()}}};
}

}
