#include "engine/sound/audio_clip.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/jobs/jobs.h"
#include "engine/sound/sound_output.h"

namespace engine {

namespace {

// What one ear hears of a small wooden room: four echoes of different length that feed themselves, then two that blur them.
std::vector<float> Echo(const std::vector<Vec2>& sound, int ear, bool isLoop) {
    constexpr std::array<int, 4> echoes{1557, 1617, 1491, 1422};
    constexpr std::array<int, 2> blurs{225, 556};
    constexpr int earsApart = 23;  // samples; the same echo at both ears has no width
    std::vector<float> wet(sound.size());
    for (const int echo : echoes) {
        std::vector<float> line(echo + ear * earsApart);
        float dull = 0;
        const int rounds = isLoop ? 2 : 1;  // the second time, the end echoes into the beginning
        std::size_t at = 0;
        for (int round = 0; round < rounds; ++round) {
            for (std::size_t i = 0; i < sound.size(); ++i) {
                float& place = line[at];
                if (++at == line.size()) at = 0;
                dull = place * 0.7f + dull * 0.3f;
                if (round == rounds - 1) wet[i] += place * 0.25f;
                place = (sound[i].x + sound[i].y) / 2 + dull * 0.78f;
            }
        }
    }
    for (const int blur : blurs) {
        std::vector<float> line(blur + ear * earsApart);
        std::size_t at = 0;
        for (float& value : wet) {
            float& place = line[at];
            if (++at == line.size()) at = 0;
            const float before = place;
            place = value + before * 0.5f;
            value = before - place * 0.5f;
        }
    }
    return wet;
}

void AddRoom(std::vector<Vec2>& sound, float amount, bool isLoop) {
    const std::vector<float> left = Echo(sound, 0, isLoop), right = Echo(sound, 1, isLoop);
    for (std::size_t i = 0; i < sound.size(); ++i) sound[i] += Vec2(left[i], right[i]) * amount;
}

}

AudioClip::~AudioClip() {
    if (rendering && !rendering->IsDone()) Jobs::Stop();  // waits for the worker, which writes into this clip
    SoundOutput::Forget(*this);
}

void AudioClip::Describe(Fields<AudioClip>& fields) {
    fields("length", &AudioClip::length).Range(0.01, 1000);
    fields("beatsPerMinute", &AudioClip::beatsPerMinute).Range(1, 1000);
    fields("loudness", &AudioClip::loudness).Range(0, 1);
    fields("press", &AudioClip::press).Range(0, 1);
    fields("room", &AudioClip::room).Range(0, 1);
    fields("isLoop", &AudioClip::isLoop);
    fields("layers", &AudioClip::layers).Required();
}

void AudioClip::OnLoaded() {
    constexpr float longest = 10;  // seconds; of a minute of music, which takes 10 MB, somebody says when it's needed
    if (Length() <= longest) SoundOutput::Expect(*this);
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

std::vector<std::int16_t> AudioClip::Render() const {
    std::vector<Vec2> sound(static_cast<std::size_t>(std::lround(Length() * samplesPerSecond)));
    SoundCanvas canvas{sound, 60 / beatsPerMinute, 1, isLoop};
    for (const auto& layer : layers) {
        if (layer) layer->Render(canvas);
    }
    if (room > 0) AddRoom(sound, room, isLoop);

    if (!isLoop) {  // notes that still ring end softly
        const std::size_t fade = std::min<std::size_t>(sound.size() / 5, samplesPerSecond / 5);
        for (std::size_t i = 0; i < fade; ++i) sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
    }
    float loudest = 0;
    for (const Vec2 value : sound) loudest = std::max({loudest, std::abs(value.x), std::abs(value.y)});
    if (loudest == 0) loudest = 1;
    const float strength = 0.01f + 3 * press;
    const float full = loudness * 32767 / std::tanh(strength);
    std::vector<std::int16_t> rendered;
    rendered.reserve(2 * sound.size());
    for (const Vec2 value : sound) {
        for (const float side : {value.x, value.y}) {
            rendered.push_back(static_cast<std::int16_t>(std::tanh(side / loudest * strength) * full));
        }
    }
    return rendered;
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
