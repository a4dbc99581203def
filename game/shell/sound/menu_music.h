#pragma once

namespace engine {
class AudioSource;
}

namespace game::shell {

// The music between the rounds.
class MenuMusic {
public:
    static void StartMusic(engine::AudioSource* music);  // as soon as it exists: it comes back as loud as it is now
    // The player's choice for it.
    static void OnMusic();
    static void OffMusic();
    // It is silent in a round.
    static void FadeMusic();
    static void UnFadeMusic();
};

}
