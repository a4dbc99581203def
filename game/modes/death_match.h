#pragma once

#include "game/modes/comeback_mode.h"

namespace game::modes {

class DeathMatchGameModeParameters : public RivalsModeParameters, public rounds::IHaveEnemyRespawn {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
    int timeToRespawnEnemy() const override { return _timeToRespawnEnemy; }

    static void Describe(engine::Fields<DeathMatchGameModeParameters>& fields);

private:
    int _timeToRespawnEnemy = 3;  // seconds that a swallowed hole stays away, the player's too
};

// Who swallows the most holes leads; food only makes big enough for the next one.
class DeathMatchGameModeHandler : public ComebackModeHandler {
public:
    using ComebackModeHandler::ComebackModeHandler;

    shell::GameModeTypes type() const override { return shell::GameModeTypes::DeathMatch; }
    const Scores& ranking() const override;
    rounds::ResultParts resultParts() const override { return {.place = true, .kills = true, .points = true, .leaderBoard = true}; }
    bool isPlayerHunted() const override { return true; }

    void OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;
    void OnAddScoreByEnemyEatingFood(rounds::Enemy&, int) override {}
    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override;
};

}
