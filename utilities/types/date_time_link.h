#pragma once

#include <string>

#include "engine/data/kinds.h"
#include "engine/time/date_time.h"

namespace utilities::types {

// An authored moment: <start year="2024" month="5" day="3" hour="14"/>. Equal to a moment of the same second.
struct DateTimeLink {
    int year = 1;
    int month = 1;
    int day = 1;
    int hour = 0;
    int minute = 0;
    int second = 0;

    // Throws std::out_of_range for a day that no calendar has.
    engine::DateTime Time() const;
    operator engine::DateTime() const { return Time(); }

    bool operator==(const DateTimeLink&) const = default;
    bool operator==(engine::DateTime moment) const;
    std::size_t GetHashCode() const { return std::hash<std::int64_t>()(Time().time_since_epoch().count()); }
    std::string ToString() const;

    static void Describe(engine::Fields<DateTimeLink>& fields) {
        fields("year", &DateTimeLink::year).Range(1, 9999);
        fields("month", &DateTimeLink::month).Range(1, 12);
        fields("day", &DateTimeLink::day).Range(1, 31);
        fields("hour", &DateTimeLink::hour).Range(0, 23);
        fields("minute", &DateTimeLink::minute).Range(0, 59);
        fields("second", &DateTimeLink::second).Range(0, 59);
    }
};

// An authored duration: <cooldown hours="20"/>. Its parts may be larger than usual, and count as they stand
// when it is compared: 90 minutes are not 1 hour and 30 minutes.
struct TimeSpanLink {
    int days = 0;
    int hours = 0;
    int minutes = 0;
    int seconds = 0;

    static TimeSpanLink Of(engine::TimeSpan span);

    engine::TimeSpan Time() const;
    operator engine::TimeSpan() const { return Time(); }

    bool operator==(const TimeSpanLink&) const = default;
    bool operator==(engine::TimeSpan span) const { return *this == Of(span); }
    std::size_t GetHashCode() const { return std::hash<std::int64_t>()(Time().count()); }
    std::string ToString() const;

    static void Describe(engine::Fields<TimeSpanLink>& fields) {
        fields("days", &TimeSpanLink::days);
        fields("hours", &TimeSpanLink::hours);
        fields("minutes", &TimeSpanLink::minutes);
        fields("seconds", &TimeSpanLink::seconds);
    }
};

}
