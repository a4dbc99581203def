/*
 * Answers questions about the player's preferences and carries out game-wide commands for the
 * screen, vibration, sounds and music. Most calls read or write Preferences, or reach shared
 * objects through ApplicationController::run, whose settings and sounds have to be loaded before a
 * name or a click sound is asked for. The music needs an order of calls: StartMusic hands over the
 * source and notes its volume, which UnFadeMusic later gives back.
 */
#include "game/shell/run/extentions.h"

#include "engine/application/shared_state.h"
#include "engine/flow/routine.h"
#include "engine/input/screen.h"
#include "engine/log/log.h"
#include "engine/maths/random.h"
#include "engine/services/vibration.h"
#include "engine/sound/audio_source.h"
#include "engine/tweens/transform_tweens.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/sound/audio_system.h"

namespace game::shell {

using engine::Preferences;

namespace {

engine::SharedState<float> startMusicVolume;
engine::SharedState<engine::Event<>> orientationChange;

// The preference is asked first, so the remote value is read only while the free one is unused.
// The stored flag means "used", which is why the setters below write the negated value.
bool IsFirstFree(const char* usedKey, std::string_view remoteKey) {
    return !Preferences::GetBool(usedKey) && services::RSController::RSGetFirebaseBool(remoteKey);
}

engine::Routine DestroyAfterClip(engine::AudioSource& source) {
    co_await engine::RealSeconds(source.clip->Length());
    engine::Destroy(&source);
}

// Muting leaves the volume alone, so the player's choice and the fade of a round don't overwrite
// each other. The choice is saved even if there is no music yet.
void SetMusic(bool isOn) {
    SettingsPrefs::SaveIsMusicEnable(isOn);
    if (const auto& music = ApplicationController::run.backMusic) music->isMuted = !isOn;
}

}

bool Extentions::IsPortrait() { return engine::Screen::IsUpright(); }
void Extentions::SetOrientationPortrait() { engine::Screen::AskFor(engine::Orientation::Upright); }
void Extentions::SetOrientationLandscape() { engine::Screen::AskFor(engine::Orientation::WideLeft); }

void Extentions::SetOrientationForce() {
    SettingsPrefs::LoadIsPortraitOrientation() ? SetOrientationPortrait() : SetOrientationLandscape();
    onOrientationChange()();
}

// Works from the saved orientation, so a new choice has to be saved before this call; otherwise
// the old one is reported and applied.
void Extentions::SetOrientation() {
    const char* const chosen = SettingsPrefs::LoadIsPortraitOrientation() ? "Portrait" : "Landscape";
    services::AnalyticsController::Send("SettingsOrientation", "SettingsOrientationType", chosen);
    services::AnalyticsTutorial::Send("Select_screen_orientation_tutorial", "Use", chosen);
    SetOrientationForce();
}

engine::Event<>& Extentions::onOrientationChange() { return *orientationChange; }

std::string Extentions::PlayerName() {
    return Preferences::GetString(PlayerPrefsController::PlayerName, ApplicationController::run.settingsContainer->defaultName);
}

float Extentions::ShadowsAngle() { return static_cast<float>(Preferences::GetInt(PlayerPrefsController::ShadowsAngle, -1)); }

float Extentions::FirstGameFoodRandRespawnTime() {
    constexpr engine::Preference<float> middle{PlayerPrefsController::FirstGameFoodRespawnTime, 30, 1, 3600};
    // With the default of 30 seconds the result lies between 24 and 36.
    return middle.Get() * engine::Random::Float(0.8f, 1.2f);
}

bool Extentions::IsNeedFirstSuperboosterFree() {
    return IsFirstFree(PlayerPrefsController::IsFirstSuperboosterUsed, "isFirstSuperboosterFree");
}
void Extentions::SetIsNeedFirstSuperboosterFree(bool value) {
    Preferences::SetBool(PlayerPrefsController::IsFirstSuperboosterUsed, !value);
}
bool Extentions::IsNeedFirstGiftFree() { return IsFirstFree(PlayerPrefsController::IsFirstGiftUsed, "isFirstGiftFree"); }
void Extentions::SetIsNeedFirstGiftFree(bool value) { Preferences::SetBool(PlayerPrefsController::IsFirstGiftUsed, !value); }

void Extentions::StartFirstAds() {
    if (IsLoadedFirstAds.Get() == 1) return;
    // Set before the requests, so that a further call returns at once, whether or not an
    // advertisement has arrived.
    IsLoadedFirstAds.Set(1);
    services::VarloADS::LoadInterstitial();
    services::VarloADS::LoadReward();
}

void Extentions::DoVibration(int milliseconds) {
    if (Preferences::GetInt(PlayerPrefsController::Vibro) != 1) return;
    engine::Guarded("Vibration", [=] { engine::Vibration::Current().Pulse(milliseconds); });
}

void Extentions::DoClickEffect(engine::Transform& transformObj, float duration, float strength, int vibrato) {
    // Finishing a shake that still runs keeps quick presses from starting the next one at a
    // distorted scale.
    engine::Tweens::Complete(transformObj);
    engine::ShakeScale(transformObj, engine::Vec3(strength), duration, {.perSecond = vibrato}).Unscaled();
    PlayClickSound();
}

void Extentions::PlayClickSound() { AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.mainClick); }

void Extentions::PlaySound(engine::Object& mainCamera, engine::AudioClip& audioClip, bool loop, float volume, bool noRepeat,
                           int noRepeatCount) {
    if (Preferences::GetInt(PlayerPrefsController::Sounds, 1) != 1) return;
    if (noRepeat) {
        int restarted = 0;
        for (engine::AudioSource* const source : mainCamera.GetAll<engine::AudioSource>()) {
            if (source->clip != &audioClip) continue;
            source->Play();
            // With a noRepeatCount of 2 and one source of this clip, that one restarts and a
            // second is added below; the next call restarts both and returns here. A count below 1
            // is never met, so each call would add a source. Restarted sources keep their own
            // volume and looping.
            if (++restarted == noRepeatCount) return;
        }
    }
    auto& source = mainCamera.Add<engine::AudioSource>();
    source.clip = &audioClip;
    source.volume = volume;
    source.isLooping = loop;
    source.Play();
    // A looping source gets no such routine and has to be ended with StopSound.
    if (!loop) source.StartRoutine(DestroyAfterClip(source));
}

void Extentions::StopSound(const engine::AudioClip& audioClip, engine::Object& mainCamera) {
    for (engine::AudioSource* const source : mainCamera.GetAll<engine::AudioSource>()) {
        if (source->clip == &audioClip) engine::Destroy(source);
    }
}

// Null clears the link but keeps the last volume. Call it before a fade, since a silent source
// would have 0 noted as its normal volume.
void Extentions::StartMusic(engine::AudioSource* music) {
    ApplicationController::run.backMusic = music;
    if (music) *startMusicVolume = music->volume;
}
void Extentions::OnMusic() { SetMusic(true); }
void Extentions::OffMusic() { SetMusic(false); }
void Extentions::FadeMusic() {
    if (const auto& music = ApplicationController::run.backMusic) music->volume = 0;
}
void Extentions::UnFadeMusic() {
    if (const auto& music = ApplicationController::run.backMusic) music->volume = *startMusicVolume;
}

// The key holds the opposite of the question: 0 means the first game, 1 a later one.
bool UserStatsPrefs::IsFirstGame() { return Preferences::GetInt("IsNotFirstGame") == 0; }
void UserStatsPrefs::SetIsFirstGame(bool value) { Preferences::SetInt("IsNotFirstGame", value ? 0 : 1); }
bool UserStatsPrefs::LoadIsFirstLoad() { return Preferences::GetInt("IsFirstLoaded") == 0; }
void UserStatsPrefs::SaveIsFirstLoad() { Preferences::SetInt("IsFirstLoaded", 1); }

}
