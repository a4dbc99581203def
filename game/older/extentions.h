#pragma once

namespace engine {
class AudioClip;
class Object;
}

namespace game::older {

class Extentions {
public:
    // On a source of the camera's own, which goes when the clip is over. With `noRepeat` one that plays already begins
    // anew; from `noRepeatCount` of these on, that is all.
    static void PlaySound(engine::Object& mainCamera, engine::AudioClip& audioClip, bool loop = false, float volume = 1,
                          bool noRepeat = false, int noRepeatCount = 1);
    static void StopSound(const engine::AudioClip& audioClip, engine::Object& mainCamera);
};

}
