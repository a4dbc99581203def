#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/shell/sound/sounds_container.h"

namespace engine {
class AudioSource;
class Button;
}

namespace game::shell {

// The pool that sounds are played from. It grows to the most that were ever heard at once, and lives for the run.
class SceneAudioSystem : public engine::Component {
public:
    engine::AudioSource& Take();
    void GiveBack(engine::AudioSource& source);
    engine::Routine GiveBackAfterClip(engine::Ref<engine::AudioSource> source, bool isLimited);

    void OnCreated() override;

private:
    engine::AudioSource& MakeSource();
    void OnClick(engine::Button& button);

    static constexpr std::uint8_t _AUDIO_SOURCES_DEFAULT_COUNT = 5;
    std::vector<engine::Ref<engine::AudioSource>> _freeAudioSources;  // the first-returned first
};

// Plays clips on the sources of the pool.
class AudioSystem {
public:
    static void Initialize();  // makes the pool, after the containers are loaded

    static void SetMasterVolume(std::string_view paramName, float value);  // decibels: see mixer.h

    static void Play(engine::AudioClip* audioClip, engine::MixerGroup audioMixerGroup);
    // Not while so many limited plays of the clip are heard, whoever asked for them.
    static void TryPlayLimited(engine::AudioClip* audioClip, engine::MixerGroup audioMixerGroup, int maxSoundsCount,
                               float pitch = 1);
    // The caller's, until it is given back.
    static engine::AudioSource* PlayLoop(engine::AudioClip* audioClip, engine::MixerGroup audioMixerGroup);
    static void StopLoop(engine::AudioSource* source);
};

// How the game plays its named sounds, and switches parts of them on and off.
class AudioSystemExtension {
public:
    static void Initialize();  // takes the player's settings

    static void Play(const Sound& sound) { AudioSystem::Play(sound.audioClip, sound.mixerGroup); }
    static void TryPlayLimited(const Sound& sound, int maxSoundsCount, float pitch = 1) {
        AudioSystem::TryPlayLimited(sound.audioClip, sound.mixerGroup, maxSoundsCount, pitch);
    }
    static engine::AudioSource* PlayLoop(const Sound& sound) {
        return AudioSystem::PlayLoop(sound.audioClip, sound.mixerGroup);
    }

    // The player's settings.
    static void MusicOn();
    static void MusicOff();
    static void SoundsOn();
    static void SoundsOff();
    // Off from a round's set-up to the first tap, while an offer to go on is open, and after the round's end.
    static void ActionVolumeOn();
    static void ActionVolumeOff();
    static void ActionMusicOn();
    static void ActionMusicOff();
    // Off while the pause form is open.
    static void PauseActionOn();
    static void PauseActionOff();
    static void PauseMusicOn();
    static void PauseMusicOff();

    inline static bool isActiveMusic = false;
    inline static bool isActiveSounds = false;
};

// Beside the source that plays the menus' music: heard or not, as the player has chosen.
class BackMusicController : public engine::Component {
public:
    void OnStarted() override;
};

}
