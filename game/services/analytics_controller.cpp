#include "game/services/analytics_controller.h"

#include "engine/log/log.h"

namespace game::services {

void AnalyticsController::Send(std::string_view eventName) { engine::Log::Information("Event {}", eventName); }

void AnalyticsController::Send(std::string_view eventName, std::string_view parameterName, std::string_view parameterValue) {
    engine::Log::Information("Event {}: {} = {}", eventName, parameterName, parameterValue);
}

}
