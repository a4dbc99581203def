#pragma once

#include "game/modes/knockout_mode.h"
#include "game/modes/only_rival.h"
#include "game/rounds/holes/enemies_skins.h"

namespace game::modes {

class BossGameModeParameters : public RivalsModeParameters, public OnlyRival {
public:
    BossGameModeParameters() { enemiesCount = 1; }
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    // Who is dinner, shows when the shields go: in so many of a hundred rounds he has grown ahead, is as fast as this, and hunts.
    int hungryChance = 0;
    float hungrySpeed = 15;

    static void Describe(engine::Fields<BossGameModeParameters>& fields);
};

// One opponent. For half of the time both are shielded; then one swallows the other, or the task decides.
class BossGameModeHandler : public KnockoutModeHandler {
public:
    explicit BossGameModeHandler(const BossGameModeParameters& parameters) : KnockoutModeHandler(parameters), _parameters(parameters) {}

    shell::GameModeTypes type() const override { return shell::GameModeTypes::PvP; }
    rounds::ResultParts resultParts() const override { return {.leaderBoard = true}; }
    bool isNeedPvpLevelBar() const override { return true; }
    Looks ChooseLooks(const rounds::EnemiesSkins& all) const override { return {all.GetSkinForBossEnemy()}; }
    bool isPlayerHunted() const override;  // once the shields are gone

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnHalfTime() override;

    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnAddScoreByEnemyEatingFood(rounds::Enemy& boss, int targetLevel) override;
    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& boss) override;

    int GetAdditionalZubosCount() const override { return 0; }

protected:
    bool DoesHunt(const rounds::Enemy& enemy) const override;

private:
    const BossGameModeParameters& _parameters;
    bool _isHungry = false;
};

}
