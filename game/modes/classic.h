#pragma once

#include "engine/events/event.h"
#include "game/rounds/rules/mode_parameters.h"

namespace game::modes {

class ClassicGameModeParameters : public rounds::BaseGameModeParameters, public rounds::IHaveRoundTime {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
    int getRoundTime() const override { return roundTime; }

    int roundTime = 120;  // seconds
    int enemiesCount = 7;
    int timeToRespawnFood = 15;  // seconds, give or take a fifth

    static void Describe(engine::Fields<ClassicGameModeParameters>& fields);
};

// Everybody eats until the clock runs out; what was eaten comes back. The most points lead and wear the crown,
// the level's first task decides whether the round is won.
class ClassicGameModeHandler : public rounds::BaseGameModeHandler {
public:
    inline static engine::Event<> playerWin;

    explicit ClassicGameModeHandler(const ClassicGameModeParameters& parameters) : _parameters(parameters) {}

    shell::GameModeTypes type() const override { return shell::GameModeTypes::Classic; }
    int playersCount() const override { return _parameters.enemiesCount + 1; }
    bool isNeedChangeKing() const override { return true; }
    bool isNeedPvpLevelBar() const override { return false; }
    bool isHaveStoryTasks() const override { return true; }
    int playersCountWithoutClones() const override;

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;

    void OnPlayerUpdate(rounds::PlayerControl& player) override;
    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    int GetLocalPlayerPlace() const override;

    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override;
    void OnEnemyEatEnemy(rounds::Enemy& current, rounds::Enemy& target) override;
    void OnEnemyFindTarget(rounds::Enemy& enemy) override;
    int GetScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;
    void OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;
    void OnAddScoreByEnemyEatingFood(rounds::Enemy& current, int targetLevel) override;

    void OnEatFoodMath(rounds::ObjScore& food) override;

    void OnLeaderboardGetFirstPlace(const SortedScores& sortedBoard, const Scores& localScores) override;
    void OnEnableWinForm(rounds::PvpPointsBarController& pointsBar) override;
    std::string GetPlaceText() const override;
    int GetAdditionalZubosCount() const override;
    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override;

private:
    const ClassicGameModeParameters& _parameters;
};

}
