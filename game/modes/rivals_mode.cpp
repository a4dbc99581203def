/*
 * Gives a mode its crowd of rivals and keeps their race up to date. CreateRivals hands out speeds
 * and makes the holes; afterwards food eaten by a rival re-sorts the scores, and eaten food is
 * scheduled to return.
 */
#include "game/modes/rivals_mode.h"

#include "engine/events/event_bus.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/shell/names/game_events.h"

namespace game::modes {

using rounds::LocalInformation;

void RivalsModeParameters::Describe(engine::Fields<RivalsModeParameters>& fields) {
    fields.Include<rounds::BaseGameModeParameters>();
    fields("roundTime", &RivalsModeParameters::roundTime).Range(1, 3600);
    fields("enemiesCount", &RivalsModeParameters::enemiesCount).Range(0, 100);
    fields("enemySpeed", &RivalsModeParameters::enemySpeed).Range(0, 10);
    fields("timeToRespawnFood", &RivalsModeParameters::timeToRespawnFood).Range(0, 3600);
}

void RivalsModeHandler::CreateRivals(rounds::GameManager& gameManager) {
    const rounds::GameController& location = *LocalInformation::round.place;
    const int count = _rivals.enemiesCount;
    for (int i = 0; i < count; ++i) {
        // Seven rivals on a place with speeds from 3 and a range of 7 get 3, 4 and so on up to 9
        // at a factor of 1: the far end, 10, is not reached. With no rivals the loop is skipped,
        // and so is the division.
        const float step = location.enemySpeedRange / static_cast<float>(count);
        LocalInformation::round.enemiesSpeed.push_back(_rivals.enemySpeed * (location.enemySpeedFrom + step * static_cast<float>(i)));
    }
    // The speeds have to be listed before the holes are made.
    gameManager.lineUp.CreateEnemies(count);
}

void RivalsModeHandler::OnLeaderboardGetFirstPlace(const SortedScores& sortedBoard, const Scores&) {
    // An empty board has no front to read, hence the check.
    if (isNeedChangeKing() && !sortedBoard.empty()) engine::EventBus::Broadcast(shell::GameEvents::ChangeKing, sortedBoard.front().hole.Get());
}

// The ranking counts from 0, players from 1.
int RivalsModeHandler::GetLocalPlayerPlace() const { return rounds::Ranking::GetPlayerPlace(ranking()) + 1; }

void RivalsModeHandler::OnAddScoreByEnemyEatingFood(rounds::Enemy&, int) {
    // Sorted first, so that a task about places sees the new order.
    rounds::Ranking::ResortScores(LocalInformation::round.scores);
    CheckTasks(false);
}

void RivalsModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    BringBackAfter(_rivals.timeToRespawnFood, food);
}

}
