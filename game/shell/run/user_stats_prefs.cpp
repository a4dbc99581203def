/*
 * Reads and writes the player's name and first-time flags in the stored preferences, and draws a
 * random time around a stored one.
 */
#include "game/shell/run/user_stats_prefs.h"

#include "engine/maths/random.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"

namespace game::shell {

using engine::Preferences;

std::string UserStatsPrefs::PlayerName() {
    return Preferences::GetString(PlayerPrefsController::PlayerName, ApplicationController::run.settingsContainer->defaultName);
}

bool UserStatsPrefs::LoadIsFirstLoad() { return Preferences::GetInt("IsFirstLoaded") == 0; }
void UserStatsPrefs::SaveIsFirstLoad() { Preferences::SetInt("IsFirstLoaded", 1); }
bool UserStatsPrefs::IsFirstGame() { return Preferences::GetInt("IsNotFirstGame") == 0; }
// Stored the other way round, as the key says "not": true writes 0, which IsFirstGame reads as
// true.
void UserStatsPrefs::SetIsFirstGame(bool value) { Preferences::SetInt("IsNotFirstGame", value ? 0 : 1); }

float UserStatsPrefs::FirstGameFoodRandRespawnTime() {
    constexpr engine::Preference<float> middle{PlayerPrefsController::FirstGameFoodRespawnTime, 30, 1, 3600};
    // With a middle of 30 the result lies between 24 and 36.
    return middle.Get() * engine::Random::Float(0.8f, 1.2f);
}

}
