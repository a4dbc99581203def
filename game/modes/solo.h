/*
 * Describes a timed round without rivals: the parameters carry the time, and the handler built
 * from them keeps its own copy of it. When the clock runs out, the shared code in story_mode.cpp
 * asks isTimeOffered whether more may be had.
 */
#pragma once

#include "game/modes/clean_up_mode.h"

namespace game::modes {

class SoloGameModeParameters : public rounds::BaseGameModeParameters, public rounds::IHaveRoundTime {
public:
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
    int getRoundTime() const override { return roundTime; }

    int roundTime = 180;  // seconds

    static void Describe(engine::Fields<SoloGameModeParameters>& fields);
};

// The player alone, against the clock: how much of the place can he get?
class SoloGameModeHandler : public CleanUpModeHandler {
public:
    explicit SoloGameModeHandler(const SoloGameModeParameters& parameters) : SoloGameModeHandler(parameters, parameters.roundTime) {}
    // For modes whose time does not come from SoloGameModeParameters, such as the tutorial, where
    // the level may set it.
    SoloGameModeHandler(const rounds::BaseGameModeParameters& parameters, int roundTime)
        : CleanUpModeHandler(parameters), _roundTime(roundTime) {}

    shell::GameModeTypes type() const override { return shell::GameModeTypes::Solo; }
    rounds::ResultParts resultParts() const override { return {.points = true, .percent = true}; }

    void InitMainObjects(rounds::GameManager& gameManager) override;
    int GetAdditionalZubosCount() const override;
    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override;

protected:
    // Only one of the conditions: the first task must still be open and the game manager must
    // agree too.
    bool isTimeOffered() const override { return true; }

private:
    int _roundTime;
};

}
