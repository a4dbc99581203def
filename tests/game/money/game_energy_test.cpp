/*
 * Checks how lost energy grows back with the calendar, with gifts, across restarts and under a
 * wrong clock. The fixture loses two units at known times, and each test moves the clock on from
 * there, measuring in periods so that it holds whatever length a period has.
 */
#include <cmath>

#include "engine/storage/preferences.h"
#include "engine/time/date_time.h"
#include "game/game.h"
#include "game/money/game_energy.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace std::chrono_literals;
using game::money::EnergyPrefs;
using game::money::GameEnergy;

namespace {

const DateTime noon = MakeDateTime(std::chrono::year(2026) / 3 / 1, 12h);

// A player who has lost at noon and a little later. Times are in units of energy: how long one takes is for designers to
// say.
class TwoLosses : public SavedWorld {
public:
    TwoLosses() {
        game::Register();
        GoTo(0);
        // From a full 5 this leaves 3. The wait runs from the first loss, so the units are due at
        // 1 and 2; the second loss doesn't start a wait of its own.
        GameEnergy::LoseEnergy();
        GoTo(0.3);
        GameEnergy::LoseEnergy();
    }

    static void GoTo(double units) { Calendar::SetNow(noon + std::chrono::duration_cast<TimeSpan>(units * EnergyPrefs::Period())); }
    // In periods, rounded to tenths to hide small differences of the clock. 0 means either that
    // nothing is awaited or that less than a twentieth is left.
    static double ToNext() {
        const auto left = GameEnergy::TimeToNext();
        return left ? std::round(10.0 * static_cast<double>(left->count()) / static_cast<double>(EnergyPrefs::Period().count())) / 10 : 0;
    }
};

}

TEST_CASE_FIXTURE(TwoLosses, "Energy comes back one unit at a time, whether or not the game runs") {
    CHECK(GameEnergy::Count() == 3);
    CHECK(ToNext() == 0.7);
    struct Case { const char* what; double time; int count; double toNext; };
    // At 1.4, for example, the unit due at 1 is back and the one due at 2 is 0.6 away.
    const Case cases[] = {{"just before the first", 0.99, 3, 0}, {"the first", 1.01, 4, 1}, {"between them", 1.4, 4, 0.6}, {"both", 2.01, 5, 0}};
    for (const Case& c : cases) {
        INFO(c.what);
        Restart();
        GoTo(c.time);
        CHECK(GameEnergy::Count() == c.count);
        CHECK(ToNext() == c.toNext);
    }
    // The tank has long been full, and the time since then isn't saved up: a new loss waits a
    // whole period.
    GoTo(30);
    GameEnergy::LoseEnergy();
    CHECK(GameEnergy::Count() == 4);
    CHECK(ToNext() == 1);
}

TEST_CASE_FIXTURE(TwoLosses, "Gifts shorten the wait, and may go above the maximum; an advertisement doesn't") {
    GameEnergy::AddEnergy(1);
    CHECK(GameEnergy::Count() == 4);
    // The gift replaces a whole unit, and the wait already under way goes on unchanged.
    CHECK(ToNext() == 0.7);
    SUBCASE("a gift") {
        GameEnergy::AddEnergy(3);
        CHECK(GameEnergy::Count() == 7);
    }
    SUBCASE("an advertisement") {
        // Stops at the maximum of 5, where the gift above went on to 7.
        GameEnergy::AddForAdvertisement();
        CHECK(GameEnergy::Count() == 5);
    }
    CHECK_FALSE(GameEnergy::TimeToNext());
}

TEST_CASE_FIXTURE(TwoLosses, "A phone that wakes up in the wrong year makes nobody wait longer than a full tank takes") {
    Calendar::SetNow(noon - 24h * 365);
    CHECK(GameEnergy::Count() == 3);
    // A year back, the unit would be due more than a year from now. The wait is cut to one period
    // instead.
    CHECK(ToNext() == 1);
    GameEnergy::SetEnergy(0);
    CHECK(GameEnergy::Count() == 0);
    CHECK(ToNext() == 1);
    CHECK_FALSE(GameEnergy::LoseEnergy());
}

TEST_CASE_FIXTURE(TwoLosses, "Who came before there was energy plays without it") {
    // A replaceable function shared by the whole program, so the former one is put back at the end
    // for the tests that follow.
    const auto before = std::exchange(GameEnergy::isNewestLevelPlayed, [] { return true; });
    GameEnergy::SetEnergy(0);
    for (const bool usesEnergy : {true, false}) {
        Preferences::SetBool("IsEnableEnergyForPlayer", usesEnergy);
        CHECK(GameEnergy::HaveToLoseEnergyOnThisLevel() == usesEnergy);
        CHECK(GameEnergy::IsHaveEnoughtEnergy() == !usesEnergy);
    }
    GameEnergy::isNewestLevelPlayed = before;
}
