/*
 * Turns a current value and its maximum into whole percentages, applies percentages to numbers and
 * compares floats with a tolerance. The percentages go through one shared 64-bit division that
 * drops the fraction, and a maximum of 0 is answered before that division is reached.
 */
#pragma once

#include <algorithm>
#include <initializer_list>

#include "engine/maths/rounding.h"

namespace utilities::maths {

// Whole percentages, cut towards zero, as players see them.
class MathfUtility {
public:
    static int CalculatePercent(int current, int max) {
        if (max == 0) return 0;
        return current == max ? 100 : Share(current, 100, max);
    }
    // 100 only when it is done: 999 of 1000 are 99.
    static int CalculatePercentSafe(int current, int max) {
        if (max == 0) return 0;
        if (current >= max) return 100;
        const int percent = Share(current, 100, max);
        return percent == 100 ? 99 : percent;
    }
    static int CalculateRemainPercent(int current, int max) {
        if (max == 0) return 100;
        // The fraction dropped from the share ends up in the remainder: 1 of 3 leaves 100 - 33 =
        // 67.
        return current == max ? 0 : 100 - Share(current, 100, max);
    }
    static int ApplyPercent(int value, int percent) { return Share(value, percent, 100); }
    // The percentage is cut before it is applied: 1000 with 1 of 3 becomes 33 percent of 1000, so
    // 330 and not 333.
    static int ApplyPercent(int value, int current, int max) { return ApplyPercent(value, CalculatePercent(current, max)); }

    static int RoundToInt(float value) { return engine::RoundedToInt(value); }

    static bool Approximately(float one, float other) {
        constexpr float smallest = std::numeric_limits<float>::denorm_min();
        const float larger = std::max(std::abs(one), std::abs(other));
        // Equality is tested first for the sake of infinities, whose difference is not a number.
        // The tolerance grows with the values: around 1000000 it is about 1.
        return one == other || std::abs(one - other) < std::max(1e-6f * larger, 8 * smallest);
    }
    static bool Approximately(float value, std::initializer_list<float> values) {
        return std::all_of(values.begin(), values.end(), [=](float each) { return Approximately(value, each); });
    }
    // Lengths that are equal but for a little, whatever their signs.
    static bool CompareInt(float first, float second, float multiplier = 10) {
        return engine::ToInt(first * first * multiplier) == engine::ToInt(second * second * multiplier);
    }

private:
    // The product may be larger than an int.
    static int Share(int value, int of, int whole) {
        // `whole` must not be 0. For 30000000 * 100 the product already needs 64 bits; the
        // quotient has to fit an int again.
        return static_cast<int>(static_cast<std::int64_t>(value) * of / whole);
    }
};

}
