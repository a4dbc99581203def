/*
 * Answers small questions about the player and the device, mostly from stored preferences, and
 * steers the menu music. The music functions share one source, ApplicationController::backMusic,
 * and one remembered volume, so StartMusic has to register the source before muting or fading can
 * reach it. Muting is the player's saved choice; fading only moves the volume and is stored
 * nowhere, so the two don't disturb each other.
 */
#include "game/shell/extentions.h"

#include "engine/application/shared_state.h"
#include "engine/input/screen.h"
#include "engine/maths/random.h"
#include "engine/services/vibration.h"
#include "engine/sound/audio_source.h"
#include "game/services/rs_controller.h"
#include "game/shell/additional_settings.h"
#include "game/shell/application_controller.h"
#include "game/shell/settings_prefs.h"

namespace game::shell {

using engine::Preferences;

namespace {

// Taken from the source in StartMusic, because FadeMusic overwrites the source's own volume with
// 0.
engine::SharedState<float> startMusicVolume;

// The preference is read first: once the free one is used, the remote value isn't asked for.
bool IsFirstFree(const char* usedKey, std::string_view remoteKey) {
    return !Preferences::GetBool(usedKey) && services::RSController::RSGetFirebaseBool(remoteKey);
}

// The choice is saved even while no source is registered.
void SetMusic(bool isOn) {
    SettingsPrefs::SaveIsMusicEnable(isOn);
    if (const auto& music = ApplicationController::backMusic) music->isMuted = !isOn;
}

}

bool Extentions::IsPortrait() { return engine::Screen::IsUpright(); }

std::string Extentions::PlayerName() {
    return Preferences::GetString(PlayerPrefsController::PlayerName, ApplicationController::settingsContainer->defaultName);
}

float Extentions::ShadowsAngle() { return static_cast<float>(Preferences::GetInt(PlayerPrefsController::ShadowsAngle, -1)); }

float Extentions::FirstGameFoodRandRespawnTime() {
    // A middle of 30 gives something between 24 and 36 seconds.
    constexpr engine::Preference<float> middle{PlayerPrefsController::FirstGameFoodRespawnTime, 30, 1, 3600};
    return middle.Get() * engine::Random::Float(0.8f, 1.2f);
}

bool Extentions::IsNeedFirstSuperboosterFree() {
    return IsFirstFree(PlayerPrefsController::IsFirstSuperboosterUsed, "isFirstSuperboosterFree");
}
// The preference records the opposite, that it was used, so true stores false. Even then the
// remote value still decides.
void Extentions::SetIsNeedFirstSuperboosterFree(bool value) {
    Preferences::SetBool(PlayerPrefsController::IsFirstSuperboosterUsed, !value);
}
bool Extentions::IsNeedFirstGiftFree() { return IsFirstFree(PlayerPrefsController::IsFirstGiftUsed, "isFirstGiftFree"); }
void Extentions::SetIsNeedFirstGiftFree(bool value) { Preferences::SetBool(PlayerPrefsController::IsFirstGiftUsed, !value); }

void Extentions::DoVibration(int milliseconds) {
    // Any stored value but 1 keeps the device still.
    if (Preferences::GetInt(PlayerPrefsController::Vibro) == 1) engine::Vibration::Current().Pulse(milliseconds);
}

void Extentions::StartMusic(engine::AudioSource* music) {
    ApplicationController::backMusic = music;
    if (music) *startMusicVolume = music->volume;
}
void Extentions::OnMusic() { SetMusic(true); }
void Extentions::OffMusic() { SetMusic(false); }
void Extentions::FadeMusic() {
    if (const auto& music = ApplicationController::backMusic) music->volume = 0;
}
void Extentions::UnFadeMusic() {
    if (const auto& music = ApplicationController::backMusic) music->volume = *startMusicVolume;
}

// The key holds the negation: 0 means that the first game is still to come.
bool UserStatsPrefs::IsFirstGame() { return Preferences::GetInt("IsNotFirstGame") == 0; }
void UserStatsPrefs::SetIsFirstGame(bool value) { Preferences::SetInt("IsNotFirstGame", value ? 0 : 1); }
bool UserStatsPrefs::LoadIsFirstLoad() { return Preferences::GetInt("IsFirstLoaded") == 0; }
void UserStatsPrefs::SaveIsFirstLoad() { Preferences::SetInt("IsFirstLoaded", 1); }

}
