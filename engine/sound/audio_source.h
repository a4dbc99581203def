#pragma once

#include "engine/objects/component_type.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/mixer.h"

namespace engine {

// Plays one clip at a time. Changes of its fields are heard at once. Whether it plays depends on real time alone, so
// a game without a sound card goes the same way.
class AudioSource : public Component {
public:
    ~AudioSource() override;  // also ends what began in its last calls

    AudioClip* clip = nullptr;
    MixerGroup group = MixerGroup::PauseAction;
    float volume = 1;
    float pitch = 1;
    bool isMuted = false;
    bool isLooping = false;
    bool playsOnEnable = false;
    float reach = 0;  // units from the ear at which it fades out; 0 is heard everywhere

    void Play();  // from the beginning
    void Stop();
    bool IsPlaying() const;

    static void Describe(Fields<AudioSource>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class SoundOutput;

    bool isStarted = false;
    double startedAt = 0;  // real time
    int voice = -1;        // of the output
};

// The ear, as wide as its scale. Sounds with a reach are heard from here: without one, none of them is. Of several with the
// same clip only the nearest one plays, so that ten fountains are no louder than one.
class AudioListener : public Component {
public:
    static bool IsThere() { return current != nullptr; }
    static float DistanceTo(Vec3 place);

    static void Describe(Fields<AudioListener>&) {}
    void OnEnabled() override { current = this; }
    void OnDisabled() override { if (current == this) current = nullptr; }

private:
    inline static const AudioListener* current = nullptr;
};

}
