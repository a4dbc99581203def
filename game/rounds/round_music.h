#pragma once

namespace engine {
class AudioSource;
}

namespace game::rounds {

// The band of a round. The mode chooses the piece, and the player whether he hears it.
class RoundMusic {
public:
    static void SetSource(engine::AudioSource* camera);  // at the start of every round

    static void PlayBackMusic();  // from the beginning
    // To half, for the last seconds; or to nothing, while a form is open. The first outlasts the second.
    static void FadeBackMusic(bool lowVolume);
    static void UnFadeBackMusic();  // the form has closed
    static void RaiseBackMusic();   // there is time again
};

}
