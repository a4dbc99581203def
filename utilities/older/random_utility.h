#pragma once

#include <vector>

#include "engine/maths/random.h"

namespace utilities::older {

struct RandomUtility {
    // The list can't be empty.
    template<class T>
    static const T& Any(const std::vector<T>& values) { return values.at(engine::Random::Int(0, static_cast<int>(values.size()))); }

    template<class T>
    static T Any() { return {}; }

    static float Offset(float value, float offset) { return engine::Random::Float(value - offset, value + offset); }
    // Without the upper end.
    static int Offset(int value, int offset) { return engine::Random::Int(value - offset, value + offset); }
    // A share of the value: 0.1 is up to a tenth more or less.
    static float OffsetPercent(float value, float offset) { return engine::Random::Float((1 - offset) * value, (1 + offset) * value); }
};

}
