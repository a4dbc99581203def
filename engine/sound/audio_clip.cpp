#include "engine/sound/audio_clip.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/sound/sound_output.h"

namespace engine {

namespace {

// A small wooden room: four echoes of different length that feed themselves, then two that blur them.
void AddRoom(std::vector<float>& samples, float amount, bool isLoop) {
    constexpr std::array<int, 4> echoes{1557, 1617, 1491, 1422};
    constexpr std::array<int, 2> blurs{225, 556};
    std::vector<float> wet(samples.size());
    for (const int length : echoes) {
        std::vector<float> line(length);
        float dull = 0;
        const int rounds = isLoop ? 2 : 1;  // the second time, the end echoes into the beginning
        for (int round = 0; round < rounds; ++round) {
            for (std::size_t i = 0; i < samples.size(); ++i) {
                float& place = line[i % length];
                const float echo = place;
                dull = echo * 0.7f + dull * 0.3f;
                place = samples[i] + dull * 0.78f;
                if (round == rounds - 1) wet[i] += echo * 0.25f;
            }
        }
    }
    for (const int length : blurs) {
        std::vector<float> line(length);
        for (std::size_t i = 0; i < wet.size(); ++i) {
            float& place = line[i % length];
            const float before = place;
            place = wet[i] + before * 0.5f;
            wet[i] = before - wet[i] * 0.5f;
        }
    }
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] += wet[i] * amount * 0.5f;
}

}

AudioClip::~AudioClip() { SoundOutput::Forget(*this); }

void AudioClip::Describe(Fields<AudioClip>& fields) {
    fields("length", &AudioClip::length).Range(0.01, 1000);
    fields("beatsPerMinute", &AudioClip::beatsPerMinute).Range(1, 1000);
    fields("gain", &AudioClip::gain).Range(0, 10);
    fields("room", &AudioClip::room).Range(0, 1);
    fields("isLoop", &AudioClip::isLoop);
    fields("layers", &AudioClip::layers).Required();
}

void AudioClip::OnLoaded() {
    const float secondsPerBeat = 60 / beatsPerMinute;
    std::vector<float> sound(static_cast<std::size_t>(length * secondsPerBeat * samplesPerSecond));
    SoundCanvas canvas{sound, secondsPerBeat, 1, isLoop};
    for (const auto& layer : layers) {
        if (layer) layer->Render(canvas);
    }
    if (room > 0) AddRoom(sound, room, isLoop);

    if (!isLoop) {  // no click at the end
        const std::size_t fade = std::min<std::size_t>(sound.size(), samplesPerSecond / 200);
        for (std::size_t i = 0; i < fade; ++i) sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
    }
    samples.resize(sound.size());
    std::transform(sound.begin(), sound.end(), samples.begin(), [&](float value) {
        const float loud = value * gain;
        // Quiet parts stay as they are, loud ones bend instead of breaking.
        const float bent = std::abs(loud) < 0.6f ? loud : std::copysign(0.6f + 0.4f * std::tanh((std::abs(loud) - 0.6f) / 0.4f), loud);
        return static_cast<std::int16_t>(bent * 32000);
    });
}

void Instrument::Describe(Fields<Instrument>& fields) {
    fields("length", &Instrument::length).Range(0.01, 20);
    fields("layers", &Instrument::layers).Required();
}

const std::vector<float>& Instrument::Play(float frequency) {
    const auto known = std::find_if(notes.begin(), notes.end(), [&](const auto& note) { return note.first == frequency; });
    if (known != notes.end()) return known->second;
    std::vector<float> sound(static_cast<std::size_t>(length * samplesPerSecond));
    SoundCanvas canvas{sound, 1, frequency / 440, false};
    for (const auto& layer : layers) {
        if (layer) layer->Render(canvas);
    }
    return notes.emplace_back(frequency, std::move(sound)).second;
}

}
