#pragma once

#include "game/modes/story_mode.h"
#include "game/rounds/holes/enemies_skins.h"

namespace game::modes {

// Who plays against the player, and for how long there is something to eat.
struct Rivals {
    int enemiesCount = 7;
    float enemySpeed = 1;        // times what the place has for them
    int timeToRespawnFood = 15;  // seconds, give or take a fifth
};

// What is set for a mode with many rivals.
class RivalsModeParameters : public rounds::BaseGameModeParameters, public rounds::IHaveRoundTime, public Rivals {
public:
    int getRoundTime() const override { return roundTime; }

    int roundTime = 120;  // seconds

    static void Describe(engine::Fields<RivalsModeParameters>& fields);
};

// Holes race each other, and whatever was eaten comes back. What happens to swallowed holes, and what ends the round, is
// up to the mode: comeback_mode.h and knockout_mode.h.
class RivalsModeHandler : public StoryModeHandler {
public:
    explicit RivalsModeHandler(const RivalsModeParameters& parameters) : RivalsModeHandler(parameters, parameters, parameters.roundTime) {}
    RivalsModeHandler(const rounds::BaseGameModeParameters& parameters, const Rivals& rivals, int roundTime)
        : StoryModeHandler(parameters), _rivals(rivals), _roundTime(roundTime) {}

    bool isNeedChangeKing() const override { return true; }
    Looks ChooseLooks(const rounds::EnemiesSkins& all) const override { return all.DrawForRegularEnemies(_rivals.enemiesCount); }
    void OnLeaderboardGetFirstPlace(const SortedScores& sortedBoard, const Scores& localScores) override;
    int GetLocalPlayerPlace() const override;

    void OnAddScoreByEnemyEatingFood(rounds::Enemy& current, int targetLevel) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;

protected:
    // The first is slow, and each next one faster by the same step.
    void CreateRivals(rounds::GameManager& gameManager);

    int roundTime() const { return _roundTime; }

private:
    const Rivals& _rivals;
    int _roundTime;
};

}
