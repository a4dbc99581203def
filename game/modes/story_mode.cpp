/*
 * Holds the rules the story's modes fall back on: how a round is judged, how clocks, food and a
 * boss are started, and how points turn into coins. When time is up, OnTimerEnd checks the tasks
 * and either offers more time or goes to Decide, which ends the round through the shared
 * LocalInformation::round. Modes override single steps and call the helpers from their own set-up.
 */
#include "game/modes/story_mode.h"

#include <cmath>

#include "game/boosters/boosters_controller.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/rounds/tasks/game_task_controller.h"

namespace game::modes {

using rounds::LocalInformation;
using Goal = rounds::RoundEnd::Goal;

void StoryModeHandler::OnTimerEnd(rounds::GameManager& gameManager) {
    // Has to come first: both the offer and Decide go by the outcome of this check.
    CheckTasks(true);
    const bool isMoreOffered = !CheckIsFirstTaskFinished() && isTimeOffered() && gameManager.IsNeedAdditionalTime();
    isMoreOffered ? gameManager.CreateAdditionalTimer() : Decide();
}

void StoryModeHandler::Decide() {
    const auto& tasks = LocalInformation::round.gameTaskController;
    // A free round has no goal, so it is neither won nor missed. Otherwise an open first task
    // loses, and a finished one counts as Reached, or as ReachedBefore when a task controller
    // exists and says it was not reached in this round.
    if (LocalInformation::round.isFree) LocalInformation::round.End({.goal = Goal::None});
    else if (!CheckIsFirstTaskFinished()) Lose();
    else LocalInformation::round.End({.goal = !tasks || tasks->IsFirstTaskReached() ? Goal::Reached : Goal::ReachedBefore});
}

void StoryModeHandler::Win() { LocalInformation::round.End({.goal = LocalInformation::round.isFree ? Goal::None : Goal::Reached}); }
void StoryModeHandler::Lose(rounds::RoundEnd::Cause cause) { LocalInformation::round.End({.goal = Goal::Missed, .cause = cause}); }

void StoryModeHandler::StartClock(int roundTime) {
    const float seconds = boosters::BoostersController::Time() * static_cast<float>(roundTime);
    // Fractions of a second are dropped: 90 seconds at a factor of 1.25 make 112.5, and the timer
    // gets 112.
    if (const auto& timer = LocalInformation::display.actionTimer) timer->StartTimer(static_cast<int>(seconds), false);
}

void StoryModeHandler::BringBackAfter(int seconds, rounds::ObjScore& food) {
    const auto time = static_cast<float>(seconds);
    // 15 seconds give a span from 12 to 18.
    food.RespawnFood(0.8f * time, 1.2f * time);
}

void StoryModeHandler::CreateBoss(rounds::GameManager& gameManager, float speed) {
    // Listed before the hole is made, as in CreateRivals. The player must exist by now, since his
    // hunting is switched off below.
    LocalInformation::round.enemiesSpeed.push_back(speed);
    gameManager.lineUp.CreateEnemies(1);
    LocalInformation::player->IsEatEnemy = false;
}

void StoryModeHandler::OnPlayerUpdate(rounds::PlayerControl& player) {
    if (player.IsEatEnemy) player.FindClosestEnemy();
    player.autoplay.Steer();
}

void StoryModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl&) { rounds::Ranking::ResortScores(ranking()); }

void StoryModeHandler::RewardKill(rounds::PlayerControl& player, int times) {
    // A level outside the table throws here. A hole worth 10 points, taken with times at 2, adds
    // 20.
    const int points = LocalInformation::round.place->scoreEatEnemy.at(player.tempEnemyScoreLevel());
    LocalInformation::round.scores[player] += times * points;
    player.scoreTexts.StartWaitingScoreAddText(times);
}

void StoryModeHandler::OnEnemyFindTarget(rounds::Enemy& enemy) {
    const engine::Ref<rounds::IEatable> target = enemy.target();
    // The cast gives null for no target and for one that is not food; foodSize then keeps its last
    // value.
    if (const auto* const food = dynamic_cast<const rounds::ObjScore*>(target.Get())) enemy.foodSize = food->size;
    if (DoesHunt(enemy)) enemy.FindClosestEnemy();
}

void StoryModeHandler::OnCloneFindTarget(rounds::PlayerClone& clone) { clone.FindClosestEnemy(); }

int StoryModeHandler::GetAdditionalZubosCount() const {
    return CoinsFor(static_cast<float>(LocalInformation::round.scores.Get(*LocalInformation::player)));
}

int StoryModeHandler::CoinsFor(float points) const {
    // The root flattens large scores: with a multiplier of 1, 200 points give 10 coins and 800
    // give 20. Halves are rounded before the root, and the rest is cut off after it.
    return static_cast<int>(std::sqrt(std::nearbyint(parameters.zubosMultiplayer * (points * 0.5f))));
}

}
