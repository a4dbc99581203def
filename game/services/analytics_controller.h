#pragma once

#include <string_view>

namespace game::services {

// What happens in the game, for those who tune it. Nothing leaves the machine: the log keeps it.
class AnalyticsController {
public:
    static void Send(std::string_view eventName);
    static void Send(std::string_view eventName, std::string_view parameterName, std::string_view parameterValue);
};

}
