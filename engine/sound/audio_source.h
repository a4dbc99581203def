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

}
