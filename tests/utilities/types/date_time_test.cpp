/*
 * Pins down how moments and spans are written as XML and read back, which date layouts are
 * understood, and how authored times compare with the engine's. Most cases measure against one
 * fixed moment, whose parts the texts spell out, so the two have to change together. Nothing that
 * the cases share ever changes, so they can run in any order.
 */
#include "utilities/types/date_time_extension.h"
#include "utilities/types/date_time_link.h"

#include <doctest/doctest.h>

using namespace utilities::types;
using namespace std::chrono_literals;
using engine::DateTime;
using engine::MakeDateTime;
using engine::TimeSpan;
using std::chrono::days;
using std::chrono::year;

namespace {
const DateTime moment = MakeDateTime(year(2024) / 5 / 3, 14h + 7min + 9s + 250ms);
const DateTime never;
}

TEST_CASE("Stored moments") {
    // The 7000 units added come to less than a millisecond and are dropped in writing.
    CHECK(ToXMLString(moment + TimeSpan(7000)) == R"(<DateTime Y="2024" M="5" D="3" h="14" m="7" sc="9" ms="250" />)");

    struct Case { std::string_view what; const char* text; bool isRead; };
    // Attributes are found by name, so order and extras don't matter, but a missing one fails the
    // read. 31 February is refused, not rolled over into March.
    const Case cases[] = {
        {"as written", R"(<DateTime Y="2024" M="5" D="3" h="14" m="7" sc="9" ms="250" />)", true},
        {"another order, another name, more", R"(<Date ms=" 250" sc="+9" m="7" h="14" D="3" M="5" Y="2024" zone="1"/>)", true},
        {"without ms", R"(<DateTime Y="2024" M="5" D="3" h="14" m="7" sc="9" />)", false},
        {"31 February", R"(<DateTime Y="2024" M="2" D="31" h="14" m="7" sc="9" ms="250" />)", false},
        {"hour 24", R"(<DateTime Y="2024" M="5" D="3" h="24" m="7" sc="9" ms="250" />)", false},
        {"cut off", R"(<DateTime Y="2024" M="5" D="3" h="14" m="7" sc="9" ms="2)", false},
        {"nothing", "", false}};
    for (const Case& each : cases) {
        CAPTURE(each.what);
        DateTime read;
        CHECK(TryConvertToDateTime(each.text, read, never) == each.isRead);
        CHECK(read == (each.isRead ? moment : never));
    }
}

TEST_CASE("Dates that an older version has left, as the phone wrote them") {
    const DateTime afternoon = moment - 250ms;
    struct Case {
        const char* text;
        std::optional<DateTime> read;
    };
    // With AM or PM the month comes first, in the other text with slashes the day does: both mean
    // 3 May. 12 AM is hour 0 (14:07:09 less 14 h is 00:07:09), and hour 14 with PM is refused.
    const Case cases[] = {{"5/3/2024 2:07:09 PM", afternoon},
                          {"03.05.2024 14:07:09", afternoon},
                          {"3/5/2024 14:07:09", afternoon},
                          {"2024-05-03 14:07:09", afternoon},
                          {"5/3/2024 12:07:09 AM", afternoon - 14h},
                          {"5/3/2024 12:07:09 PM", afternoon - 2h},
                          {"31.02.2024 14:07:09", std::nullopt},
                          {"5/3/2024 14:07:09 PM", std::nullopt},
                          {"5/3/2024", std::nullopt},
                          {"", std::nullopt}};
    for (const Case& each : cases) {
        CAPTURE(each.text);
        CHECK(ReadDate(each.text) == each.read);
    }
}

TEST_CASE("Stored spans") {
    const TimeSpan span = -(days(1) + 2h + 3min + 4s + 5ms);
    CHECK(ToXMLString(span) == R"(<TimeSpan D="-1" h="-2" m="-3" sc="-4" ms="-5" />)");
    TimeSpan read;
    CHECK(TryConvertToTimeSpan(ToXMLString(span), read));
    CHECK(read == span);
    CHECK(TryConvertToTimeSpan(R"(<TimeSpan D="0" h="30" m="0" sc="0" ms="0"/>)", read));
    CHECK(read == 30h);
    // Too many days for a span: the read fails, and the fallback of 1h replaces the 30h from
    // before.
    CHECK_FALSE(TryConvertToTimeSpan(R"(<TimeSpan D="2000000000" h="0" m="0" sc="0" ms="0"/>)", read, 1h));
    CHECK(read == 1h);
}

TEST_CASE("Days, totals and milliseconds") {
    CHECK(IsNextDay(MakeDateTime(year(2025) / 1 / 1), MakeDateTime(year(2024) / 12 / 31)));
    CHECK_FALSE(IsNextDay(moment + 1h, moment));
    // An earlier date passes as well, so true doesn't prove that time has gone forward.
    CHECK(IsNextDay(MakeDateTime(year(2024) / 4 / 20), MakeDateTime(year(2024) / 5 / 10)));
    CHECK(TotalHours(days(2) + 5h + 30min) == 53);
    // Days are left out here, unlike in TotalHours: 5 * 60 + 30 = 330.
    CHECK(TotalMinutes(days(2) + 5h + 30min) == 330);
    CHECK(ToMS(1.5f) == 1500);
    CHECK(ToMS(-0.0019f) == -1);
}

TEST_CASE("Authored moments and spans") {
    const DateTimeLink start{2024, 5, 3, 14, 7, 9};
    CHECK(start.Time() == moment - 250ms);
    // Equality overlooks the 250 ms by which Time() differs.
    CHECK(start == moment);
    CHECK_THROWS_AS((DateTimeLink{2024, 2, 31}.Time()), std::out_of_range);

    const TimeSpanLink cooldown{.minutes = 90};
    CHECK(cooldown.Time() == 1h + 30min);
    // Links compare field by field: 90 minutes aren't 1 hour and 30, though both last equally
    // long.
    CHECK_FALSE(cooldown == TimeSpanLink{.hours = 1, .minutes = 30});
    CHECK_FALSE(cooldown == TimeSpan(90min));
}
