/*
 * Moves the calendar back and forth to see when VIPTriesSource refills its tries and how long it
 * says to wait. The count and its day are kept in Preferences, which the last part overwrites with
 * impossible values.
 */
#include "engine/storage/preferences.h"
#include "engine/time/date_time.h"
#include "game/modes/vip.h"
#include "tests/game/rounds/round_world.h"

using engine::Calendar;
using engine::MakeDateTime;
using engine::Preferences;
using game::modes::VIPTriesSource;
using namespace std::chrono_literals;

TEST_CASE("A day has three tries. What is left of them is lost at midnight, and a clock that was set back brings none") {
    using std::chrono::March;
    RoundWorld world;
    Calendar::SetNow(MakeDateTime(2026y / March / 1, 10h));
    CHECK(VIPTriesSource::triesCount() == 3);
    // Four for three: the last one must leave 0, not -1.
    for (int i = 0; i < 4; ++i) VIPTriesSource::SpendTry();
    CHECK(VIPTriesSource::triesCount() == 0);
    CHECK(std::chrono::round<std::chrono::minutes>(VIPTriesSource::TimeToNextTries()) == 14h);
    Calendar::SetNow(MakeDateTime(2026y / March / 2, 0h));
    CHECK(VIPTriesSource::triesCount() == 3);
    VIPTriesSource::SpendTry();
    Calendar::SetNow(MakeDateTime(2026y / March / 1, 10h));
    // The stored day, 2 March, is now in the future. That is no new day, so the 2 tries left stay
    // 2.
    CHECK(VIPTriesSource::triesCount() == 2);
    CHECK(std::chrono::round<std::chrono::minutes>(VIPTriesSource::TimeToNextTries()) == 14h);
    Calendar::SetNow(MakeDateTime(2026y / March / 3, 10h));
    CHECK(VIPTriesSource::triesCount() == 3);

    // A save from a clock that was years ahead, and more tries than there are.
    Preferences::SetInt("VIPTriesDay", 999'999);
    Preferences::SetInt("VIPTries", 99);
    CHECK(VIPTriesSource::triesCount() == 3);
    CHECK(std::chrono::round<std::chrono::minutes>(VIPTriesSource::TimeToNextTries()) == 14h);
}
