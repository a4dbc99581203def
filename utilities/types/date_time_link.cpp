#include "utilities/types/date_time_link.h"

#include <stdexcept>

#include <fmt/format.h>

namespace utilities::types {

using engine::DateTime;
using engine::TimeSpan;
namespace chrono = std::chrono;

DateTime DateTimeLink::Time() const {
    const chrono::year_month_day date = chrono::year(year) / month / day;
    if (!date.ok()) throw std::out_of_range(ToString());
    return engine::MakeDateTime(date, chrono::hours(hour) + chrono::minutes(minute) + chrono::seconds(second));
}

bool DateTimeLink::operator==(DateTime moment) const {
    const chrono::year_month_day date = engine::DayOf(moment);
    const chrono::hh_mm_ss time = engine::TimeOfDay(moment);
    return *this == DateTimeLink{int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())),
                                 int(time.hours().count()), int(time.minutes().count()), int(time.seconds().count())};
}

std::string DateTimeLink::ToString() const {
    return fmt::format("DateTime(year: {}, month: {}, day: {}, hour: {}, minute: {}, second: {})", year, month, day, hour, minute, second);
}

TimeSpanLink TimeSpanLink::Of(TimeSpan span) {
    return {int(span / chrono::days(1)), int(span % chrono::days(1) / chrono::hours(1)),
            int(span % chrono::hours(1) / chrono::minutes(1)), int(span % chrono::minutes(1) / chrono::seconds(1))};
}

TimeSpan TimeSpanLink::Time() const {
    return chrono::days(days) + chrono::hours(hours) + chrono::minutes(minutes) + chrono::seconds(seconds);
}

std::string TimeSpanLink::ToString() const {
    return fmt::format("TimeSpan(days: {}, hours: {}, minutes: {}, seconds: {})", days, hours, minutes, seconds);
}

}
