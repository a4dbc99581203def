#pragma once

#include <cstdint>
#include <vector>

#include "engine/data/resources.h"

namespace engine {

// A sound in memory, rendered from its recipe when it is first asked for.
class AudioClip : public Asset {
public:
    static constexpr const char* folder = "sounds";
    static constexpr int samplesPerSecond = 44100;

    float Length() const { return static_cast<float>(samples.size()) / samplesPerSecond; }  // seconds

    std::vector<std::int16_t> samples;  // one channel
};

}
