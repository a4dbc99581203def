/*
 * Formats counts and times for display. Both abbreviations change form at 1000, 10000, a million
 * and ten million; the whole-number one cuts off what it doesn't show, except where a small digit
 * is rounded in.
 */
#include "utilities/older/text_utility.h"

#include <chrono>
#include <cstdlib>

#include <fmt/format.h>

#include "engine/maths/rounding.h"

namespace utilities::older {

namespace {

constexpr int thousand = 1000, million = 1000000;

// Works in whole tenths, so that both digits come from one rounding: 1234 / 1000 gives 12 tenths,
// shown as 1 and a small 2.
std::string WithSmallDigit(double value, char unit) {
    const int tenths = engine::RoundedToInt(value * 10);
    return fmt::format("{}.<size=80%>{}<size=100%> {}", tenths / 10, tenths % 10, unit);
}

std::string Short(double value) {
    const int tenths = engine::RoundedToInt(value * 10), whole = std::abs(tenths) / 10, digit = std::abs(tenths) % 10;
    // The sign is added by hand because the whole part can be 0: -0.5 becomes "-.5". What rounds
    // to 0 tenths, such as 0.04, gives an empty text.
    std::string text = tenths < 0 ? "-" : "";
    if (whole > 0) text += std::to_string(whole);
    if (digit > 0) text += fmt::format(".{}", digit);
    return text;
}

}

std::string TextUtility::ConvertWithAbbreviation(int count) {
    if (count < thousand) return std::to_string(count);
    if (count < 10 * thousand) return WithSmallDigit(static_cast<double>(count) / thousand, 'K');
    // Whole-number division drops the rest: 12999 is "12 K".
    if (count < million) return fmt::format("{} K", count / thousand);
    if (count < 10 * million) return WithSmallDigit(static_cast<double>(count) / million, 'M');
    return fmt::format("{} M", count / million);
}

std::string TextUtility::ConvertWithAbbreviation(float count) {
    if (count < thousand) return Short(count);
    if (count < 10 * thousand) return WithSmallDigit(count / thousand, 'K');
    if (count < million) return Short(count / thousand) + " K";
    if (count < 10 * million) return WithSmallDigit(count / million, 'M');
    return Short(count / million) + " M";
}

std::string TextUtility::TimeHMS(engine::TimeSpan time) {
    using namespace std::chrono;
    // Each count is the whole time in that unit, and the remainder leaves its own part: 26 hours
    // show as 02.
    return fmt::format("{:02}:{:02}:{:02}", duration_cast<hours>(time).count() % 24, duration_cast<minutes>(time).count() % 60,
                       duration_cast<seconds>(time).count() % 60);
}

}
