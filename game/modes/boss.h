#pragma once

#include "game/modes/rivals_mode.h"

namespace game::modes {

class BossGameModeParameters : public RivalsModeParameters {
public:
    BossGameModeParameters() { enemiesCount = 1; }
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    float bossSpeed = 8;  // units a second

    static void Describe(engine::Fields<BossGameModeParameters>& fields);
};

// One opponent. For half of the time both are shielded; then one swallows the other, or the task decides.
class BossGameModeHandler : public RivalsModeHandler {
public:
    explicit BossGameModeHandler(const BossGameModeParameters& parameters) : RivalsModeHandler(parameters), _parameters(parameters) {}

    shell::GameModeTypes type() const override { return shell::GameModeTypes::PvP; }
    rounds::ResultParts resultParts() const override { return {.leaderBoard = true}; }
    bool isNeedPvpLevelBar() const override { return true; }

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnHalfTime() override;

    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& boss) override;
    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override;
    void OnEnemyEatEnemy(rounds::Enemy&, rounds::Enemy& target) override { TakeOut(target); }

    std::string GetPlaceText() const override { return {}; }
    int GetAdditionalZubosCount() const override { return 0; }
    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override { return {}; }

protected:
    bool isTimeOffered() const override { return false; }
    bool DoesHunt(const rounds::Enemy& enemy) const override;

private:
    const BossGameModeParameters& _parameters;
};

}
