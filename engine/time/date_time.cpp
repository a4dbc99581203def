/*
 * Tells the local time, or the date that was laid instead, and writes moments and durations as
 * text. The laid date is atomic, so it can change while other threads ask for the time. A default
 * DateTime means that none is laid, so laying that one brings back the device's clock.
 */
#include "engine/time/date_time.h"

#include <atomic>
#include <ctime>

#include <fmt/format.h>

namespace engine {

namespace {

std::atomic<DateTime> laid;  // never, on a player's phone

DateTime DeviceNow() {
    using namespace std::chrono;
    const auto now = system_clock::now();
    const std::time_t seconds = system_clock::to_time_t(now);
    std::tm local{};
    localtime_r(&seconds, &local);
    const auto fraction = duration_cast<TimeSpan>(now - system_clock::from_time_t(seconds));
    // A tm counts years from 1900 and months from 0: 124, 4 and 3 make 3 May 2024.
    return MakeDateTime(year(local.tm_year + 1900) / (local.tm_mon + 1) / local.tm_mday,
                        hours(local.tm_hour) + minutes(local.tm_min) + std::chrono::seconds(local.tm_sec) + fraction);
}

}

DateTime Calendar::now() {
    const DateTime date = laid;
    return date == DateTime() ? DeviceNow() : date;
}

void Calendar::SetNow(DateTime date) { laid = date; }

std::string ToText(DateTime moment) {
    const std::chrono::year_month_day day = DayOf(moment);
    const std::chrono::hh_mm_ss time = TimeOfDay(moment);
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", int(day.year()), unsigned(day.month()), unsigned(day.day()),
                       time.hours().count(), time.minutes().count(), time.seconds().count());
}

std::string ToText(TimeSpan span) {
    // The sign and the days are written apart from the time: -26 hours give "-1 d 02:00:00".
    const std::chrono::hh_mm_ss time(std::chrono::abs(span) % std::chrono::days(1));
    const auto days = std::chrono::abs(span) / std::chrono::days(1);
    return fmt::format("{}{}{:02}:{:02}:{:02}", span < TimeSpan(0) ? "-" : "", days > 0 ? fmt::format("{} d ", days) : "",
                       time.hours().count(), time.minutes().count(), time.seconds().count());
}

}
