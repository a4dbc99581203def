#pragma once

#include <string>

#include "game/services/analytics_controller.h"

namespace game::services {

// Names as these reports write them: "Old Farm" becomes Old_Farm, or old_farm.
std::string ReportName(std::string name);
std::string SmallReportName(std::string name);

// How far new players come. Nobody else is followed: neither who knew the game before, nor who has come far enough.
class AnalyticsTutorial {
public:
    static void Send(std::string_view eventName);
    static void Send(std::string_view eventName, std::string_view parameterName, engine::Analytics::Value parameterValue);

    static bool isActive();
    // So many levels have their first star.
    static void TryDisable(int finishedLevels);
    static void Disable();
};

}
