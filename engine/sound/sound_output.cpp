#include "engine/sound/sound_output.h"

#include <unordered_map>

#include <al.h>
#include <alc.h>
#include <alext.h>

#include "engine/log/log.h"
#include "engine/sound/audio_source.h"

namespace engine {

namespace {

// More than an ear can tell apart; phones mix no more than this.
constexpr int voiceCount = 48;

struct Voice {
    ALuint name = 0;
    AudioSource* source = nullptr;
    float gain = -1;
    float pitch = -1;
};

struct State {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<Voice> voices;
    std::unordered_map<const AudioClip*, ALuint> buffers;
    bool isPaused = false;
};
State state;

void Use(ALCdevice* device, const ALCint* attributes) {
    state.device = device;
    state.context = device ? alcCreateContext(device, attributes) : nullptr;
    if (!state.context) {
        Log::Information("There is no sound output; the game goes on in silence");
        SoundOutput::Close();
        return;
    }
    alcMakeContextCurrent(state.context);
    state.voices.resize(voiceCount);
    for (Voice& voice : state.voices) {
        alGenSources(1, &voice.name);
        alSourcei(voice.name, AL_SOURCE_RELATIVE, AL_TRUE);
    }
}

ALuint BufferOf(const AudioClip& clip) {
    ALuint& buffer = state.buffers[&clip];
    if (buffer) return buffer;
    alGenBuffers(1, &buffer);
    const std::vector<std::int16_t>& samples = clip.Samples();
    alBufferData(buffer, AL_FORMAT_MONO16, samples.data(), static_cast<ALsizei>(samples.size() * sizeof(samples[0])), samplesPerSecond);
    return buffer;
}

void Silence(Voice& voice) {
    alSourceStop(voice.name);
    alSourcei(voice.name, AL_BUFFER, 0);
    if (voice.source) voice.source = nullptr;
}

void Follow(Voice& voice) {
    const AudioSource& source = *voice.source;
    const float gain = source.isMuted ? 0 : source.volume * Mixer::Gain(source.group);
    if (gain != voice.gain) alSourcef(voice.name, AL_GAIN, voice.gain = gain);
    if (source.pitch != voice.pitch) alSourcef(voice.name, AL_PITCH, voice.pitch = source.pitch);
}

}

void SoundOutput::Open() { Use(alcOpenDevice(nullptr), nullptr); }

void SoundOutput::OpenRecorder() {
    const auto open = reinterpret_cast<LPALCLOOPBACKOPENDEVICESOFT>(alcGetProcAddress(nullptr, "alcLoopbackOpenDeviceSOFT"));
    const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT,
                                 ALC_FREQUENCY, samplesPerSecond, 0};
    Use(open ? open(nullptr) : nullptr, attributes);
}

std::vector<std::int16_t> SoundOutput::Record(float seconds) {
    static const auto render = reinterpret_cast<LPALCRENDERSAMPLESSOFT>(alcGetProcAddress(nullptr, "alcRenderSamplesSOFT"));
    std::vector<std::int16_t> samples(2 * static_cast<std::size_t>(seconds * samplesPerSecond));
    if (state.context) render(state.device, samples.data(), static_cast<ALCsizei>(samples.size() / 2));
    return samples;
}

void SoundOutput::Close() {
    for (Voice& voice : state.voices) {
        if (voice.source) voice.source->voice = -1;
        alDeleteSources(1, &voice.name);
    }
    for (const auto& [clip, buffer] : state.buffers) alDeleteBuffers(1, &buffer);
    alcMakeContextCurrent(nullptr);
    if (state.context) alcDestroyContext(state.context);
    if (state.device) alcCloseDevice(state.device);
    state = {};
}

void SoundOutput::Update(bool isPaused) {
    if (!state.context) return;
    for (Voice& voice : state.voices) {
        if (!voice.source) continue;
        if (!voice.source->IsPlaying()) End(*voice.source);
        else Follow(voice);
    }
    if (isPaused == state.isPaused) return;
    state.isPaused = isPaused;
    for (const Voice& voice : state.voices) {
        if (voice.source) isPaused ? alSourcePause(voice.name) : alSourcePlay(voice.name);
    }
}

void SoundOutput::Begin(AudioSource& source) {
    if (!state.context) return;
    if (source.voice < 0) {
        for (std::size_t i = 0; i < state.voices.size() && source.voice < 0; ++i) {
            if (!state.voices[i].source) source.voice = static_cast<int>(i);
        }
        if (source.voice < 0) return;  // too much to hear already
    }
    Voice& voice = state.voices[source.voice];
    Silence(voice);
    voice.source = &source;
    alSourcei(voice.name, AL_BUFFER, static_cast<ALint>(BufferOf(*source.clip)));
    alSourcei(voice.name, AL_LOOPING, source.isLooping);
    Follow(voice);
    alSourcePlay(voice.name);
}

void SoundOutput::End(AudioSource& source) {
    if (source.voice < 0) return;
    Silence(state.voices[source.voice]);
    source.voice = -1;
}

void SoundOutput::Forget(const AudioClip& clip) {
    const auto found = state.buffers.find(&clip);
    if (found == state.buffers.end()) return;
    for (Voice& voice : state.voices) {
        if (voice.source && voice.source->clip == &clip) End(*voice.source);
    }
    alDeleteBuffers(1, &found->second);
    state.buffers.erase(found);
}

void RegisterSound() {
    ComponentTypes::Add<AudioSource>("AudioSource");
    AssetTypes::Add<AudioClip>("AudioClip");
    AssetTypes::Add<Instrument>("Instrument");
    RecordTypes<SoundLayer>::Add<Tone>("Tone");
    RecordTypes<SoundLayer>::Add<Noise>("Noise");
    RecordTypes<SoundLayer>::Add<Pluck>("Pluck");
    RecordTypes<SoundLayer>::Add<Notes>("Notes");
}

}
