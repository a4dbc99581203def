/*
 * Adds a type and a choice of result parts to ComebackModeHandler, which brings the whole course
 * of the round; respawns, scoring and clock are left as they are inherited.
 */
#pragma once

#include "game/modes/comeback_mode.h"

namespace game::modes {

class ClassicGameModeParameters : public RivalsModeParameters {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
};

// The most points lead and wear the crown.
class ClassicGameModeHandler : public ComebackModeHandler {
public:
    using ComebackModeHandler::ComebackModeHandler;

    shell::GameModeTypes type() const override { return shell::GameModeTypes::Classic; }
    rounds::ResultParts resultParts() const override { return {.place = true, .points = true, .leaderBoard = true}; }
};

}
