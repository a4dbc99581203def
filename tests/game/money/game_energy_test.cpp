#include "engine/storage/preferences.h"
#include "engine/time/date_time.h"
#include "game/game.h"
#include "game/money/game_energy.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace std::chrono_literals;
using game::money::GameEnergy;

namespace {

DateTime At(TimeSpan timeOfDay) { return MakeDateTime(std::chrono::year(2026) / 3 / 1, timeOfDay); }

// A player who has lost at 12:00 and at 12:03.
class TwoLosses : public SavedWorld {
public:
    TwoLosses() {
        game::Register();
        Calendar::SetNow(At(12h));
        GameEnergy::LoseEnergy();
        Calendar::SetNow(At(12h + 3min));
        GameEnergy::LoseEnergy();
    }
    ~TwoLosses() { Calendar::Reset(); }

    int MinutesToNext() const {
        const auto left = GameEnergy::TimeToNext();
        return left ? static_cast<int>(std::chrono::round<std::chrono::minutes>(*left).count()) : 0;
    }
};

}

TEST_CASE_FIXTURE(TwoLosses, "Energy comes back one unit at a time, whether or not the game runs") {
    CHECK(GameEnergy::Count() == 3);
    CHECK(MinutesToNext() == 7);
    struct Case { const char* what; TimeSpan time; int count, minutesToNext; };
    const Case cases[] = {{"just before the first", 12h + 9min + 59s, 3, 0}, {"the first", 12h + 10min + 1s, 4, 10},
                          {"between them", 12h + 14min, 4, 6}, {"both", 12h + 20min + 1s, 5, 0}};
    for (const Case& c : cases) {
        INFO(c.what);
        Restart();
        Calendar::SetNow(At(c.time));
        CHECK(GameEnergy::Count() == c.count);
        CHECK(MinutesToNext() == c.minutesToNext);
    }
    Calendar::SetNow(At(18h));
    GameEnergy::LoseEnergy();
    CHECK(GameEnergy::Count() == 4);
    CHECK(MinutesToNext() == 10);
}

TEST_CASE_FIXTURE(TwoLosses, "Gifts shorten the wait, and may go above the maximum; an advertisement doesn't") {
    GameEnergy::AddEnergy(1);
    CHECK(GameEnergy::Count() == 4);
    CHECK(MinutesToNext() == 7);
    SUBCASE("a gift") {
        GameEnergy::AddEnergy(3);
        CHECK(GameEnergy::Count() == 7);
    }
    SUBCASE("an advertisement") {
        GameEnergy::AddForAdvertisement();
        CHECK(GameEnergy::Count() == 5);
    }
    CHECK_FALSE(GameEnergy::TimeToNext());
}

TEST_CASE_FIXTURE(TwoLosses, "A phone that wakes up in the wrong year makes nobody wait longer than a full tank takes") {
    Calendar::SetNow(At(12h) - 24h * 365);
    CHECK(GameEnergy::Count() == 3);
    CHECK(MinutesToNext() == 10);
    GameEnergy::SetEnergy(0);
    CHECK(GameEnergy::Count() == 0);
    CHECK(MinutesToNext() == 10);
    CHECK_FALSE(GameEnergy::LoseEnergy());
}
