#pragma once

#include <chrono>
#include <cstdint>
#include <ratio>
#include <string>

namespace engine {

// Durations as they are stored: whole ticks of 100 ns.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

// The calendar on the wall: local time, without a zone. It begins with year 1, so a default DateTime is "never".
struct Calendar {
    using duration = TimeSpan;
    using rep = duration::rep;
    using period = duration::period;
    using time_point = std::chrono::time_point<Calendar, TimeSpan>;
    static constexpr bool is_steady = false;

    static time_point now();

    // Tests and scripted play lay the date: `now` answers this one, however long the machine takes, until the next is laid.
    static void SetNow(time_point date);
};

// A moment. `time_since_epoch().count()` is what files hold: 3 May 2024, 14:07:09 is 638503420290000000.
using DateTime = Calendar::time_point;

constexpr DateTime MakeDateTime(std::chrono::year_month_day day, TimeSpan timeOfDay = {}) {
    using namespace std::chrono;
    constexpr sys_days beginning = year{1} / 1 / 1;
    return DateTime(sys_days(day) - beginning + timeOfDay);
}

// How many midnights lie between the beginning and this moment: it goes up by one each day.
constexpr std::chrono::days DayNumber(DateTime moment) { return std::chrono::floor<std::chrono::days>(moment.time_since_epoch()); }

constexpr std::chrono::year_month_day DayOf(DateTime moment) {
    using namespace std::chrono;
    constexpr sys_days beginning = year{1} / 1 / 1;
    return beginning + DayNumber(moment);
}

constexpr std::chrono::hh_mm_ss<TimeSpan> TimeOfDay(DateTime moment) {
    return std::chrono::hh_mm_ss(TimeSpan(moment.time_since_epoch() - DayNumber(moment)));
}

// "2024-05-03 14:07:09", on every device and in every language.
std::string ToText(DateTime moment);
// The same for a duration: "2 d 14:07:09", or without the days if there are none.
std::string ToText(TimeSpan span);

}
