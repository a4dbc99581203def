/*
 * Sets up a duel for one place: parameters that build the handler, and a handler that turns
 * clean_up_mode.h into a race against a single rival. Points, time and the leader board make up
 * the result.
 */
#pragma once

#include "game/modes/clean_up_mode.h"
#include "game/rounds/holes/enemies_skins.h"

namespace game::modes {

class PvPUnlimitedModeParameters : public rounds::BaseGameModeParameters {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    // Stored apart from the handler, which reads its settings through a reference.
    float bossSpeed = 8;  // units a second
    engine::Ref<engine::Object> progressBarPrefab;

    static void Describe(engine::Fields<PvPUnlimitedModeParameters>& fields);
};

// Player and rival share a place that is eaten up. Nobody can be hurt.
class PvPUnlimitedGameModeHandler : public CleanUpModeHandler {
public:
    explicit PvPUnlimitedGameModeHandler(const PvPUnlimitedModeParameters& parameters)
        : CleanUpModeHandler(parameters), _parameters(parameters) {}

    shell::GameModeTypes type() const override { return shell::GameModeTypes::PvPUnlimited; }
    rounds::ResultParts resultParts() const override { return {.points = true, .time = true, .leaderBoard = true}; }
    bool isNeedPvpLevelBar() const override { return true; }
    // A single look, because there is one rival to dress.
    Looks ChooseLooks(const rounds::EnemiesSkins& all) const override { return {all.GetSkinForBossEnemy()}; }

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnAddScoreByEnemyEatingFood(rounds::Enemy& current, int targetLevel) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;
    int GetLocalPlayerPlace() const override;
    // Keeps OnEnemyFindTarget in story_mode.cpp from sending the rival after other holes; it still
    // takes note of the food it aims at.
    bool DoesHunt(const rounds::Enemy&) const override { return false; }

private:
    void CheckLeftEatableFood();

    // Not a copy: the parameters have to outlive the handler.
    const PvPUnlimitedModeParameters& _parameters;
};

}
