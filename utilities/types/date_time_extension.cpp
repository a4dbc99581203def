#include "utilities/types/date_time_extension.h"

#include <array>
#include <charconv>
#include <cstdio>
#include <limits>
#include <optional>

#include <fmt/format.h>
#include <pugixml.hpp>

namespace utilities::types {

using namespace engine;
using namespace std::chrono;

namespace {

std::optional<std::int64_t> ReadWhole(std::string_view text) {
    const auto isBlank = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
    if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

// All of them, or none.
template<std::size_t count>
std::optional<std::array<std::int64_t, count>> ReadAttributes(std::string_view text, const std::array<const char*, count>& names) {
    pugi::xml_document document;
    if (!document.load_buffer(text.data(), text.size())) return {};
    std::array<std::int64_t, count> values{};
    for (std::size_t i = 0; i < count; ++i) {
        const auto value = ReadWhole(document.document_element().attribute(names[i]).value());
        if (!value) return {};
        values[i] = *value;
    }
    return values;
}

// None for what no calendar or clock has.
std::optional<DateTime> MomentOf(std::int64_t y, std::int64_t mo, std::int64_t d, std::int64_t h, std::int64_t m, std::int64_t s,
                                 std::int64_t ms) {
    const auto isWithin = [](std::int64_t value, std::int64_t first, std::int64_t last) { return value >= first && value <= last; };
    if (!isWithin(y, 1, 9999) || !isWithin(mo, 1, 12) || !isWithin(d, 1, 31) || !isWithin(h, 0, 23) || !isWithin(m, 0, 59) ||
        !isWithin(s, 0, 59) || !isWithin(ms, 0, 999)) {
        return {};
    }
    const year_month_day date = year(static_cast<int>(y)) / static_cast<int>(mo) / static_cast<int>(d);
    if (!date.ok()) return {};
    return MakeDateTime(date, hours(h) + minutes(m) + seconds(s) + milliseconds(ms));
}

std::optional<DateTime> ReadDateTime(std::string_view text) {
    const auto read = ReadAttributes<7>(text, {"Y", "M", "D", "h", "m", "sc", "ms"});
    if (!read) return {};
    const auto [y, mo, d, h, m, s, ms] = *read;
    return MomentOf(y, mo, d, h, m, s, ms);
}

std::optional<TimeSpan> ReadTimeSpan(std::string_view text) {
    const auto read = ReadAttributes<5>(text, {"D", "h", "m", "sc", "ms"});
    if (!read) return {};
    const auto [d, h, m, s, ms] = *read;
    const milliseconds span = days(d) + hours(h) + minutes(m) + seconds(s) + milliseconds(ms);
    constexpr milliseconds longest = floor<milliseconds>(TimeSpan::max());
    if (span > longest || span < -longest) return {};
    return span;
}

int Part(TimeSpan span, TimeSpan unit, TimeSpan whole) { return static_cast<int>(span % whole / unit); }

}

std::string ToXMLString(DateTime moment) {
    const year_month_day day = DayOf(moment);
    const hh_mm_ss time = TimeOfDay(moment);
    return fmt::format(R"(<DateTime Y="{}" M="{}" D="{}" h="{}" m="{}" sc="{}" ms="{}" />)", int(day.year()), unsigned(day.month()),
                       unsigned(day.day()), time.hours().count(), time.minutes().count(), time.seconds().count(),
                       floor<milliseconds>(time.subseconds()).count());
}

std::string ToXMLString(TimeSpan span) {
    return fmt::format(R"(<TimeSpan D="{}" h="{}" m="{}" sc="{}" ms="{}" />)", span / days(1), Part(span, hours(1), days(1)),
                       Part(span, minutes(1), hours(1)), Part(span, seconds(1), minutes(1)),
                       Part(span, milliseconds(1), seconds(1)));
}

bool TryConvertToDateTime(std::string_view text, DateTime& dateTime, DateTime defaultValue) {
    const std::optional<DateTime> read = ReadDateTime(text);
    dateTime = read.value_or(defaultValue);
    return read.has_value();
}

bool TryConvertToTimeSpan(std::string_view text, TimeSpan& timeSpan, TimeSpan defaultValue) {
    const std::optional<TimeSpan> read = ReadTimeSpan(text);
    timeSpan = read.value_or(defaultValue);
    return read.has_value();
}

std::optional<DateTime> ReadDate(const std::string& text) {
    int first = 0, second = 0, third = 0, h = 0, m = 0, s = 0;
    if (std::sscanf(text.c_str(), "%4d%*1[./-]%2d%*1[./-]%4d %2d:%2d:%2d", &first, &second, &third, &h, &m, &s) != 6) return {};
    const bool isMorning = text.ends_with("AM"), isAfternoon = text.ends_with("PM");
    if (isMorning || isAfternoon)
        return h < 1 || h > 12 ? std::nullopt : MomentOf(third, first, second, h % 12 + (isAfternoon ? 12 : 0), m, s, 0);
    return first > 31 ? MomentOf(first, second, third, h, m, s, 0) : MomentOf(third, second, first, h, m, s, 0);
}

bool IsNextDay(DateTime now, DateTime last) {
    const year_month_day today = DayOf(now), before = DayOf(last);
    return today.year() > before.year() || today.month() > before.month() || today.day() > before.day();
}

int TotalHours(TimeSpan span) { return static_cast<int>(span / hours(1)); }
int TotalMinutes(TimeSpan span) { return Part(span, minutes(1), days(1)); }
TimeSpan SubtractSecond(TimeSpan span, int count) { return span - seconds(count); }

int ToMS(float seconds) { return static_cast<int>(seconds * 1000); }
float ToSec(int milliseconds) { return static_cast<float>(milliseconds) * 0.001f; }
float ToSec(double milliseconds) { return static_cast<float>(milliseconds * 0.001); }

}
