/*
 * Plays the round's piece on the camera's audio source and keeps its volume. SetSource comes first
 * in a round, PlayBackMusic then starts the piece, and the fade calls only change two flags from
 * which the volume is worked out anew.
 */
#include "game/rounds/round_music.h"

#include "engine/events/event_bus.h"
#include "engine/sound/audio_source.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/sound/audio_system.h"

namespace game::rounds {

namespace {

struct Music {
    engine::Ref<engine::AudioSource> source;
    bool isLow = false;
    bool isSilent = false;

    // Silence wins over low. As the flags are separate, a form that closes in the last seconds
    // brings back 0.3 and not 0.6.
    void Refresh() const {
        constexpr float full = 0.6f;
        if (source) source->volume = isSilent ? 0 : isLow ? full / 2 : full;
    }
    // The player has changed it. Before the first tap there is nothing to hear yet.
    void FollowSetting() {
        if (!source) return;
        source->SetEnabled(shell::SettingsPrefs::LoadIsMusicEnable());
        const auto& tap = LocalInformation::display.startTimer;
        // A missing start timer counts as not begun, so the setting alone starts nothing then.
        const bool hasBegun = tap && !tap->isShowed();
        if (hasBegun && !source->IsPlaying()) source->Play();
    }
};
Music music;

}

void RoundMusic::SetSource(engine::AudioSource* camera) {
    // Both flags fall back to false, so a new round doesn't inherit the last one's fade.
    music = {camera};
    if (camera) {
        camera->Stop();
        const GameController& place = *LocalInformation::round.place;
        engine::AudioClip* const piece = LocalInformation::round.parameters->backSound;
        // A mode without a piece clears the clip, or the one from the round before would remain.
        camera->clip = piece ? &piece->PlayedBy(place.band) : nullptr;
        if (camera->clip) camera->clip->ExpectInScene();  // it sets in with the tap
    }
    music.Refresh();
    engine::EventBus::Add(shell::GameEvents::MusicStatus, &music, &Music::FollowSetting);
}

void RoundMusic::PlayBackMusic() {
    // Comes before the check, as this sound doesn't need the music's source.
    shell::AudioSystemExtension::Play(LocalInformation::round.place->soundsContainer->actionSounds.gameCameraMove);
    if (!music.source) return;
    music.source->SetEnabled(shell::SettingsPrefs::LoadIsMusicEnable());
    music.source->Play();
    UnFadeBackMusic();
    RaiseBackMusic();
}

void RoundMusic::FadeBackMusic(bool lowVolume) {
    (lowVolume ? music.isLow : music.isSilent) = true;
    music.Refresh();
}

void RoundMusic::UnFadeBackMusic() {
    music.isSilent = false;
    music.Refresh();
}

void RoundMusic::RaiseBackMusic() {
    music.isLow = false;
    music.Refresh();
}

}
