/*
 * Pairs the parameters of the unlimited mode with its handler, which takes over the clean-up rules
 * and changes only the setup and the reaction to a score.
 */
#pragma once

#include "game/modes/clean_up_mode.h"

namespace game::modes {

class UnlimitedGameModeParameters : public rounds::BaseGameModeParameters {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
};

// The player alone, for as long as it takes.
class UnlimitedGameModeHandler : public CleanUpModeHandler {
public:
    using CleanUpModeHandler::CleanUpModeHandler;

    shell::GameModeTypes type() const override { return shell::GameModeTypes::Unlimited; }
    // Parts not named here keep the defaults of ResultParts.
    rounds::ResultParts resultParts() const override { return {.points = true, .time = true}; }

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
};

}
