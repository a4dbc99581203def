#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

// Rewards and stored numbers must come out the same everywhere, so these replace std::round, std::clamp and casts.
namespace engine {

// Half to even: 0.5 gives 0, 1.5 and 2.5 give 2.
inline float Rounded(float value) { return std::nearbyint(value); }
inline double Rounded(double value) { return std::nearbyint(value); }

// Cuts towards zero. What no int can hold gives the lowest int.
constexpr int ToInt(double value) {
    constexpr int lowest = std::numeric_limits<int>::min();
    return value > lowest - 1.0 && value < -static_cast<double>(lowest) ? static_cast<int>(value) : lowest;
}
inline int RoundedToInt(double value) { return ToInt(Rounded(value)); }

// With crossed bounds, the lower one.
template<class T>
constexpr T Clamped(T value, T lowest, T highest) {
    return value < lowest || highest < lowest ? lowest : highest < value ? highest : value;
}

}
