#include "engine/sound/audio_clip.h"

#include <algorithm>
#include <cmath>

#include "engine/jobs/jobs.h"
#include "engine/scenes/scenes.h"
#include "engine/sound/hearing.h"
#include "engine/sound/sound_output.h"

namespace engine {

namespace {

// A place that a sound passes on its way: what arrives comes out again so many samples later.
class DelayLine {
public:
    explicit DelayLine(int length) : line(length) {}
    float& Next() {
        if (++at == line.size()) at = 0;
        return line[at];
    }

private:
    std::vector<float> line;
    std::size_t at = 0;
};

// What one ear hears of a small wooden room: four echoes of different length that feed themselves, then two that blur them.
class Ear {
public:
    explicit Ear(int ear) {
        constexpr int earsApart = 23;  // samples; the same echo at both ears has no width
        for (const int length : {1557, 1617, 1491, 1422}) echoes.push_back({DelayLine(length + ear * earsApart)});
        for (const int length : {225, 556}) blurs.emplace_back(length + ear * earsApart);
    }

    float Hear(float sound) {
        float heard = 0;
        for (Echo& echo : echoes) {
            float& place = echo.line.Next();
            echo.dull = place * 0.7f + echo.dull * 0.3f;
            heard += place * 0.25f;
            place = sound + echo.dull * 0.78f;
        }
        for (DelayLine& blur : blurs) {
            float& place = blur.Next();
            const float before = place;
            place = heard + before * 0.5f;
            heard = before - place * 0.5f;
        }
        return heard;
    }

private:
    struct Echo {
        DelayLine line;
        float dull = 0;
    };
    std::vector<Echo> echoes;
    std::vector<DelayLine> blurs;
};

void AddRoom(std::vector<Vec2>& sound, float amount, bool isLoop) {
    Ear left(0), right(1);
    const auto hear = [&](Vec2 sample) {
        const float both = (sample.x + sample.y) / 2;
        return Vec2(left.Hear(both), right.Hear(both));
    };
    if (isLoop) std::ranges::for_each(sound, hear);  // the second time, the end echoes into the beginning
    for (Vec2& sample : sound) sample += hear(sample) * amount;
}

// Notes that still ring end softly.
void FadeOut(std::vector<Vec2>& sound) {
    const std::size_t fade = std::min<std::size_t>(sound.size() / 5, samplesPerSecond / 5);
    for (std::size_t i = 0; i < fade; ++i) sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
}

float LoudestOf(const std::vector<Vec2>& sound) {
    float loudest = 0;
    for (const Vec2 value : sound) loudest = std::max({loudest, std::abs(value.x), std::abs(value.y)});
    return loudest > 0 ? loudest : 1;
}

// Bends loud moments, so that all others can be louder.
struct Press {
    float loudest;  // of the sound before
    float strength;

    Vec2 operator()(Vec2 value) const { return {std::tanh(value.x / loudest * strength), std::tanh(value.y / loudest * strength)}; }
    float Most() const { return std::tanh(strength); }  // that comes out of it
};

// By how much to raise what was pressed, so that an ear hears the whole as loud as `mean`. Few loud moments in much that is soft
// have to bend further for that.
float GainFor(float mean, const std::vector<Vec2>& sound, Press& press) {
    constexpr float strongest = 12;
    while (true) {
        Hearing ear;
        for (const Vec2 value : sound) ear.Hear(press(value));
        const float gain = std::pow(10.0f, (mean - static_cast<float>(ear.Decibels())) / 20), most = 1 / press.Most();
        if (gain <= most || press.strength > strongest) return std::min(gain, most);
        press.strength *= 1.3f;
    }
}

}

AudioClip::~AudioClip() {
    if (rendering) rendering->Wait();  // the worker writes into this clip
    SoundOutput::Forget(*this);
}

void AudioClip::Describe(Fields<AudioClip>& fields) {
    fields("length", &AudioClip::length).Range(0.01, 1000);
    fields("beatsPerMinute", &AudioClip::beatsPerMinute).Range(1, 1000);
    fields("loudness", &AudioClip::loudness).Range(0, 1);
    fields("mean", &AudioClip::mean).Range(-60, 0);
    fields("isForAllBands", &AudioClip::isForAllBands);
    fields("press", &AudioClip::press).Range(0, 1);
    fields("room", &AudioClip::room).Range(0, 1);
    fields("isLoop", &AudioClip::isLoop);
    fields("layers", &AudioClip::layers).Required();
}

void AudioClip::OnLoaded() {
    constexpr float longest = 10;  // seconds; of a minute of music, which takes 10 MB, somebody says when it's needed
    if (Length() <= longest) SoundOutput::Expect(*this);
}

void AudioClip::ExpectInScene() {
    expectedIn = Scenes::Changes();
    SoundOutput::Expect(*this);
}

void AudioClip::LetGoOfUnused() {
    const bool isBeingRendered = rendering && !rendering->IsDone();
    if (expectedIn >= Scenes::Changes() - 1 || isBeingRendered || SoundOutput::IsPlaying(*this)) return;
    SoundOutput::Forget(*this);
    TakeSamples();
}

std::vector<std::int16_t> AudioClip::TakeSamples() {
    rendering = nullptr;
    return std::move(samples);
}

bool AudioClip::Prepare() {
    if (!rendering) {
        const auto render = [this] { samples = Render(); };
        rendering = std::make_shared<JobOf<decltype(render), void>>(render);
        Jobs::AddWhenIdle(rendering);
    }
    return rendering->IsDone();
}

AudioClip& AudioClip::PlayedBy(const Band* wanted) {
    if (!wanted || !isForAllBands) return *this;
    const std::string known = fmt::format("{}@{}", Name(), wanted->Name());
    if (AudioClip* const clip = Resources::Load<AudioClip>(known)) return *clip;
    auto clip = std::make_unique<AudioClip>();
    clip->length = length;
    clip->beatsPerMinute = beatsPerMinute;
    clip->loudness = loudness;
    clip->mean = mean;
    clip->press = press;
    clip->room = room;
    clip->isLoop = isLoop;
    clip->piece = this;
    clip->band = wanted;
    return Resources::Add(known, std::move(clip));
}

void AudioClip::Play(SoundCanvas canvas) const {
    canvas.band = band;
    for (const auto& layer : piece ? piece->layers : layers) {
        if (layer) layer->Render(canvas);
    }
}

std::vector<std::int16_t> AudioClip::Render() const {
    std::vector<Vec2> sound(static_cast<std::size_t>(std::lround(Length() * samplesPerSecond)));
    Play(SoundCanvas{sound, 60 / beatsPerMinute, 1, isLoop});
    if (room > 0) AddRoom(sound, room, isLoop);

    if (!isLoop) FadeOut(sound);

    Press press{LoudestOf(sound), 0.01f + 3 * this->press};
    const float gain = mean < 0 ? GainFor(mean, sound, press) : loudness / press.Most();
    std::vector<std::int16_t> rendered;
    rendered.reserve(2 * sound.size());
    for (const Vec2 sample : sound) {
        const Vec2 value = press(sample) * gain;
        for (const float side : {value.x, value.y}) rendered.push_back(static_cast<std::int16_t>(side * 32767));
    }
    return rendered;
}

void Band::Describe(Fields<Band>& fields) { fields("instruments", &Band::instruments).Required(); }

const Instrument* Band::InPlaceOf(const Instrument* written) const {
    const auto found = instruments.find(written->Name());
    return found != instruments.end() && found->second ? found->second : written;
}

void Band::Validate(std::vector<std::string>& problems) const {
    for (const auto& [written, instrument] : instruments) {
        if (!Resources::Load<Instrument>(written)) problems.push_back(fmt::format("nothing is written for a {}", written));
    }
}

void Tune::Describe(Fields<Tune>& fields) {
    fields.Include<SoundLayer>();
    fields("of", &Tune::of).Required();
}

void Tune::Render(SoundCanvas& canvas) const {
    for (const auto& layer : of->layers) {
        if (layer) layer->Render(canvas);
    }
}

void Instrument::Describe(Fields<Instrument>& fields) {
    fields("length", &Instrument::length).Range(0.01, 20);
    fields("layers", &Instrument::layers).Required();
}

std::vector<Vec2> Instrument::Play(float frequency) const {
    std::vector<Vec2> note(static_cast<std::size_t>(length * samplesPerSecond));
    SoundCanvas canvas{note, 1, frequency / 440, false};
    for (const auto& layer : layers) {
        if (layer) layer->Render(canvas);
    }
    // All notes of all instruments begin equally loud, so that those who write music can compare their gains.
    const std::size_t beginning = std::min<std::size_t>(note.size(), samplesPerSecond / 10);
    float energy = 0;
    for (std::size_t i = 0; i < beginning; ++i) energy += glm::dot(note[i], note[i]) / 2;
    const float loudness = std::sqrt(energy / static_cast<float>(beginning));
    if (loudness > 0) std::ranges::for_each(note, [&](Vec2& sample) { sample *= 0.25f / loudness; });
    return note;
}

}
