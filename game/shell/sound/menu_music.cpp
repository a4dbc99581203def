/*
 * Controls the menu music through the source kept in the run state. Muting follows the player's
 * choice and volume follows the rounds, so UnFadeMusic does not make muted music heard.
 */
#include "game/shell/sound/menu_music.h"

#include "engine/application/shared_state.h"
#include "engine/sound/audio_source.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/settings_prefs.h"

namespace game::shell {

namespace {

engine::SharedState<float> startMusicVolume;

// The choice is saved even while there is no source to mute.
void SetMusic(bool isOn) {
    SettingsPrefs::SaveIsMusicEnable(isOn);
    if (const auto& music = ApplicationController::run.backMusic) music->isMuted = !isOn;
}

}

void MenuMusic::StartMusic(engine::AudioSource* music) {
    ApplicationController::run.backMusic = music;
    // Must happen before FadeMusic, or the remembered volume would be 0.
    if (music) *startMusicVolume = music->volume;
}
void MenuMusic::OnMusic() { SetMusic(true); }
void MenuMusic::OffMusic() { SetMusic(false); }
void MenuMusic::FadeMusic() {
    if (const auto& music = ApplicationController::run.backMusic) music->volume = 0;
}
void MenuMusic::UnFadeMusic() {
    if (const auto& music = ApplicationController::run.backMusic) music->volume = *startMusicVolume;
}

}
