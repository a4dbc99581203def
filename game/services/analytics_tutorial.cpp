/*
 * Passes tutorial events on to AnalyticsController while a flag in the preferences is on, and
 * settles that flag when isActive is first asked; it also brings names into the form of the
 * reports.
 */
#include "game/services/analytics_tutorial.h"

#include <algorithm>
#include <cctype>

#include "engine/storage/preferences.h"

namespace game::services {

using engine::Preferences;

namespace {

constexpr const char* key = "IsActiveTutorialAnalytics";

}

std::string ReportName(std::string name) {
    std::ranges::replace(name, ' ', '_');
    return name;
}

std::string SmallReportName(std::string name) {
    // tolower needs the value of an unsigned char; a negative char would be undefined behaviour.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    return ReportName(std::move(name));
}

bool AnalyticsTutorial::isActive() {
    // Written once, then kept: later changes of "IsNotFirstGame" no longer matter.
    if (!Preferences::Has(key)) Preferences::SetBool(key, Preferences::GetInt("IsNotFirstGame") == 0);
    return Preferences::GetBool(key);
}

void AnalyticsTutorial::Send(std::string_view eventName) {
    if (isActive()) AnalyticsController::Send(eventName);
}

void AnalyticsTutorial::Send(std::string_view eventName, std::string_view parameterName, engine::Analytics::Value parameterValue) {
    if (isActive()) AnalyticsController::Send(eventName, parameterName, std::move(parameterValue));
}

void AnalyticsTutorial::TryDisable(int finishedLevels) {
    constexpr int levelsLimit = 15;
    // 15 finished levels still report, the 16th ends it.
    if (finishedLevels > levelsLimit && isActive()) Disable();
}

void AnalyticsTutorial::Disable() { Preferences::SetBool(key, false); }

}
