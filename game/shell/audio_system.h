#pragma once

#include <cstdint>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/shell/sounds_container.h"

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

// How the game plays its sounds, and switches parts of them on and off.
class AudioSystemExtension {
public:
    // After the containers are loaded: makes the pool, and takes the player's settings.
    static void Initialize();

    static void Play(const Sound& sound);
    // Not while so many limited plays of it are heard.
    static void TryPlayLimited(const Sound& sound, int maxSoundsCount, float pitch = 1);
    // The caller's, until it is given back.
    static engine::AudioSource* PlayLoop(const Sound& sound);
    static void StopLoop(engine::AudioSource* source);

    // The player's settings.
    static void MusicOn();
    static void MusicOff();
    static void SoundsOn();
    static void SoundsOff();
    // Off from a round's set-up to the first tap, and after its end.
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

}
