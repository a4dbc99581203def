/*
 * Decides whether the player may be asked for a rating. The score must have reached the threshold
 * from the settings, the last form must be long enough ago, and the player must not have sent one
 * already. The score lives in memory, the other two facts in the preferences.
 */
#include "game/shell/rating/rate_us_controller.h"

#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/saved_moment.h"

namespace game::shell {

using services::RSController;

bool RateUsController::isRateUsGoodMoment() const {
    return _rateUsScore >= ApplicationController::run.settingsContainer->rateUsScoreToShow;
}

bool RateUsController::IsRateUsFrequencyCorrect() {
    constexpr SavedMoment lastTime{PlayerPrefsController::RateUsShowDate};
    if (!lastTime.Has()) return true;
    const engine::DateTime now = engine::Calendar::now();
    // Whole minutes, rounded down. A saved moment that can't be read counts as now, which gives a
    // pause of 0.
    const auto pause = std::chrono::duration_cast<std::chrono::minutes>(now - lastTime.Get().value_or(now));
    // The pause must be longer than the setting: with 60, a pause of 60 minutes and 59 seconds is
    // still too short and 61 minutes will do.
    return pause.count() > RSController::RSGetFirebaseInt("rateUsFrecHours");  // minutes, whatever the name says
}

bool RateUsController::LoadIsRated() { return engine::Preferences::GetInt(PlayerPrefsController::IsRated) == 1; }

bool RateUsController::IsShowRateUs() const {
    // rateUsShowAfterLevels is logged for information and has no part in the answer below.
    engine::Log::Information("IsRateUsGoodMoment={} || IsRateUsFrequencyCorrect={} || rateUsShowAfterLevels={}", isRateUsGoodMoment(),
                             IsRateUsFrequencyCorrect(), RSController::RSGetFirebaseBool("rateUsShowAfterLevels"));
    return isRateUsGoodMoment() && IsRateUsFrequencyCorrect() && !LoadIsRated();
}

}
