/*
 * Turns a remaining wait into clock text by rounding it up to whole seconds and splitting these
 * with division and remainder.
 */
#include "game/shell/run/clock_text.h"

#include <fmt/format.h>

namespace game::shell {

std::string ClockText(engine::TimeSpan left) {
    const auto seconds = std::chrono::ceil<std::chrono::seconds>(left).count();
    // 61.2 seconds round up to 62 and give "1:02".
    if (seconds < 3600) return fmt::format("{}:{:02}", seconds / 60, seconds % 60);
    return fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string HoursText(engine::TimeSpan left, int digits) {
    const auto seconds = std::chrono::ceil<std::chrono::seconds>(left).count();
    return fmt::format("{:0{}}:{:02}:{:02}", seconds / 3600 % 24, digits, seconds / 60 % 60, seconds % 60);
}

}
