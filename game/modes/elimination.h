/*
 * Describes the knockout mode that is driven by its timer. The parameters hold the time between
 * kicks, and the handler reads it from them whenever it sets the timer. Kills are not among the
 * parts of the result, and there are no reward boosters.
 */
#pragma once

#include "game/modes/knockout_mode.h"

namespace game::rounds {
// Enough for the Ref below; the .cpp includes the full type.
class NextKickView;
}

namespace game::modes {

class EliminationGameModeParameters : public RivalsModeParameters {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    float kickTime = 15;  // seconds from one kick to the next

    static void Describe(engine::Fields<EliminationGameModeParameters>& fields);
};

// Every few seconds the last place has to go. Who is left has won.
class EliminationGameModeHandler : public KnockoutModeHandler {
public:
    explicit EliminationGameModeHandler(const EliminationGameModeParameters& parameters)
        : KnockoutModeHandler(parameters), _parameters(parameters) {}

    shell::GameModeTypes type() const override { return shell::GameModeTypes::Elimination; }
    rounds::ResultParts resultParts() const override { return {.place = true, .points = true}; }

    bool HasRewardBoosters() const override { return false; }

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;
    void OnStopGameReaction(rounds::GameManager& gameManager) override;

    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;

    bool DoesHunt(const rounds::Enemy& enemy) const override;
    void OnResortScores(const SortedScores& top) override;
    std::string GetPlaceText() const override;  // how many are left

private:
    // Held by reference, so the parameters have to outlive the handler.
    const EliminationGameModeParameters& _parameters;
    // Set in InitMainObjects; may stay empty, and OnResortScores then does nothing.
    engine::Ref<rounds::NextKickView> _nextKick;
};

}
