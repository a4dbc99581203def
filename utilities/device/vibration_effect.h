#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/log/log.h"
#include "engine/services/vibration.h"

namespace utilities::device {

enum class PredefinedEffect : unsigned char { Click, DoubleClick, HeavyClick, Tick };

// Ticks in the player's hand. Whoever calls looks at the player's own switch first. The last call wins, and without a
// vibrator nothing happens.
struct VibrationEffect {
    // Phones differ too much in their strengths, so pulses differ in length alone.
    static constexpr bool isSupportVibrationEffect = false;
    static constexpr bool hasAmplitudeControl = false;

    static void CreateOneShot(std::int64_t milliseconds, int /*amplitude*/ = 0) {
        engine::Vibration::Current().Pulse(std::max<std::int64_t>(milliseconds, 1));
    }
    // Milliseconds: wait, pulse, pause, pulse ... What can't be is put right in the caller's own lists. It begins anew at
    // the place `repeat`, or ends with -1.
    static void CreateWaveform(std::vector<std::int64_t>& timings, std::vector<int>& amplitudes, int repeat = -1) {
        if (amplitudes.size() < timings.size()) {
            engine::Log::Warning("{} timings and {} strengths don't fit together; nothing vibrates", timings.size(), amplitudes.size());
            return;
        }
        for (std::size_t i = 1; i < timings.size(); i += 2) {
            timings[i] = std::max<std::int64_t>(timings[i], 1);
            amplitudes[i] = std::clamp(amplitudes[i], 1, 255);
        }
        engine::Vibration::Current().Play({.timings = timings, .strengths = {}, .repeat = repeat});
    }
    static void CreateWaveform(std::vector<std::int64_t>&& timings, int amplitude = 0) { CreateWaveform(timings, amplitude); }
    static void CreateWaveform(std::vector<std::int64_t>& timings, int amplitude = 0) {
        std::vector<int> amplitudes(timings.size(), amplitude);
        CreateWaveform(timings, amplitudes);
    }
    static void CreatePredefined(PredefinedEffect effect) {
        switch (effect) {
            case PredefinedEffect::DoubleClick: return CreateWaveform({0, 64, 0, 64});
            case PredefinedEffect::HeavyClick: return CreateOneShot(128);
            case PredefinedEffect::Tick: return CreateOneShot(32);
            default: return CreateOneShot(64);
        }
    }
    static void Cancel() { engine::Vibration::Current().Cancel(); }
};

}
