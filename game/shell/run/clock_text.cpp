#include "game/shell/run/clock_text.h"

#include <fmt/format.h>

namespace game::shell {

std::string ClockText(engine::TimeSpan left) {
    const auto seconds = std::chrono::ceil<std::chrono::seconds>(left).count();
    if (seconds < 3600) return fmt::format("{}:{:02}", seconds / 60, seconds % 60);
    return fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

}
