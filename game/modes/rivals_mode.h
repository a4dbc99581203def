#pragma once

#include "game/modes/story_mode.h"

namespace game::modes {

// Who plays against the player, and for how long there is something to eat.
struct Rivals {
    int enemiesCount = 7;
    int timeToRespawnFood = 15;  // seconds, give or take a fifth
};

// What is set for a mode with many rivals.
class RivalsModeParameters : public rounds::BaseGameModeParameters, public rounds::IHaveRoundTime, public Rivals {
public:
    int getRoundTime() const override { return roundTime; }

    int roundTime = 120;  // seconds

    static void Describe(engine::Fields<RivalsModeParameters>& fields);
};

// Holes race each other: everybody eats until the clock runs out, and whatever was eaten comes back. Other modes change
// what happens to swallowed holes, and what ends the round.
class RivalsModeHandler : public StoryModeHandler {
public:
    explicit RivalsModeHandler(const RivalsModeParameters& parameters) : RivalsModeHandler(parameters, parameters, parameters.roundTime) {}
    RivalsModeHandler(const rounds::BaseGameModeParameters& parameters, const Rivals& rivals, int roundTime)
        : StoryModeHandler(parameters), _rivals(rivals), _roundTime(roundTime) {}

    int playersCount() const override { return _rivals.enemiesCount + 1; }

    void InitMainObjects(rounds::GameManager& gameManager) override;

    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& enemy) override;
    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override;
    void OnEnemyEatEnemy(rounds::Enemy& current, rounds::Enemy& target) override;
    int GetScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;
    void OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;
    void OnAddScoreByEnemyEatingFood(rounds::Enemy& current, int targetLevel) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;

    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override;

protected:
    bool isTimeOffered() const override { return true; }
    // The first is slow, and each next one faster by the same step.
    void CreateRivals(rounds::GameManager& gameManager);

private:
    const Rivals& _rivals;
    int _roundTime;
};

}
