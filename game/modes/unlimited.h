#pragma once

#include "game/modes/clean_up_mode.h"

namespace game::modes {

class UnlimitedGameModeParameters : public rounds::BaseGameModeParameters {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    float hurryFrom = 97;  // percent eaten: what is left lies far apart, so the hole is faster from then on
    float hurry = 1;       // times its speed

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
