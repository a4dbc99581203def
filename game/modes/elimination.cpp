/*
 * Kicks out the last place each time the timer ends, until one hole is left. InitMainObjects makes
 * the rivals and a short first countdown; OnTimerEnd then kicks, sorts the rest and starts the
 * next countdown, so the chain lives on its own restarts. OnResortScores keeps the label on the
 * one who would go next.
 */
#include "game/modes/elimination.h"

#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/next_kick_view.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::modes {

using rounds::LocalInformation;

void EliminationGameModeParameters::Describe(engine::Fields<EliminationGameModeParameters>& fields) {
    fields.Include<RivalsModeParameters>();
    fields("kickTime", &EliminationGameModeParameters::kickTime).Range(1, 3600);
}

std::unique_ptr<rounds::BaseGameModeHandler> EliminationGameModeParameters::GetModeHandler() const {
    return std::make_unique<EliminationGameModeHandler>(*this);
}

void EliminationGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    const auto& label = LocalInformation::round.place->prefabsContainer->kickText;
    _nextKick = LocalInformation::display.Show<rounds::NextKickView>(label);
    gameManager.InitTimeObject();
    gameManager.InitScoresParentObject();
    CreateRivals(gameManager);
    // Somebody goes at once, so that all know what it is about.
    if (const auto& timer = LocalInformation::display.actionTimer) {
        // One second for the first kick; OnTimerEnd uses kickTime from then on.
        timer->StartTimer(1, true);
        timer->ShowTime(static_cast<int>(_parameters.kickTime));  // what the player reads before his first tap
    }
    gameManager.InitActiveTask();
    LocalInformation::player->IsEatEnemy = false;
}

void EliminationGameModeHandler::OnTimerEnd(rounds::GameManager&) {
    // On false the chain stops here: no win, no new countdown.
    if (!rounds::Respawns::KickLastPlace()) return;
    // From 3 holes a kick leaves 2 and the timer restarts; the next leaves 1, and Win() takes for
    // granted that it is the player.
    if (playersCountWithoutClones() < 2) {
        CheckTasks(true);
        Win();
        return;
    }
    // Sorted anew before the next countdown, as a kick changes who is last.
    rounds::Ranking::ResortScores(ranking());
    // Whole seconds: 15.9 becomes 15.
    LocalInformation::display.actionTimer->RestartTimer(static_cast<int>(_parameters.kickTime));
}

void EliminationGameModeHandler::OnStopGameReaction(rounds::GameManager& gameManager) {
    KnockoutModeHandler::OnStopGameReaction(gameManager);
    shell::rateUs->SetRateUsScore(0);  // also in free play, and whoever was first
}

void EliminationGameModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    if (auto* rival = dynamic_cast<rounds::Enemy*>(&enemy)) TakeOut(*rival);
    RewardKill(player, 1);
    CheckTasks(false);
}

void EliminationGameModeHandler::OnResortScores(const SortedScores& top) {
    // The last entry is the next to go; an empty list leaves the label as it is.
    if (_nextKick && !top.empty() && top.back().hole) _nextKick->Show(*top.back().hole);
}

std::string EliminationGameModeHandler::GetPlaceText() const { return std::to_string(playersCountWithoutClones()); }

bool EliminationGameModeHandler::DoesHunt(const rounds::Enemy& enemy) const { return enemy.isEatEnemies(); }

}
