/*
 * Describes a contest in which the number of holes left is the player's place until a duel
 * decides. The parameters make the handler, and the handler answers the events of the round: it
 * takes out the swallowed, tells the display and checks for the end. The place is kept in a field
 * and brought up to date by the checks, while the number left comes from the round itself.
 */
#pragma once

#include "game/modes/knockout_mode.h"

namespace game::modes {

class BattleRoyaleGameModeParameters : public RivalsModeParameters {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
};

// Nobody comes back. The first full-grown hole leaves itself one opponent, and a clock starts; it counts as a loss
// for a player whom that opponent has overtaken.
class BattleRoyaleGameModeHandler : public KnockoutModeHandler {
public:
    using KnockoutModeHandler::KnockoutModeHandler;

    shell::GameModeTypes type() const override { return shell::GameModeTypes::BattleRoyale; }
    rounds::ResultParts resultParts() const override { return {.place = true, .kills = true, .points = true, .leaderBoard = true}; }
    bool isNeedChangeKing() const override { return false; }
    // True with exactly two entries in the kill table, the player's included.
    bool isNeedPvpLevelBar() const override;
    bool endsAsDuel() const override { return true; }
    bool isPlayerHunted() const override { return true; }

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;
    void OnVersusBarShown() override;

    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& enemy) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnPlayerLevelUp(rounds::PlayerControl& player) override;
    // The player's end changes the numbers on display, nothing else here.
    void OnPlayerEatenGameOver() override { TellNumbers(); }
    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override;
    void OnEnemyEatEnemy(rounds::Enemy& current, rounds::Enemy& target) override;
    void OnEnemyLevelUp(rounds::Enemy& enemy) override;
    void OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;

    int GetLocalPlayerPlace() const override { return _playerTopPosition; }
    void OnEnableWinForm(rounds::PvpPointsBarController& pointsBar) override;  // tells who has swallowed more
    std::string GetPlaceText() const override;  // how many are left

private:
    void UpdatePlayerTopPosition();
    void CheckWin();
    void TellNumbers() const;
    void KillAllEnemiesExcept(const std::vector<const rounds::Enemy*>& kept);

    // Set in InitMainObjects and hidden once the versus bar is shown; may be empty.
    engine::Ref<engine::Object> _counters;
    // Stays 0 until InitMainObjects has counted the holes; places count from 1.
    int _playerTopPosition = 0;
};

}
