/*
 * Sends an event with its parameters to analytics, both as a map and as a list, and keeps faults
 * from reaching the caller.
 */
#include "game/services/analytics_controller.h"

#include <stdexcept>

#include "engine/log/log.h"
#include "game/services/game_crashlytics.h"

namespace game::services {

using engine::Analytics;
using engine::Log;

void AnalyticsController::Send(std::string_view eventName, std::string_view parameterName, Analytics::Value parameterValue) {
    const Parameter parameter{std::string(parameterName), std::move(parameterValue)};
    // The span points to the local above, which lives until this call returns.
    Send(eventName, std::span(&parameter, 1));
}

void AnalyticsController::Send(std::string_view eventName, std::span<const Parameter> eventData) {
    // Events before that are dropped, not kept for later.
    if (!GameCrashlytics::IsFirebaseReady()) return;
    try {
        std::map<std::string, Analytics::Value> byName;
        for (const Parameter& each : eventData) {
            const bool isNew = byName.emplace(each.name, each.value).second;
            // Thrown before either form is sent, so an event with a name given twice doesn't go
            // out at all.
            if (!isNew) throw std::invalid_argument(fmt::format("{} has two {}", eventName, each.name));
        }
        Analytics::Current().SendMap(eventName, byName);
        Analytics::Current().SendList(eventName, eventData);
        Log::Information("AnalyticsEvent: {}", eventName);
    } catch (const std::exception& fault) {  // costs the event, and nothing else
        Log::Information("{}", fault.what());
    }
}

}
