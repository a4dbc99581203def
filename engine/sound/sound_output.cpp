/*
 * Plays audio sources through a fixed set of OpenAL voices, all kept in one shared state. Begin
 * gives a source without a reach a voice at once and only lists one that has a reach; while the
 * game isn't paused, Update picks the nearest listed source for each clip and hands voices to
 * those. A voice whose clip isn't ready yet waits, and Update tries it again. A source knows its
 * voice by index and the voice knows its source by pointer, and both links must change together.
 * Use builds device, context and voices, and Close takes them down again.
 */
#include "engine/sound/sound_output.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <memory>
#include <unordered_map>
#include <utility>

#include <al.h>
#include <alc.h>
#include <alext.h>

#include "engine/jobs/jobs.h"
#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"

namespace engine {

namespace {

// More than an ear can tell apart; phones mix no more than this.
constexpr int voiceCount = 48;

struct Voice {
    ALuint name = 0;
    AudioSource* source = nullptr;  // none: free, or its last sound rings out
    // Stays set after the source is let go, so Forget still finds a voice that rings out; AL won't
    // delete a buffer that is attached to a source.
    AudioClip* clip = nullptr;
    bool isWaiting = false;         // for its clip to be rendered
    // Gain and pitch as last sent to AL. They stay valid when the voice changes hands, and as AL
    // accepts neither at -1, the first Follow sends both.
    float gain = -1;
    float pitch = -1;
};

struct Buffer {
    ALuint name = 0;
    std::shared_ptr<Job> filling;  // until it's done
};

struct Nearest {
    AudioSource* source;
    float distance;
};

ALCdevice* OpenDevice() { return alcOpenDevice(nullptr); }
using Opening = JobOf<decltype(&OpenDevice), ALCdevice*>;

struct State {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<Voice> voices;
    std::unordered_map<const AudioClip*, Buffer> buffers;
    std::vector<AudioSource*> local;  // those with a reach that play now, heard or not
    std::vector<Nearest> nearest;     // of each clip among them
    bool isPaused = false;
    std::shared_ptr<Opening> nextDevice;  // see GoOnElsewhere
    std::chrono::steady_clock::time_point nextAttempt;
};
State state;

// What goes on and on, such as music.
std::vector<AudioSource*> Loops() {
    std::vector<AudioSource*> loops = state.local;
    for (const Voice& voice : state.voices) {
        // Sources with a reach are in the copied list already; taking them from their voices too
        // would begin them twice.
        if (voice.source && voice.source->reach <= 0) loops.push_back(voice.source);
    }
    std::erase_if(loops, [](const AudioSource* source) { return !source->isLooping; });
    return loops;
}

// Loops that play already begin anew there.
void Use(ALCdevice* device, std::vector<ALCint> attributes) {
    // Gathered before Close, which empties the lists they come from.
    const std::vector<AudioSource*> loops = Loops();
    SoundOutput::Close();
    // Many loud sounds at once get softer instead of breaking up.
    attributes.insert(attributes.end(), {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0});
    state.device = device;
    state.context = device ? alcCreateContext(device, attributes.data()) : nullptr;
    if (!state.context) {
        Log::Information("There is no sound output; the game goes on in silence");
        // Closes a device whose context couldn't be made.
        SoundOutput::Close();
        return;
    }
    alcMakeContextCurrent(state.context);
    alListenerf(AL_GAIN, 0.7f);  // leaves the limiter little to do
    state.voices.resize(voiceCount);
    for (Voice& voice : state.voices) alGenSources(1, &voice.name);
    // Close has set their voice to -1 and isPaused to false, so they start afresh here, and an
    // Update in a paused game pauses them again.
    for (AudioSource* const source : loops) SoundOutput::Begin(*source);
}

// Headphones that are pulled out may take the output with them. Until there is another one, a worker looks for it now and then:
// that takes longer than a frame has.
void GoOnElsewhere() {
    constexpr std::chrono::seconds pause(2);
    ALCint isThere = ALC_TRUE;
    // The value starts as true, so a device that leaves it untouched counts as connected.
    alcGetIntegerv(state.device, ALC_CONNECTED, 1, &isThere);
    const auto now = std::chrono::steady_clock::now();
    if (isThere || now < state.nextAttempt) return;
    if (!state.nextDevice) Jobs::Add(state.nextDevice = std::make_shared<Opening>(&OpenDevice));
    // Only polled, never waited for. nextAttempt stays in the past meanwhile, so each Update gets
    // here until the job is done.
    if (!state.nextDevice->IsDone()) return;
    // The job leaves the state before Use runs; otherwise the Close in there would close the very
    // device that is about to be used.
    if (ALCdevice* const next = std::exchange(state.nextDevice, nullptr)->Result()) Use(next, {});
    // Set after Use, whose Close resets this field with the rest of the state.
    state.nextAttempt = now + pause;
}

// A minute of music takes as long as a frame: a worker does it.
void Fill(Buffer& buffer, std::vector<std::int16_t> samples) {
    // Counts single values, not stereo pairs: 262144 values are 131072 moments, or 512 KB.
    constexpr std::size_t large = 1 << 18;
    // Must be known before the samples are moved into the lambda, which leaves the vector empty.
    const bool isLarge = samples.size() > large;
    auto fill = [name = buffer.name, samples = std::move(samples)]() mutable {
        const auto size = static_cast<ALsizei>(samples.size() * sizeof(samples[0]));
        alBufferData(name, AL_FORMAT_STEREO16, samples.data(), size, samplesPerSecond);
        samples = std::vector<std::int16_t>();  // "{}" would leave their 10 MB to the main thread, which takes 2 ms to free them
    };
    if (!isLarge) return fill();
    buffer.filling = std::make_shared<JobOf<decltype(fill), void>>(std::move(fill));
    Jobs::Add(buffer.filling);
}

// None while it's being rendered.
ALuint BufferOf(AudioClip& clip) {
    const auto known = state.buffers.find(&clip);
    // Without an entry the clip is asked again at the next attempt; TryStart marks the voice as
    // waiting for that.
    if (known == state.buffers.end() && !clip.Prepare()) return 0;
    Buffer& buffer = known == state.buffers.end() ? state.buffers[&clip] : known->second;
    if (!buffer.name) {
        alGenBuffers(1, &buffer.name);
        Fill(buffer, clip.TakeSamples());
    }
    // A finished job is dropped in the same call, so the buffer can be used at once. A small clip
    // never has a job.
    if (buffer.filling && buffer.filling->IsDone()) buffer.filling = nullptr;
    return buffer.filling ? 0 : buffer.name;
}

void Delete(Buffer& buffer) {
    // The worker still writes to this name, so it can't be deleted before the job ends.
    if (buffer.filling) buffer.filling->Wait();
    alDeleteBuffers(1, &buffer.name);
}

ALint Get(const Voice& voice, ALenum what) {
    ALint value = 0;
    alGetSourcei(voice.name, what, &value);
    return value;
}

bool IsFree(const Voice& voice) { return !voice.source && Get(voice, AL_SOURCE_STATE) != AL_PLAYING; }

// AL changes the buffer only of a source that has stopped, hence the order. The link to the audio
// source stays; callers cut it with LetGo.
void Silence(Voice& voice) {
    alSourceStop(voice.name);
    alSourcei(voice.name, AL_BUFFER, 0);
    voice.clip = nullptr;
}

// From 1 at the ear to 0 where its reach ends.
float Nearness(const AudioSource& source) {
    if (source.reach <= 0) return 1;
    if (!AudioListener::IsThere()) return 0;
    // With a reach of 10, a distance of 4 gives 0.6, and one of 12 gives -0.2, which becomes 0.
    return std::max(1 - AudioListener::DistanceTo(source.transform.Position()) / source.reach, 0.0f);
}

void Follow(Voice& voice) {
    const AudioSource& source = *voice.source;
    const float gain = source.isMuted ? 0 : source.volume * Nearness(source) * Mixer::Gain(source.group);
    if (gain != voice.gain) alSourcef(voice.name, AL_GAIN, voice.gain = gain);
    if (source.pitch != voice.pitch) alSourcef(voice.name, AL_PITCH, voice.pitch = source.pitch);
}

// A short loop keeps time with a longer one of its tempo, such as ticks with music: it sets in where that one stands.
ALint BeatToJoin(const Voice& joining) {
    const int length = static_cast<int>(joining.clip->Length() * samplesPerSecond);
    for (const Voice& voice : state.voices) {
        // A waiting voice has no position to join yet, and a loop of equal length doesn't count as
        // longer.
        const bool isInTime = &voice != &joining && voice.source && !voice.isWaiting && voice.source->isLooping &&
                              voice.clip->BeatsPerMinute() == joining.clip->BeatsPerMinute() &&
                              voice.clip->Length() > joining.clip->Length();
        // If the short loop has 1000 samples and the long one stands at 2300, it sets in at 300.
        // The first match decides; the check of length avoids a division by zero.
        if (isInTime && length > 0) return Get(voice, AL_SAMPLE_OFFSET) % length;
    }
    return 0;
}

void FindNearest() {
    state.nearest.clear();
    // The empty list then makes PassVoicesOn silence every voice whose source has a reach.
    if (!AudioListener::IsThere()) return;
    for (AudioSource* const source : state.local) {
        const float distance = AudioListener::DistanceTo(source->transform.Position());
        if (source->isMuted || distance >= source->reach) continue;
        // One entry for each clip, so many things with the same sound share one voice. At equal
        // distance the one listed first stays.
        const auto known = std::ranges::find_if(state.nearest, [&](const Nearest& each) { return each.source->clip == source->clip; });
        if (known == state.nearest.end()) state.nearest.push_back({source, distance});
        else if (distance < known->distance) *known = {source, distance};
    }
}

void TryStart(Voice& voice) {
    const ALuint buffer = BufferOf(*voice.clip);
    voice.isWaiting = !buffer;
    if (voice.isWaiting) return;
    alSourcei(voice.name, AL_BUFFER, static_cast<ALint>(buffer));
    // Sent for one-shots too, since the voice may have looped for its last source.
    alSourcei(voice.name, AL_LOOPING, voice.source->isLooping);
    // Needs the buffer attached, and comes before the start so that playing begins at this offset.
    if (voice.source->isLooping) alSourcei(voice.name, AL_SAMPLE_OFFSET, BeatToJoin(voice));
    alSourcePlay(voice.name);
}

}

void SoundOutput::Open() { Use(OpenDevice(), {}); }

void SoundOutput::OpenRecorder() {
    const auto open = reinterpret_cast<LPALCLOOPBACKOPENDEVICESOFT>(alcGetProcAddress(nullptr, "alcLoopbackOpenDeviceSOFT"));
    // Without the extension the device is null, and Use leaves the game silent.
    Use(open ? open(nullptr) : nullptr,
        {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT, ALC_FREQUENCY, samplesPerSecond});
}

std::vector<std::int16_t> SoundOutput::Record(float seconds) {
    static const auto render = reinterpret_cast<LPALCRENDERSAMPLESSOFT>(alcGetProcAddress(nullptr, "alcRenderSamplesSOFT"));
    // Rounded to whole moments before doubling, so left and right stay paired: 500 moments make
    // 1000 values.
    std::vector<std::int16_t> samples(2 * static_cast<std::size_t>(std::lround(seconds * samplesPerSecond)));
    // The renderer counts moments, not values. Without a context the zeros stay, which is silence
    // of the asked length.
    if (state.context) render(state.device, samples.data(), static_cast<ALCsizei>(samples.size() / 2));
    return samples;
}

// The order matters: voices go before the buffers attached to them, both while the context is
// current, then the context, then its device.
void SoundOutput::Close() {
    for (Voice& voice : state.voices) {
        // Its index would otherwise point into a list that is about to be emptied.
        if (voice.source) voice.source->voice = -1;
        alDeleteSources(1, &voice.name);
    }
    for (auto& [clip, buffer] : state.buffers) Delete(buffer);
    if (state.nextDevice) {
        state.nextDevice->Finish();
        // A device the worker has opened but nobody has taken over is known only to the job.
        if (ALCdevice* const unused = state.nextDevice->Result()) alcCloseDevice(unused);
    }
    alcMakeContextCurrent(nullptr);
    if (state.context) alcDestroyContext(state.context);
    if (state.device) alcCloseDevice(state.device);
    state = {};
}

void SoundOutput::Update(bool isPaused) {
    if (!state.context) return;
    GoOnElsewhere();
    // Done before FindNearest, so a source that has ended can't win a voice from one that still
    // plays.
    std::erase_if(state.local, [](const AudioSource* source) { return !source->IsPlaying(); });
    if (!isPaused) {
        FindNearest();
        PassVoicesOn();
    }
    for (Voice& voice : state.voices) {
        if (!voice.source) continue;
        // Only the link is cut, so the end of the sound still rings out. IsFree keeps the voice
        // from being reused until then.
        if (!voice.source->IsPlaying()) LetGo(*voice.source);
        else Follow(voice);
        if (voice.isWaiting && voice.source && !isPaused) TryStart(voice);
    }
    if (isPaused == state.isPaused) return;
    state.isPaused = isPaused;
    for (const Voice& voice : state.voices) {
        // A waiting voice has nothing to pause; TryStart starts it once the game goes on.
        if (!voice.source || voice.isWaiting) continue;
        // Going on, only paused voices are played, since alSourcePlay would begin a playing one
        // again from its start.
        if (isPaused) alSourcePause(voice.name);
        else if (Get(voice, AL_SOURCE_STATE) == AL_PAUSED) alSourcePlay(voice.name);
    }
}

void SoundOutput::Expect(AudioClip& clip) {
    if (state.context && !state.buffers.contains(&clip)) clip.Prepare();
}

void SoundOutput::Begin(AudioSource& source) {
    if (!state.context) return;
    if (source.reach > 0) state.local.push_back(&source);  // heard once it is the nearest
    else TakeVoice(source);
}

// A voice goes on where it is when another thing with its sound has come nearer.
void SoundOutput::PassVoicesOn() {
    for (Voice& voice : state.voices) {
        if (!voice.source || voice.source->reach <= 0) continue;
        const auto next = std::ranges::find_if(state.nearest, [&](const Nearest& each) { return each.source->clip == voice.clip; });
        if (next == state.nearest.end()) {
            LetGo(*voice.source);
            // Out of reach or muted, so it is cut off rather than left to ring out.
            Silence(voice);
        } else if (next->source != voice.source) {
            // Comes first because it clears voice.source. AL isn't touched: the sound plays on,
            // and Follow sets the new gain later in the same Update.
            LetGo(*voice.source);
            voice.source = next->source;
            next->source->voice = static_cast<int>(&voice - state.voices.data());
        }
    }
    for (const Nearest& each : state.nearest) {
        // If no voice is free, the source keeps -1 and is tried again at the next Update that
        // isn't paused.
        if (each.source->voice < 0) TakeVoice(*each.source);
    }
}

void SoundOutput::TakeVoice(AudioSource& source) {
    // A source begun again gets another voice while its earlier sound rings out on the old one.
    LetGo(source);
    const auto free = std::ranges::find_if(state.voices, IsFree);
    if (free == state.voices.end()) return;  // too much to hear already
    source.voice = static_cast<int>(free - state.voices.begin());
    free->source = &source;
    free->clip = source.clip;
    // Before the start, so that the first moment already has the right volume.
    Follow(*free);
    TryStart(*free);
}

void SoundOutput::LetGo(AudioSource& source) {
    if (source.voice < 0) return;
    state.voices[source.voice].source = nullptr;
    source.voice = -1;
}

void SoundOutput::End(AudioSource& source) {
    std::erase(state.local, &source);
    if (source.voice < 0) return;
    // Before LetGo, which sets the index used here to -1.
    Silence(state.voices[source.voice]);
    LetGo(source);
}

// Counts waiting and paused voices too, but not those that only ring out.
bool SoundOutput::IsPlaying(const AudioClip& clip) {
    return std::ranges::any_of(state.voices, [&](const Voice& voice) { return voice.source && voice.clip == &clip; });
}

void SoundOutput::Forget(const AudioClip& clip) {
    const auto found = state.buffers.find(&clip);
    for (Voice& voice : state.voices) {
        // Compares the clip, not the source, to catch voices that ring out as well. All must drop
        // the buffer before it is deleted.
        if (voice.clip != &clip) continue;
        if (voice.source) LetGo(*voice.source);
        Silence(voice);
    }
    if (found == state.buffers.end()) return;
    Delete(found->second);
    state.buffers.erase(found);
}

void RegisterSound() {
    ComponentTypes::Add<AudioSource>("AudioSource");
    ComponentTypes::Add<AudioListener>("AudioListener");
    AssetTypes::Add<AudioClip>("AudioClip");
    AssetTypes::Add<Instrument>("Instrument");
    AssetTypes::Add<Band>("Band");
    RecordTypes<SoundLayer>::Add<Tone>("Tone");
    RecordTypes<SoundLayer>::Add<Noise>("Noise");
    RecordTypes<SoundLayer>::Add<Pluck>("Pluck");
    RecordTypes<SoundLayer>::Add<Notes>("Notes");
    RecordTypes<SoundLayer>::Add<Tune>("Tune");
}

}
