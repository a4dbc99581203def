#pragma once

#include <optional>

#include "engine/events/event.h"
#include "engine/time/date_time.h"

namespace game::money {

// What a loss costs on the newest level of a place. A unit comes back at a time, also while the game is closed.
//
// Nothing has to run for that: what is due is worked out from the stored count and moment whenever somebody asks, so
// several displays can't grant the same unit.
class GameEnergy {
public:
    // Fixed for good at the first question.
    static bool IsEnable();

    static int Count();  // may be above the maximum, by rewards
    static int Max();
    static std::optional<engine::TimeSpan> TimeToNext();  // none when it is full

    // Whether a new level can be begun. Opens the energy window if not.
    static bool IsHaveEnoughtEnergy();
    // Only a level that is the newest of its place, and only if this player uses energy.
    static bool HaveToLoseEnergyOnThisLevel();
    static bool LoseEnergy();  // false without any

    static void AddEnergy(int amount);
    static void SetEnergy(int count);
    static void FillUp();
    static void AddForAdvertisement();  // never above the maximum
    static int CountForAdvertisement();

    // The whole refill, in gems or, if the remote configuration says so, in coins.
    static bool IsPaidInCoins();
    static int GetPriceResetAll();

    // After each change of the count, and after each whole unit that has come back while somebody looked.
    inline static engine::Event<> onUpdate;

    // Opens and closes the energy window.
    static void OpenEnergyPanel();
    static void CloseEnergyPanel();

    // Levels lie above this room, in game/progress, which answers for it.
    inline static bool (*isNewestLevelPlayed)() = [] { return false; };
};

// How many units there are and when all are back, as saved.
struct EnergyPrefs {
    static int LoadCount();
    static void SaveCount(int count);
    static int getMaxEnergy();
    static engine::TimeSpan Period();  // of one unit. What the remote configuration says counts from the next full tank on
};

}
