#include "engine/maths/random.h"

#include <chrono>

namespace engine {

RandomStream Random::shared(static_cast<std::uint64_t>(std::chrono::steady_clock::now().time_since_epoch().count()));

// SplitMix64: each step of the counter is scrambled, so seeds 1 and 2 have nothing in common.
std::uint32_t RandomStream::Next() {
    std::uint64_t bits = state += 0x9E3779B97F4A7C15u;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9u;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EBu;
    return static_cast<std::uint32_t>((bits ^ (bits >> 31)) >> 32);
}

int RandomStream::Int(int from, int to) {
    if (to <= from) return from;
    const std::uint64_t width = static_cast<std::uint64_t>(std::int64_t{to} - from);
    return static_cast<int>(from + static_cast<std::int64_t>(width * Next() >> 32));
}

float RandomStream::Float(float from, float to) {
    constexpr std::uint32_t steps = (1u << 24) - 1;  // what a float tells apart
    const float part = static_cast<float>(Next() >> 8) / static_cast<float>(steps);
    return part == 1 ? to : from + (to - from) * part;
}

}
