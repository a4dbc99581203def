#pragma once

#include <vector>

namespace engine {

// A point that a curve passes through, with its slopes there: value per time before and after it.
struct CurveKey {
    float time = 0;
    float value = 0;
    float slopeBefore = 0;
    float slopeAfter = 0;
};

// An authored line over time. It may leave 0..1 in value. Before the first key and after the last it is flat.
class Curve {
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys);  // in any order

    // Through the points without corners and without swinging past a high or low one.
    static Curve Smooth(std::vector<CurveKey> points);

    // 0 without keys.
    float At(float time) const;

    bool IsEmpty() const { return keys.empty(); }
    const std::vector<CurveKey>& Keys() const { return keys; }
    // The last key's time: how long the curve runs.
    float Length() const { return keys.empty() ? 0 : keys.back().time; }

private:
    std::vector<CurveKey> keys;  // by time, rising
};

}
