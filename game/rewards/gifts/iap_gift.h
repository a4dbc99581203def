#pragma once

#include "engine/events/event.h"
#include "engine/time/date_time.h"

namespace game::rewards {

// A few coins, several times in a row: the first for nothing, the others for a film. Each comes back after a time,
// also while the game is closed. The menu's window and badge show it.
class IAPGiftController {
public:
    enum class StateType { Active, RewardActive, RewardInactive, Inactive };  // free, for a film, without one, none left

    static StateType GetCurrentGiftState();
    static int Count();
    static engine::TimeSpan TimeToNext();  // 0 while it is full

    static void Claim();  // what the state allows
    static void ResetGift_TestTool();

    inline static engine::Event<> changed;

private:
    static void ClaimBonus();
    static void OnClaimSuccess(int zubos);
    static int GetGiftZubosCount();
};

}
