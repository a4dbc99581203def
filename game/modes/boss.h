/*
 * Sets up a duel on top of the knockout rules: the parameters ask for one enemy and hold its
 * speed, and the handler they make keeps a reference to them. The level bar is wanted from the
 * start, the boss gets a look of its own, and the count of additional zubos is 0.
 */
#pragma once

#include "game/modes/knockout_mode.h"
#include "game/rounds/holes/enemies_skins.h"

namespace game::modes {

class BossGameModeParameters : public RivalsModeParameters {
public:
    // A new default for the inherited field, since this is a duel.
    BossGameModeParameters() { enemiesCount = 1; }
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    float bossSpeed = 8;  // units a second

    static void Describe(engine::Fields<BossGameModeParameters>& fields);
};

// One opponent. For half of the time both are shielded; then one swallows the other, or the task decides.
class BossGameModeHandler : public KnockoutModeHandler {
public:
    explicit BossGameModeHandler(const BossGameModeParameters& parameters) : KnockoutModeHandler(parameters), _parameters(parameters) {}

    // Goes by PvP, although the classes are called Boss.
    shell::GameModeTypes type() const override { return shell::GameModeTypes::PvP; }
    rounds::ResultParts resultParts() const override { return {.leaderBoard = true}; }
    bool isNeedPvpLevelBar() const override { return true; }
    Looks ChooseLooks(const rounds::EnemiesSkins& all) const override { return {all.GetSkinForBossEnemy()}; }
    bool DoesHunt(const rounds::Enemy& enemy) const override;  // once the shields are gone

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnHalfTime() override;

    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& boss) override;

    int GetAdditionalZubosCount() const override { return 0; }

private:
    // Not a copy: the parameters must outlive the handler.
    const BossGameModeParameters& _parameters;
};

}
