#pragma once

#include <algorithm>

#include "engine/data/kinds.h"
#include "engine/maths/random.h"

namespace utilities::types {

// Authored ranges: <delay min="0.5" max="2"/>.
struct FloatMinMax {
    float min = 0;
    float max = 0;

    float GetRandom() const { return engine::Random::Float(min, max); }  // with both ends
    float Clamp(float value) const { return value < min ? min : std::min(value, max); }

    static void Describe(engine::Fields<FloatMinMax>& fields) {
        fields("min", &FloatMinMax::min);
        fields("max", &FloatMinMax::max);
    }
};

struct IntMinMax {
    int min = 0;
    int max = 0;

    int GetRandom() const { return engine::Random::Int(min, max); }  // without `max`, unless both are equal
    float Clamp(float value) const { return FloatMinMax{float(min), float(max)}.Clamp(value); }

    static void Describe(engine::Fields<IntMinMax>& fields) {
        fields("min", &IntMinMax::min);
        fields("max", &IntMinMax::max);
    }
};

}
