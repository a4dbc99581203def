#pragma once

#include "game/modes/clean_up_mode.h"

namespace game::modes {

class UnlimitedGameModeParameters : public rounds::BaseGameModeParameters, public Hurry {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    static void Describe(engine::Fields<UnlimitedGameModeParameters>& fields);
};

// The player alone, for as long as it takes.
class UnlimitedGameModeHandler : public CleanUpModeHandler {
public:
    explicit UnlimitedGameModeHandler(const UnlimitedGameModeParameters& parameters)
        : CleanUpModeHandler(parameters), _parameters(parameters) {}

    shell::GameModeTypes type() const override { return shell::GameModeTypes::Unlimited; }
    rounds::ResultParts resultParts() const override { return {.points = true, .time = true}; }

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;

private:
    const UnlimitedGameModeParameters& _parameters;
};

}
