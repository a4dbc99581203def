/*
 * Checks the countdowns, the cancellation sources that end them, and the reckoning of periods and
 * days. A countdown is given two functions, one for the time left and one for the end, and a token
 * that can stop it early. The token comes from an optional source in the test, which the
 * extension's functions fill, replace and empty.
 */
#include "utilities/async/timer_utility.h"

#include "tests/support/world.h"
#include "utilities/async/cancellation_token_source_extension.h"

using namespace utilities::async;
using namespace std::chrono_literals;

TEST_CASE("A countdown goes down in whole steps and ends with nothing left") {
    TestWorld world;
    engine::Time::SetScale(0);
    std::vector<double> shown;
    std::optional<engine::CancellationSource> counting;
    const auto show = [&](engine::TimeSpan left) { shown.push_back(std::chrono::duration<double>(left).count()); };
    // The end is noted as -1 in the same list, so that the checks also cover its order among the
    // times shown.
    const auto tell = [&] { shown.push_back(-1); };
    const auto count = [&](engine::TimeSpan time) {
        TimerUtility::StartTimer(time, show, tell, CancellationTokenSourceExtension::Recreate(counting));
    };

    SUBCASE("") {
        count(2500ms);
        world.Seconds(2.9);
        // The times are shown at 0, 1 and 2 s. At 3 s only half a second was left, so 0 is shown
        // instead of -0.5, and the end follows.
        CHECK(shown == std::vector{2.5, 1.5, 0.5});
        world.Seconds(0.2);
        CHECK(shown == std::vector{2.5, 1.5, 0.5, 0.0, -1.0});
    }
    SUBCASE("not before one step has passed") {
        // Even with nothing left, 0 is shown at once and again after a full step, and only then
        // comes the end.
        count(0ms);
        CHECK(shown == std::vector{0.0});
        world.Seconds(1.1);
        CHECK(shown == std::vector{0.0, 0.0, -1.0});
    }
    SUBCASE("or in steps of another length") {
        // The last argument is the length of a step in milliseconds.
        TimerUtility::StartTimer(500ms, show, tell, {}, 250);
        world.Seconds(0.6);
        CHECK(shown == std::vector{0.5, 0.25, 0.0, -1.0});
    }
    SUBCASE("or is never heard of again") {
        count(5s);
        world.Seconds(1.5);
        CancellationTokenSourceExtension::Reset(counting);
        world.Seconds(5);
        CHECK(shown == std::vector{5.0, 4.0});
    }
    engine::Time::SetScale(1);
}

TEST_CASE("A field keeps its source until it begins anew, and adopts others") {
    std::optional<engine::CancellationSource> field;
    CancellationTokenSourceExtension::ResetForce(field);
    const engine::CancellationToken first = CancellationTokenSourceExtension::Create(field);
    CHECK(CancellationTokenSourceExtension::Create(field) == first);
    CHECK_FALSE(first.IsCancelled());
    engine::CancellationSource others;
    // The field now shares the other source and cancels the one it held before.
    CHECK(CancellationTokenSourceExtension::Update(field, others) == others.Token());
    CHECK(first.IsCancelled());
    // The new source is linked to first, which is already cancelled, so it is cancelled from the
    // beginning. The field also cancels the source it had adopted.
    const engine::CancellationToken linked = CancellationTokenSourceExtension::Recreate(field, {first});
    CHECK(others.IsCancelled());
    CHECK(linked.IsCancelled());
    CancellationTokenSourceExtension::CancelAndDispose(field);
    CHECK_FALSE(field);
}

TEST_CASE("Who ends a countdown when it shows 0 isn't told that it is over") {
    TestWorld world;
    std::optional<engine::CancellationSource> counting;
    bool isTold = false;
    const auto show = [&](engine::TimeSpan left) {
        if (left == 0s) CancellationTokenSourceExtension::Reset(counting);
    };
    const auto tell = [&] { isTold = true; };
    SUBCASE("by steps") { TimerUtility::StartTimer(1s, show, tell, CancellationTokenSourceExtension::Recreate(counting)); }
    SUBCASE("by the calendar") {
        TimerUtility::StartTimerUnscaled(-1s, show, tell, CancellationTokenSourceExtension::Recreate(counting));
    }
    world.Seconds(1.1);
    // An empty field proves that 0 was shown. Without this check, a countdown that never got there
    // would pass as well.
    CHECK_FALSE(counting);
    CHECK_FALSE(isTold);
}

TEST_CASE("Periods that ended while the game was closed") {
    struct Case { std::string_view what; std::chrono::minutes ago; int limit; int count; std::chrono::minutes remaining; };
    // With periods of 60 min, 210 min hold 3 and leave 30 min until the next. Exactly 60 min count
    // as one, with a full period ahead. A clock 30 min behind gives none and 60 + 30 = 90 min to
    // wait. Reaching the limit leaves no time to wait.
    const Case cases[] = {{"some", 210min, 10, 3, 30min}, {"more than wanted", 210min, 2, 2, 0min}, {"none yet", 59min, 10, 0, 1min},
                          {"just one", 60min, 10, 1, 60min}, {"a clock that went back", -30min, 10, 0, 90min},
                          {"a limit that can't be", 210min, -1, 0, 0min}};
    const engine::DateTime now = engine::MakeDateTime(std::chrono::year(2024) / 5 / 3, 14h);
    for (const Case& each : cases) {
        CAPTURE(each.what);
        engine::DateTime from = now - each.ago;
        const auto ticks = TimerUtility::CalculateOfflineTicks(from, now, 1h, each.limit);
        CHECK(ticks.count == each.count);
        CHECK(ticks.remainingTime == each.remaining);
        // The start moves on by the counted periods alone, so the part of a period that has
        // already passed isn't lost.
        CHECK(from == now - each.ago + each.count * 1h);
    }
}

TEST_CASE("A day ends with its last second") {
    engine::Calendar::SetNow(engine::MakeDateTime(std::chrono::year(2024) / 5 / 3, 12h + 500ms));
    // At half a second past noon 11:59:59.5 are left until midnight, and the answer is in whole
    // seconds.
    CHECK(TimerUtility::GetTimeToNextDay() == 11h + 59min + 59s);
}
