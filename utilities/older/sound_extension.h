/*
 * Sets the pitch and volume of sound sources, fixed or drawn at random, and fades the mixer's
 * volumes towards a stored set. The setters return the source so that calls can be chained.
 */
#pragma once

#include <map>
#include <string>

#include "engine/data/resources.h"
#include "engine/maths/random.h"
#include "engine/sound/audio_source.h"
#include "engine/tweens/tween.h"

namespace utilities::older {

struct AudioSourceExtension {
    using AudioSource = engine::AudioSource;

    static AudioSource& SetPitch(AudioSource& source, float pitch) {
        source.pitch = pitch;
        return source;
    }
    static AudioSource& SetPitch(AudioSource& source, float pitchMin, float pitchMax) {
        // Draws once per call, so the pitch then stays the same until the next call.
        return SetPitch(source, engine::Random::Float(pitchMin, pitchMax));
    }
    static AudioSource& SetVolume(AudioSource& source, float volume) {
        source.volume = volume;
        return source;
    }
    static AudioSource& SetVolume(AudioSource& source, float volumeMin, float volumeMax) {
        return SetVolume(source, engine::Random::Float(volumeMin, volumeMax));
    }
};

// The mixer's volumes under one name: <MixerSnapshot> <volumes MusicVolume="-12" SoundVolume="0"/> </MixerSnapshot>
class MixerSnapshot final : public engine::Asset {
public:
    std::map<std::string, float> volumes;  // decibels
    static void Describe(engine::Fields<MixerSnapshot>& fields) { fields("volumes", &MixerSnapshot::volumes); }
};

struct AudioMixerExtension {
    // `weight`: how much of the way there it goes.
    static engine::Tween TransitionToSnapshots(const std::string& snapshotName, float weight, float timeToReach) {
        // An unknown name gives an empty tween, and no volume changes.
        const auto* const snapshot = engine::Resources::Load<MixerSnapshot>(snapshotName);
        if (!snapshot) return {};
        std::map<std::string, float> before;
        // The starting volumes are read when this is called, and only for names in the snapshot;
        // others stay untouched.
        for (const auto& [name, volume] : snapshot->volumes) before[name] = engine::Mixer::Volume(name);
        // The share runs from 0 to the weight, not to 1. From 0 to -12 decibels with a weight of
        // 0.5, it ends at -6. The tween outlives this call, so it holds its own copy of the old
        // volumes, but only a pointer to the snapshot, which must stay loaded meanwhile.
        return engine::TweenValue(nullptr, 0.0f, weight, timeToReach, [snapshot, before](float share) {
            for (const auto& [name, volume] : snapshot->volumes) {
                engine::Mixer::SetVolume(name, glm::mix(before.at(name), volume, share));
            }
        }).With(engine::Ease::Linear).Unscaled();
    }
};

}
