#pragma once

#include <cstdint>
#include <vector>

namespace engine {

class AudioClip;
class AudioSource;

// The way to the ear. Programs open it before the game starts; until then, and on machines without a sound card, nothing
// is heard or rendered. When headphones are pulled out, what loops goes on on the next output.
class SoundOutput {
public:
    static void Open();
    // Mixes into memory instead, for tests and for listening to scripted play.
    static void OpenRecorder();
    static std::vector<std::int16_t> Record(float seconds);  // left and right in turn
    static void Close();

    // Once a frame: volumes and pitches, and what has ended.
    static void Update(bool isPaused);

    // It will be played soon, and should begin without delay.
    static void Expect(AudioClip& clip);
    static void Begin(AudioSource& source);
    static void End(AudioSource& source);
    static bool IsPlaying(const AudioClip& clip);
    static void Forget(const AudioClip& clip);

private:
    static void PassVoicesOn();
    static void TakeVoice(AudioSource& source);
    // The source is free; what it plays may still end.
    static void LetGo(AudioSource& source);
};

// Names the components, assets and layers of this room for authored data.
void RegisterSound();

}
