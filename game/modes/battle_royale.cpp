/*
 * Plays the round in which the swallowed stay out, from the creation of the rivals to the
 * decision. Each swallowing updates enemiesKills, where the number of entries stands for the holes
 * still in and the values for their kills; TellNumbers sends both to the display. CheckWin ends
 * the round once fewer than two are left, OnTimerEnd when the clock runs out. A hole that reaches
 * the last level cuts the crowd down to two through KillAllEnemiesExcept. Removals come before the
 * counting, as the texts and the end of the round depend on who is left.
 */
#include "game/modes/battle_royale.h"

#include "game/progress/achievements/achievement_controller.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/prefabs_container.h"

namespace game::modes {

using engine::EventBus;
using rounds::Enemy;
using rounds::LocalInformation;
using shell::GameEvents;

namespace {

bool IsFullGrown(const rounds::IEatable& hole) {
    const auto levels = static_cast<int>(LocalInformation::round.place->scoreInLevel.size());
    // Levels count from 0: with 5 entries in scoreInLevel, a hole is full-grown at level 4, as 4 +
    // 1 == 5.
    return LocalInformation::round.enemiesLevels.Get(hole) + 1 == levels;
}

// Among equals the one that came first.
Enemy* BestRival(const Enemy* except = nullptr) {
    Enemy* best = nullptr;
    const auto& scores = LocalInformation::round.scores;
    for (const engine::Ref<Enemy>& enemy : LocalInformation::round.enemies) {
        if (!enemy || !enemy->isAlive || enemy == except) continue;
        // Only a strictly higher score replaces the choice, so of 200, 350 and 350 the second
        // stays. Null comes back when no living rival is left besides the excepted one.
        if (!best || scores.Get(*enemy) > scores.Get(*best)) best = enemy.Get();
    }
    return best;
}

}

std::unique_ptr<rounds::BaseGameModeHandler> BattleRoyaleGameModeParameters::GetModeHandler() const {
    return std::make_unique<BattleRoyaleGameModeHandler>(*this);
}

bool BattleRoyaleGameModeHandler::isNeedPvpLevelBar() const { return LocalInformation::round.enemiesKills.Count() == 2; }

void BattleRoyaleGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    _counters = LocalInformation::display.Show(LocalInformation::round.place->prefabsContainer->royalBattleText);
    CreateRivals(gameManager);
    gameManager.lineUp.InitContestTasks(true);
    gameManager.InitActiveTask();
    // Last, since it counts the rivals made above.
    _playerTopPosition = playersCountWithoutClones();
}

void BattleRoyaleGameModeHandler::OnVersusBarShown() {
    if (_counters) _counters->SetActive(false);
    rounds::RoundMessage::Say("Modes/CallDuel");
}

// While the crowd lasts, everybody who is still in shares a place. The duel is decided by the clock.
void BattleRoyaleGameModeHandler::UpdatePlayerTopPosition() {
    const int left = playersCountWithoutClones();
    const bool isFullGrown = LocalInformation::round.playerLevel() >= LocalInformation::round.parameters->maxPlayerLevel;
    // With 5 left, a growing player is 5th and a full-grown one 1st; with 2 left he stays 2nd even
    // when full-grown, until OnTimerEnd compares the scores.
    _playerTopPosition = left < 2 || (isFullGrown && left != 2) ? 1 : left;
}

void BattleRoyaleGameModeHandler::CheckWin() {
    CheckTasks(false);
    UpdatePlayerTopPosition();
    if (playersCountWithoutClones() >= 2) return;
    CheckTasks(true);
    Decide();
}

void BattleRoyaleGameModeHandler::OnTimerEnd(rounds::GameManager&) {
    // GetPlayerPlace counts from 0, hence the + 1. With more than two left the shared place
    // stands.
    if (playersCountWithoutClones() <= 2) _playerTopPosition = rounds::Ranking::GetPlayerPlace(LocalInformation::round.scores) + 1;
    CheckTasks(true);
    Decide();
}

void BattleRoyaleGameModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    ++LocalInformation::round.enemiesKills[player];
    // Not every IEatable has to be an Enemy; another one counts as a kill, but there is no rival
    // to take out.
    if (auto* rival = dynamic_cast<Enemy*>(&enemy)) TakeOut(*rival);
    RewardKill(player, 2);
    TellNumbers();
    CheckWin();
}

void BattleRoyaleGameModeHandler::OnCloneEatEnemy(rounds::PlayerClone&, Enemy& enemy) {
    // A clone's kill belongs to the player.
    ++LocalInformation::round.enemiesKills[*LocalInformation::player];
    TakeOut(enemy);
    TellNumbers();
    CheckWin();
}

void BattleRoyaleGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    KnockoutModeHandler::OnPlayerScoreAddReaction(player);
    OnPlayerLevelUp(player);  // a super booster may have taken him there
    CheckWin();
}

void BattleRoyaleGameModeHandler::OnEnemyEatPlayer(Enemy& current, rounds::PlayerControl& player) {
    KnockoutModeHandler::OnEnemyEatPlayer(current, player);
    if (!player.isLive()) progress::AchievementController::OnBeenEatenInRoyalBattle();  // his skin may have saved him
}

void BattleRoyaleGameModeHandler::OnEnemyEatEnemy(Enemy&, Enemy& target) {
    // The eater's kill is counted in OnAddScoreByEnemyEatingEnemy, not here.
    TakeOut(target);
    CheckTasks(false);
    TellNumbers();
}

void BattleRoyaleGameModeHandler::OnAddScoreByEnemyEatingEnemy(Enemy& current, int) { ++LocalInformation::round.enemiesKills[current]; }

void BattleRoyaleGameModeHandler::OnPlayerLevelUp(rounds::PlayerControl& player) {
    // OnPlayerScoreAddReaction calls this after each gain, so the check for two left keeps a duel
    // that already runs from being cut down again.
    if (!IsFullGrown(player) || playersCountWithoutClones() <= 2) return;
    KillAllEnemiesExcept({BestRival()});
    UpdatePlayerTopPosition();
    TellNumbers();
}

void BattleRoyaleGameModeHandler::OnEnemyLevelUp(Enemy& enemy) {
    if (!IsFullGrown(enemy) || playersCountWithoutClones() <= 2) return;
    const Enemy* const other = BestRival(&enemy);
    const auto& scores = LocalInformation::round.scores;
    rounds::PlayerControl& player = *LocalInformation::player;
    // A tie favours the player: at 300 each he stays as the opponent, at 300 against 301 he is
    // out.
    if (!other || scores.Get(player) >= scores.Get(*other)) {
        KillAllEnemiesExcept({&enemy});
        return;
    }
    // The two best fight it out without the player.
    KillAllEnemiesExcept({&enemy, other});
    OnPlayerEatenGameOver();
    player.OnDead();
    Lose(rounds::RoundEnd::Cause::Kicked);
}

void BattleRoyaleGameModeHandler::KillAllEnemiesExcept(const std::vector<const Enemy*>& kept) {
    // A copy, so the loop holds even if TakeOut changes the round's own list.
    const std::vector<engine::Ref<Enemy>> enemies = LocalInformation::round.enemies;
    for (const engine::Ref<Enemy>& enemy : enemies) {
        if (!enemy || !enemy->isAlive || std::ranges::find(kept, enemy.Get()) != kept.end()) continue;
        enemy->CreateDeathEffect(enemy->transform.Position(), enemy->transform.LocalScale());
        TakeOut(*enemy);
    }
}

void BattleRoyaleGameModeHandler::TellNumbers() const {
    const Scores& kills = LocalInformation::round.enemiesKills;
    // The player has an entry too: 6 entries mean 5 enemies.
    EventBus::Broadcast(GameEvents::ChangeRoyalBattleEnemiesText, static_cast<int>(kills.Count()) - 1);
    EventBus::Broadcast(GameEvents::ChangeRoyalBattleKillsText, kills.Get(*LocalInformation::player));
}

void BattleRoyaleGameModeHandler::OnEnableWinForm(rounds::PvpPointsBarController& pointsBar) {
    pointsBar.SetScores(LocalInformation::round.enemiesKills);
}

std::string BattleRoyaleGameModeHandler::GetPlaceText() const { return std::to_string(LocalInformation::round.enemiesKills.Count()); }

}
