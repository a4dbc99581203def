/*
 * Turns a changed table of points into what follows from it: the board, the bar of a duel and the
 * pace of rivals. ResortScores is the way in after a change, and it asks the round's rules for the
 * table to rank by, so those must be set first. The bounds of the pace are one value shared by all
 * calls; ResetBalance has to renew it, or a round runs with those of the last.
 */
#include "game/rounds/rules/ranking.h"

#include "engine/events/event_bus.h"
#include "engine/time/time.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::rounds {

namespace {

using SortedScores = engine::RecycledVector<HoleTable<int>::Entry>;

// Rivals get faster while the player leads and slower while he trails, within these bounds.
struct Balance {
    float lowest = 0.75f;
    float highest = 1.1f;
    float beforeScores = 1;  // until two holes have points
};
Balance balance;

BaseGameModeHandler& Mode() { return *LocalInformation::round.rules; }

// Counts from 0. If the player is gone or not in the table, this gives the size of the table, so
// callers must compare before they use it as an index.
int PlaceOfPlayer(const SortedScores& sorted) {
    const IEatable* const player = LocalInformation::player.Get();
    const auto found = std::ranges::find_if(sorted, [&](const auto& entry) { return player && entry.hole == player; });
    return static_cast<int>(found - sorted.begin());
}

// The bar shows up with the round's first points, and the clock with it.
void ShowOnVersusBar(PvpPointsBarController& bar, const HoleTable<int>& scores) {
    const RoundDisplay& display = LocalInformation::display;
    if (display.gameOver && !display.gameOver->IsActive() && !bar.IsActive()) {
        bar.Activate();
        engine::EventBus::Broadcast(shell::GameEvents::StartTimer);
        if (const auto& levels = display.levelProgressBarController) levels->Inactivate();
        Mode().OnVersusBarShown();
    }
    if (bar.IsActive()) bar.SetScores(scores);
}

// The player's points divided by those of his strongest rival, kept within the bounds. With 105
// against 100 rivals get 1.05; with 30 against 50 the 0.6 is raised to 0.75. The first test also
// keeps the divisor above zero, since the best has at least as many points as the second.
float SpeedOfRivals(const SortedScores& sorted) {
    if (sorted.size() < 2 || sorted[1].value <= 0) return balance.beforeScores;
    const int place = PlaceOfPlayer(sorted);
    if (place == static_cast<int>(sorted.size())) return balance.beforeScores;
    const float own = static_cast<float>(sorted[place].value);
    const float best = static_cast<float>(sorted[place == 0 ? 1 : 0].value);
    return std::clamp(own / best, balance.lowest, balance.highest);
}

}

void Ranking::ResetBalance() {
    balance = {};
    if (!shell::UserStatsPrefs::IsFirstGame()) return;
    // The first round is friendlier, whatever the server says.
    using services::RSController;
    const float lowest = std::max(RSController::RSGetFirebaseFloat("firstEnemiesDownSpeedKoef"), 0.5f);
    const float highest = std::min(RSController::RSGetFirebaseFloat("firstEnemiesUpSpeedKoef"), 1.5f);
    // std::clamp needs bounds in order, so the upper one is never below the lower: 0.9 and 0.7
    // become 0.9 and 0.9. Until two holes have points, rivals go at the lowest pace.
    balance = {lowest, std::max(lowest, highest), lowest};
}

void Ranking::ResortScores(const Scores& localScores) {
    // Rivals go by the table that has changed; what the player sees always goes by the same.
    const Scores& ranking = Mode().ranking();
    const SortedScores ranked = ranking.Sorted();
    if (const auto& board = LocalInformation::display.scoresParent) {
        Mode().OnResortScores(ranked);
        board->Show(ranked);
    }
    const auto& bar = LocalInformation::display.pvpPointsBar;
    // At time scale 0 the bar stays as it is, so that it can't start the clock in a standstill.
    if (Mode().isNeedPvpLevelBar() && bar && engine::Time::Scale() > 0) ShowOnVersusBar(*bar, localScores);

    Mode().OnLeaderboardGetFirstPlace(ranked, ranking);
    // Uses the table that was passed in, which may differ from the mode's ranking above.
    LocalInformation::round.speedBalance = SpeedOfRivals(localScores.Sorted());
}

IEatable* Ranking::GetFirstPlace(const Scores& localScores) {
    const SortedScores sorted = localScores.Sorted();
    Mode().OnLeaderboardGetFirstPlace(sorted, localScores);
    return sorted.at(0).hole.Get();
}

IEatable* Ranking::GetSecondPlace(const Scores& localScores) {
    const SortedScores sorted = localScores.Sorted();
    return sorted.size() > 1 ? sorted[1].hole.Get() : nullptr;
}

int Ranking::GetPlayerPlace(const Scores& localScores) { return PlaceOfPlayer(localScores.Sorted()); }
int Ranking::GetLocalPlayerPlace() { return Mode().GetLocalPlayerPlace(); }

}
