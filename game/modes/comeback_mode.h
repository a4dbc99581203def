/*
 * Offers the common rules for modes that send the swallowed back into the round. It answers the
 * four ways of swallowing, and a mode built on it can change the scoring or add to the statistics
 * without touching the respawns.
 */
#pragma once

#include "game/modes/rivals_mode.h"

namespace game::modes {

// Who is swallowed comes back, with level and points, and it goes on until the clock has run out.
class ComebackModeHandler : public RivalsModeHandler {
public:
    using RivalsModeHandler::RivalsModeHandler;

    void InitMainObjects(rounds::GameManager& gameManager) override;

    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& enemy) override;
    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override;
    void OnEnemyEatEnemy(rounds::Enemy& current, rounds::Enemy& target) override;
    int GetScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;
    void OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;

    // The player's own rank, where a knockout mode may show how many are left.
    std::string GetPlaceText() const override { return std::to_string(GetLocalPlayerPlace()); }
    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override;

protected:
    bool isTimeOffered() const override { return true; }
};

}
