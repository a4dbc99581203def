#include "game/modes/classic.h"

#include <cmath>

#include "engine/events/event_bus.h"
#include "engine/log/log.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/action_analytics.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_controller_instance.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/application_controller.h"
#include "game/shell/game_events.h"

namespace game::modes {

using rounds::Enemy;
using rounds::GameControllerInstance;
using rounds::GameManager;
using rounds::LocalInformation;
using rounds::ObjScore;
using rounds::PlayerControl;
using shell::ApplicationController;
using shell::GameEvents;
using shell::Locations;

namespace {

int PlaceOfPlayer() { return GameControllerInstance::GetPlayerPlace(LocalInformation::round.scores) + 1; }

}

void ClassicGameModeParameters::Describe(engine::Fields<ClassicGameModeParameters>& fields) {
    fields.Include<rounds::BaseGameModeParameters>();
    fields("roundTime", &ClassicGameModeParameters::roundTime).Range(1, 3600);
    fields("enemiesCount", &ClassicGameModeParameters::enemiesCount).Range(0, 100);
    fields("timeToRespawnFood", &ClassicGameModeParameters::timeToRespawnFood).Range(0, 3600);
}

std::unique_ptr<rounds::BaseGameModeHandler> ClassicGameModeParameters::GetModeHandler() const {
    return std::make_unique<ClassicGameModeHandler>(*this);
}

int ClassicGameModeHandler::playersCountWithoutClones() const {
    return static_cast<int>(LocalInformation::round.enemiesLevels.Count()) - LocalInformation::round.clonesCount;
}

void ClassicGameModeHandler::InitMainObjects(GameManager& gameManager) {
    const rounds::GameController& location = *ApplicationController::gameController;
    const int count = _parameters.enemiesCount;
    for (int i = 0; i < count; ++i) {
        const float step = location.enemySpeedRange / static_cast<float>(count);
        LocalInformation::round.enemiesSpeed.push_back(location.enemySpeedFrom + step * static_cast<float>(i));
    }
    gameManager.InitTimeObject();
    gameManager.InitLastTimeObject();
    gameManager.InitScoresParentObject();
    if (const auto& timer = LocalInformation::actionTimer) {
        const float time = boosters::BoostersController::Time() * static_cast<float>(_parameters.roundTime);
        timer->StartTimer(static_cast<int>(time), false);
    }
    gameManager.CreateEnemies(count);
    gameManager.InitActiveTask();
    gameManager.InitContestTasks(false);
}

void ClassicGameModeHandler::OnTimerEnd(GameManager& gameManager) {
    CheckTasks(true);
    const bool isWon = CheckIsFirstTaskFinished();
    if (!isWon && gameManager.IsNeedAdditionalTime()) {
        gameManager.CreateAdditionalTimer();
        return;
    }
    if (isWon) {
        gameManager.CheckEndGameTie(LocalInformation::round.enemiesKills);
        engine::EventBus::Broadcast(GameEvents::Winner);
        playerWin();
    } else {
        engine::Log::Information("GameOver();");
        ApplicationController::isTie = false;
        engine::EventBus::Broadcast(GameEvents::GameOver);
    }
}

void ClassicGameModeHandler::OnPlayerUpdate(PlayerControl& player) {
    player.FindClosestEnemy();
    if (player.IsAutoplay()) {
        player.AutoFindClosestFood();
        player.AutoFindClosestEnemy();
        player.AutoFindController();
    } else {
        player.ResetAutoObjects();
    }
}

void ClassicGameModeHandler::OnPlayerEatEnemy(PlayerControl& player, rounds::IEatable& enemy) {
    if (auto* rival = dynamic_cast<Enemy*>(&enemy)) player.StartWaitingRespawnEnemy(*rival);
    const int points = ApplicationController::gameController->scoreEatEnemy.at(player.tempEnemyScoreLevel());
    LocalInformation::round.scores[player] += points;
    player.StartWaitingScoreAddText(1);
    ++LocalInformation::round.enemiesKills[player];
    CheckTasks(false);
}

void ClassicGameModeHandler::OnPlayerScoreAddReaction(PlayerControl&) {
    GameControllerInstance::ResortScores(LocalInformation::round.scores);
}

int ClassicGameModeHandler::GetLocalPlayerPlace() const { return PlaceOfPlayer(); }

void ClassicGameModeHandler::OnEnemyEatPlayer(Enemy& current, PlayerControl& player) {
    _onPlayerKilled(current, false);
    current.CreateDeathEffect(player.transform.Position(), player.transform.LocalScale());
    GameControllerInstance::WaitRespawnPlayer();
}

void ClassicGameModeHandler::OnEnemyEatEnemy(Enemy& current, Enemy& target) {
    current.StartWaitRespawnEnemy(target);
}

void ClassicGameModeHandler::OnEnemyFindTarget(Enemy& enemy) {
    if (const auto* food = dynamic_cast<const ObjScore*>(enemy.target().Get())) enemy.foodSize = food->size;
    enemy.FindClosestEnemy();
}

int ClassicGameModeHandler::GetScoreByEnemyEatingEnemy(Enemy& current, int targetLevel) {
    return LocalInformation::round.scores[current] += 3 * ApplicationController::gameController->scoreEatFood.at(targetLevel);
}

void ClassicGameModeHandler::OnAddScoreByEnemyEatingEnemy(Enemy& current, int) {
    ++LocalInformation::round.enemiesKills[current];
}

void ClassicGameModeHandler::OnAddScoreByEnemyEatingFood(Enemy&, int) {
    GameControllerInstance::ResortScores(LocalInformation::round.scores);
    CheckTasks(false);
}

void ClassicGameModeHandler::OnEatFoodMath(ObjScore& food) {
    const float time = static_cast<float>(_parameters.timeToRespawnFood);
    food.RespawnFood(0.8f * time, 1.2f * time);
}

void ClassicGameModeHandler::OnLeaderboardGetFirstPlace(const SortedScores& sortedBoard, const Scores&) {
    if (!sortedBoard.empty()) engine::EventBus::Broadcast(GameEvents::ChangeKing, sortedBoard.front().hole.Get());
}

void ClassicGameModeHandler::OnEnableWinForm(rounds::PvpPointsBarController& pointsBar) {
    pointsBar.SetScores(LocalInformation::round.scores);
}

std::string ClassicGameModeHandler::GetPlaceText() const { return std::to_string(PlaceOfPlayer()); }

int ClassicGameModeHandler::GetAdditionalZubosCount() const {
    const auto points = static_cast<float>(LocalInformation::round.scores.Get(*LocalInformation::player));
    const float reward = std::nearbyint(_parameters.zubosMultiplayer * (points * 0.5f));
    return static_cast<int>(std::sqrt(reward));
}

std::vector<engine::Analytics::Parameter> ClassicGameModeHandler::GetOnStopGameAnalyticsData() const {
    return {{rounds::ActionAnalytics::PLACE, std::int64_t{PlaceOfPlayer()}}};
}

}
