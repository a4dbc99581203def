#pragma once

#include "engine/time/date_time.h"
#include "game/modes/golden_fever.h"
#include "game/rewards/cards/base_bonus.h"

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
    static void GiveTryBack();
    static engine::TimeSpan TimeToNextTries();
};

// One of these tries. No card has one: it comes back if the game dies before its round has begun.
class PaydayTry final : public rewards::BaseBonus {
public:
    static void Describe(engine::Fields<PaydayTry>&) {}
    void GetBonus() override { VIPTriesSource::GiveTryBack(); }
    std::string GetUniqueKey() const override { return "PaydayTry"; }
    rewards::BonusLook GetLook() override { return {}; }
};

}
