/*
 * Runs a duel without a time limit, in which player and rival clear one place together.
 * InitMainObjects sets up the rival, the progress bar and the timer; after that, points on either
 * side re-sort the ranking, and what the rival eats counts towards the shared percentage as well.
 * Each time OnEatFoodMath runs, both holes are checked against the smallest food left and lifted
 * if they couldn't eat it.
 */
#include "game/modes/pvp_unlimited.h"

#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/map_progress_bar.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"

namespace game::modes {

using rounds::LocalInformation;
using rounds::Round;

void PvPUnlimitedModeParameters::Describe(engine::Fields<PvPUnlimitedModeParameters>& fields) {
    fields.Include<rounds::BaseGameModeParameters>();
    fields("bossSpeed", &PvPUnlimitedModeParameters::bossSpeed).Range(0, 100);
    fields("progressBarPrefab", &PvPUnlimitedModeParameters::progressBarPrefab).Required();
}

std::unique_ptr<rounds::BaseGameModeHandler> PvPUnlimitedModeParameters::GetModeHandler() const {
    return std::make_unique<PvPUnlimitedGameModeHandler>(*this);
}

void PvPUnlimitedGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    CreateBoss(gameManager, _parameters.bossSpeed);
    // Kept in the shared display, where OnAddScoreByEnemyEatingFood finds it again.
    LocalInformation::display.percentGO = LocalInformation::display.Show<rounds::MapProgressBar>(_parameters.progressBarPrefab);
    gameManager.InitTimeObject();
    if (const auto& timer = LocalInformation::display.actionTimer) timer->StartUnlimitedTimer();
    gameManager.InitActiveTask();
    gameManager.lineUp.InitContestTasks(true);
}

void PvPUnlimitedGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    // Sorted first, so that the inherited reaction already meets the new order.
    rounds::Ranking::ResortScores(ranking());
    CleanUpModeHandler::OnPlayerScoreAddReaction(player);
}

void PvPUnlimitedGameModeHandler::OnAddScoreByEnemyEatingFood(rounds::Enemy&, int targetLevel) {
    Round& round = LocalInformation::round;
    rounds::Ranking::ResortScores(ranking());
    if (const auto& bar = LocalInformation::display.percentGO) bar->SetScore();
    const auto points = static_cast<float>(LocalInformation::round.place->scoreEatFood.at(targetLevel));
    // The rival's share of all points in the place: food worth 5 out of 1000 adds 0.5 percent.
    round.percent += points / static_cast<float>(round.totalLocationScores) * 100;
    CheckLeftFood();
}

// Ranking counts from 0, players from 1.
int PvPUnlimitedGameModeHandler::GetLocalPlayerPlace() const { return rounds::Ranking::GetPlayerPlace(ranking()) + 1; }

void PvPUnlimitedGameModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    CheckLeftEatableFood();
    CleanUpModeHandler::OnEatFoodMath(food);
}

// Whoever is too small for all that is left grows to it, so that the place can always be finished.
void PvPUnlimitedGameModeHandler::CheckLeftEatableFood() {
    const Round& round = LocalInformation::round;
    const auto smallest = std::ranges::find(round.foodModels, true, &rounds::FoodModel::isLive);  // they rise by level
    // With no live food left there is no level to reach.
    if (smallest == round.foodModels.end()) return;
    const int level = smallest->level;
    // Raises by just the levels that are missing: at level 3, with level 5 as the smallest left,
    // that is 2.
    if (round.playerLevel() < level) LocalInformation::player->FakeLevelUp(level - round.playerLevel());
    // The player has been seen to by now, so a missing rival ends only her half.
    if (round.enemies.empty() || !round.enemies.front()) return;
    rounds::Enemy& rival = *round.enemies.front();
    const int own = round.enemiesLevels.Get(rival);
    if (own < level) rival.FakeLvLUp(level - own);
}

}
