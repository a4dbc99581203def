/*
 * Gives the settings switches one common path and lets each fill in how it loads, applies and
 * reports its value. A press calls the switch's own Do method, which calls Toggle; that goes
 * through Set, which reports, applies and then shows the new state. Load is asked only at the
 * start: after that, the state is whether OnGo is active. What a switch does beyond this, such as
 * a broadcast or a flash, comes after Toggle and so finds the new value applied.
 */
#include "game/screens/settings/settings_switches.h"

#include "engine/events/event_bus.h"
#include "engine/interface/canvas_group.h"
#include "engine/objects/object.h"
#include "engine/tweens/tween.h"
#include "game/services/analytics_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"
#include "game/shell/sound/menu_music.h"

namespace game::screens {

using engine::EventBus;
using engine::Preferences;
using shell::AudioSystemExtension;
using shell::Feedback;
using shell::GameEvents;
using shell::MenuMusic;
using shell::PlayerPrefsController;
using shell::SettingsPrefs;

void SettingsSwitch::Describe(engine::Fields<SettingsSwitch>& fields) {
    fields("OnGo", &SettingsSwitch::OnGo).Required();
    fields("OffGo", &SettingsSwitch::OffGo).Required();
}

// Takes the same way as a press, so Apply also runs with the value just loaded and has to bear
// being given what is already set.
void SettingsSwitch::OnStarted() { Set(Load()); }

bool SettingsSwitch::Toggle() {
    // OnGo itself holds the state. If other code turned that object on or off, the next press
    // would start from the wrong side.
    Set(!OnGo->IsActive());
    return OnGo->IsActive();
}

void SettingsSwitch::Report(bool isOn) const {
    services::AnalyticsController::Send(analyticsEvent, "Action", isOn ? "Enable" : "Disable");
}

void SettingsSwitch::Set(bool isOn) {
    Report(isOn);
    Apply(isOn);
    OnGo->SetActive(isOn);
    OffGo->SetActive(!isOn);
}

void SettingsMusic::Describe(engine::Fields<SettingsMusic>& fields) {
    // Brings in OnGo and OffGo, which the base describes; the other switches do the same.
    fields.Include<SettingsSwitch>();
    fields.Operation("DoMusic", &SettingsMusic::DoMusic);
}
void SettingsMusic::DoMusic() {
    Toggle();
    // Sent after Toggle, so listeners that read the setting get the new one.
    EventBus::Broadcast(GameEvents::MusicStatus);
}
bool SettingsMusic::Load() const { return AudioSystemExtension::isActiveMusic; }
void SettingsMusic::Apply(bool isOn) {
    isOn ? MenuMusic::OnMusic() : MenuMusic::OffMusic();
    isOn ? AudioSystemExtension::MusicOn() : AudioSystemExtension::MusicOff();
}

void SettingsSounds::Describe(engine::Fields<SettingsSounds>& fields) {
    fields.Include<SettingsSwitch>();
    fields.Operation("DoSounds", &SettingsSounds::DoSounds);
}
void SettingsSounds::DoSounds() {
    Toggle();
    EventBus::Broadcast(GameEvents::SoundsStatus);
}
bool SettingsSounds::Load() const { return AudioSystemExtension::isActiveSounds; }
void SettingsSounds::Apply(bool isOn) {
    Preferences::SetInt(PlayerPrefsController::Sounds, isOn ? 1 : 0);
    isOn ? AudioSystemExtension::SoundsOn() : AudioSystemExtension::SoundsOff();
}

void SettingsVibro::Describe(engine::Fields<SettingsVibro>& fields) {
    fields.Include<SettingsSwitch>();
    fields.Operation("DoVibro", &SettingsVibro::DoVibro);
}
void SettingsVibro::DoVibro() {
    // Shakes only when switched on, to let the player feel it. Toggle has stored the 1 by then.
    if (Toggle()) Feedback::DoVibration(shell::ApplicationController::run.settingsContainer->vibration.settingsEnable);
}
// The default of 1 means that vibration is on for players who never chose.
bool SettingsVibro::Load() const { return Preferences::GetInt(PlayerPrefsController::Vibro, 1) == 1; }
void SettingsVibro::Apply(bool isOn) { Preferences::SetInt(PlayerPrefsController::Vibro, isOn ? 1 : 0); }

void SettingsJoystick::Describe(engine::Fields<SettingsJoystick>& fields) {
    fields.Include<SettingsSwitch>();
    fields.Operation("DoJoystick", &SettingsJoystick::DoJoystick);
}
void SettingsJoystick::DoJoystick() {
    Toggle();
    EventBus::Broadcast(GameEvents::JoystickStatus);
}
bool SettingsJoystick::Load() const { return Preferences::GetInt(PlayerPrefsController::Joystick) == 1; }
void SettingsJoystick::Apply(bool isOn) { Preferences::SetInt(PlayerPrefsController::Joystick, isOn ? 1 : 0); }

void SettingsBoosters::Describe(engine::Fields<SettingsBoosters>& fields) {
    fields.Include<SettingsSwitch>();
    fields("LeftBoosters", &SettingsBoosters::LeftBoosters);
    fields("RightBoosters", &SettingsBoosters::RightBoosters);
    fields.Operation("DoSetBoostersSide", &SettingsBoosters::DoSetBoostersSide);
}
void SettingsBoosters::DoSetBoostersSide() {
    // On means right, off means left. Toggle comes before the null test, so the side is stored
    // even where there are no dots to flash.
    engine::CanvasGroup* const chosen = (Toggle() ? RightBoosters : LeftBoosters).Get();
    if (!chosen) return;
    // Ends the flashes of both sides first, so that after quick presses an earlier one doesn't go
    // on fading beside the new one.
    engine::Tweens::Complete(*LeftBoosters);
    engine::Tweens::Complete(*RightBoosters);
    chosen->SetAlpha(1);
    // Fades from 1 to 0 in one second. QuartIn starts slowly: at half time 0.5 to the fourth power
    // is about 0.06, so the dots are still at about 0.94. Unscaled keeps the fade going while game
    // time stands still.
    engine::TweenTo(*chosen, &engine::CanvasGroup::Alpha, &engine::CanvasGroup::SetAlpha, 0, 1).With(engine::Ease::QuartIn).Unscaled();
}
// Replaces the common Enable and Disable by the name of the side.
void SettingsBoosters::Report(bool isOn) const {
    services::AnalyticsController::Send("SettingsBoosters", "PauseBoostersSide", isOn ? "Right" : "Left");
}
bool SettingsBoosters::Load() const { return SettingsPrefs::LoadIsBoostersRight(); }
void SettingsBoosters::Apply(bool isOn) { SettingsPrefs::SaveIsBoostersRight(isOn); }

void SettingsOrientation::Describe(engine::Fields<SettingsOrientation>& fields) {
    fields.Include<SettingsSwitch>();
    fields.Operation("DoSetOrientation", &SettingsOrientation::DoSetOrientation);
}
// Saves the choice and tells the listeners, with true for upright. The screen doesn't turn here:
// SettingsController::CloseMenu compares the saved value and sees to that.
void SettingsOrientation::DoSetOrientation() { onOrientationChange(Toggle()); }
bool SettingsOrientation::Load() const { return SettingsPrefs::LoadIsPortraitOrientation(); }
void SettingsOrientation::Apply(bool isOn) { SettingsPrefs::SaveIsPortraitOrientation(isOn); }

}
