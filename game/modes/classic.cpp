#include "game/modes/classic.h"

#include <cmath>

#include "engine/events/event_bus.h"
#include "engine/log/log.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/enemy.h"
#include "game/rounds/game_controller.h"
#include "game/rounds/game_controller_instance.h"
#include "game/rounds/game_events.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/obj_score.h"
#include "game/rounds/player_control.h"
#include "game/rounds/pvp_points_bar_controller.h"
#include "game/screens/action_timer_ui.h"
#include "game/services/action_analytics.h"
#include "game/shell/application_controller.h"

namespace game::modes {

using rounds::GameControllerInstance;
using rounds::GameEvents;
using rounds::LocalInformation;
using shell::ApplicationController;

namespace {

// Base speeds of the rivals: the first is slow, and each next one faster by the same step.
struct SpeedSpread {
    float lowest;
    float range;
};
SpeedSpread SpreadOn(shell::Locations location) {
    if (location == shell::Locations::House) return {0.5f, 6};
    if (location == shell::Locations::Candy) return {1, 10};
    return {1, 15};
}

int PlaceOfPlayer() { return GameControllerInstance::GetPlayerPlace(LocalInformation::round.scores) + 1; }

}

void ClassicGameModeParameters::Describe(engine::Fields<ClassicGameModeParameters>& fields) {
    fields.Include<BaseGameModeParameters>();
    fields("roundTime", &ClassicGameModeParameters::roundTime).Range(1, 3600);
    fields("enemiesCount", &ClassicGameModeParameters::enemiesCount).Range(0, 100);
    fields("timeToRespawnFood", &ClassicGameModeParameters::timeToRespawnFood).Range(0, 3600);
}

std::unique_ptr<BaseGameModeHandler> ClassicGameModeParameters::GetModeHandler() const {
    return std::make_unique<ClassicGameModeHandler>(*this);
}

int ClassicGameModeHandler::playersCountWithoutClones() const {
    return static_cast<int>(LocalInformation::round.enemiesLevels.Count()) - LocalInformation::round.clonesCount;
}

void ClassicGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    const SpeedSpread spread = SpreadOn(ApplicationController::gameController->location);
    const int count = _parameters.enemiesCount;
    for (int i = 0; i < count; ++i) {
        const float step = spread.range / static_cast<float>(count);
        LocalInformation::round.enemiesSpeed.push_back(spread.lowest + step * static_cast<float>(i));
    }
    gameManager.InitTimeObject();
    gameManager.InitLastTimeObject();
    gameManager.InitScoresParentObject();
    if (const auto& timer = LocalInformation::actionTimer) {
        const float time = boosters::BoostersController::Time * static_cast<float>(_parameters.roundTime);
        timer->StartTimer(static_cast<int>(time), false);
    }
    gameManager.CreateEnemies(count);
    gameManager.InitActiveTask();
    gameManager.InitContestTasks(false);
}

void ClassicGameModeHandler::OnTimerEnd(rounds::GameManager& gameManager) {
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

void ClassicGameModeHandler::OnPlayerUpdate(rounds::PlayerControl& player) {
    player.FindClosestEnemy();
    if (player.IsAutoplay()) {
        player.AutoFindClosestFood();
        player.AutoFindClosestEnemy();
        player.AutoFindController();
    } else {
        player.ResetAutoObjects();
    }
}

void ClassicGameModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    if (auto* rival = dynamic_cast<rounds::Enemy*>(&enemy)) player.StartWaitingRespawnEnemy(*rival);
    const int points = ApplicationController::gameController->scoreEatEnemy.at(player.tempEnemyScoreLevel());
    LocalInformation::round.scores[player] += points;
    player.StartWaitingScoreAddText(1);
    ++LocalInformation::round.enemiesKills[player];
    CheckTasks(false);
}

void ClassicGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl&) {
    GameControllerInstance::ResortScores(LocalInformation::round.scores);
}

int ClassicGameModeHandler::GetLocalPlayerPlace() const { return PlaceOfPlayer(); }

void ClassicGameModeHandler::OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) {
    _onPlayerKilled(current, false);
    current.CreateDeathEffect(player.transform.Position(), player.transform.LocalScale());
    GameControllerInstance::WaitRespawnPlayer();
}

void ClassicGameModeHandler::OnEnemyEatEnemy(rounds::Enemy& current, rounds::Enemy& target) {
    current.StartWaitRespawnEnemy(target);
}

void ClassicGameModeHandler::OnEnemyFindTarget(rounds::Enemy& enemy) {
    if (const auto* food = dynamic_cast<const rounds::ObjScore*>(enemy.target().Get())) enemy.foodSize = food->size;
    enemy.FindClosestEnemy();
}

int ClassicGameModeHandler::GetScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) {
    return LocalInformation::round.scores[current] += 3 * ApplicationController::gameController->scoreEatFood.at(targetLevel);
}

void ClassicGameModeHandler::OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int) {
    ++LocalInformation::round.enemiesKills[current];
}

void ClassicGameModeHandler::OnAddScoreByEnemyEatingFood(rounds::Enemy&, int) {
    GameControllerInstance::ResortScores(LocalInformation::round.scores);
    CheckTasks(false);
}

void ClassicGameModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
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
    return {{services::ActionAnalytics::PLACE, std::int64_t{PlaceOfPlayer()}}};
}

}
