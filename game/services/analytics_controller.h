#pragma once

#include <span>
#include <string_view>

#include "engine/services/analytics.h"

namespace game::services {

// The one way for events to those who tune the game.
class AnalyticsController {
public:
    using Parameter = engine::Analytics::Parameter;

    static void Send(std::string_view eventName) { Send(eventName, std::span<const Parameter>()); }
    static void Send(std::string_view eventName, std::string_view parameterName, engine::Analytics::Value parameterValue);
    // No name may come twice.
    static void Send(std::string_view eventName, std::span<const Parameter> eventData);
};

}
