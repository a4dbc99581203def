#pragma once

#include "engine/time/date_time.h"
#include "game/modes/golden_fever.h"

namespace game::modes {

// How many rounds of a variant were played to their end.
struct VIPModePrefs {
    static int LoadGamesCount(int eventId);
    static void SaveGamesCount(int eventId, int value);
};

// Payday: a place of golden fever with all its coins, on any day. It is open for as long as there are tries.
class VIPGameModeHandler final : public ZubosGameModeHandler {
public:
    using ZubosGameModeHandler::ZubosGameModeHandler;

    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;
    void OnStopGameReaction(rounds::GameManager& gameManager) override;
};

// The tries of a day. At local midnight there are as many as ever, however many were left; a clock that was set back
// brings none.
class VIPTriesSource {
public:
    static int triesCount();
    static void SpendTry();
    static engine::TimeSpan TimeToNextTries();
};

}
