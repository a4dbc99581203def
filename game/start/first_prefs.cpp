// What a player finds who has never changed anything.
#include "engine/storage/preferences.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/saved_moment.h"
#include "game/shell/run/settings_prefs.h"
#include "game/start/main_settings.h"
#include "utilities/types/enum_name.h"

namespace game::start {

using engine::Preferences;
using services::RSController;
using shell::ApplicationController;
using shell::Locations;
using Keys = shell::PlayerPrefsController;

namespace {

// The type of the value picks the overload, and so the kind of entry: Joystick and Vibro below
// turn a remote answer into 1 or 0 and so land here, in SetInt.
void SetFirst(const char* key, int value) {
    if (!Preferences::Has(key)) Preferences::SetInt(key, value);
}
void SetFirst(const char* key, float value) {
    if (!Preferences::Has(key)) Preferences::SetFloat(key, value);
}
void SetFirst(const char* key, bool value) {
    if (!Preferences::Has(key)) Preferences::SetBool(key, value);
}

// A moment that can't be read, or that a new player lacks, was so long ago.
void MendMoment(shell::SavedMoment moment, engine::TimeSpan ago) {
    if (!moment.Get()) moment.Set(engine::Calendar::now() - ago);
}

}

// Runs at every start, but an entry that exists is left alone. A remote default therefore counts
// only until its key is first written; changing it later doesn't reach a player who has the key.
void MainSettings::SetFirstPrefs() {
    // A missing or unknown name gives no value, and the place falls back to Farm.
    const auto location = utilities::types::ValueNamed<Locations>(Preferences::GetString(Keys::CurrentLocation));
    ApplicationController::run.currentLocation = location.value_or(Locations::Farm);

    SetFirst(Keys::IsNeedSkipAds, RSController::RSGetFirebaseBool("isSkipFirstInter"));
    SetFirst(Keys::FirstGameFoodRespawnTime, RSController::RSGetFirebaseFloat("firstGameFoodRespawnTime"));
    SetFirst(Keys::FirstGameLevelTime, RSController::RSGetFirebaseInt("firstGameLevelTime"));
    SetFirst("Farm", 1);  // the first place is open, the first skin owned
    // The skin's own name is the key, as the place's name is above.
    SetFirst(_defaultSkin.c_str(), 1);
    SetFirst(Keys::Sounds, 1);
    SetFirst(Keys::IsAdaptiveGameCamera, RSController::RSGetFirebaseBool("isAdaptiveGameCamera"));
    SetFirst(Keys::ShadowsAngle, RSController::RSGetFirebaseInt("shadowsAngle"));
    SetFirst(shell::SettingsPrefs::isMusic, 1);
    SetFirst(Keys::Joystick, RSController::RSGetFirebaseBool("isDefaultJoystick") ? 1 : 0);
    SetFirst(Keys::Vibro, RSController::RSGetFirebaseBool("isDefaultVibro") ? 1 : 0);
    SetFirst(Keys::Zubos, RSController::RSGetFirebaseInt("isDefaultZubos"));
    SetFirst("MultiplayerXP", 0);

    // Gifts are there at once.
    const shell::GiftSettings& gift = ApplicationController::run.settingsContainer->gift;
    // With a gift time of 30 minutes, a new player at 12:00 gets 11:30 stored, so the wait is over
    // already.
    MendMoment({Keys::GiftTime}, std::chrono::minutes(gift.mapGiftTime));
    MendMoment({Keys::RouletteTime}, std::chrono::minutes(gift.rouletteTime));
    // MendMoment would create a missing entry, so these two are mended only where the key exists.
    // An unreadable EnergyTimer becomes the present moment, as its span is zero.
    if (Preferences::Has("RewardWaitingTime")) MendMoment({"RewardWaitingTime"}, std::chrono::days(1));
    if (Preferences::Has("EnergyTimer")) MendMoment({"EnergyTimer"}, {});
}

}
