#pragma once

#include "game/shell/sounds_container.h"

namespace engine {
class AudioSource;
}

namespace game::shell {

// How the game plays its sounds, and switches parts of them on and off. Sources come from a pool.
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
