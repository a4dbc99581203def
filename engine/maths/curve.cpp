/*
 * Sorts keys by time on construction and blends between the two around a moment with a cubic that
 * meets their values and slopes. Smooth fills in those slopes from the sorted keys, and At reads
 * them.
 */
#include "engine/maths/curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::vector<CurveKey> keysInAnyOrder) : keys(std::move(keysInAnyOrder)) {
    // Keys of one time keep the order they came in, so two of them make a jump from the first's
    // value to the second's.
    std::stable_sort(keys.begin(), keys.end(), [](const CurveKey& a, const CurveKey& b) { return a.time < b.time; });
}

Curve Curve::Smooth(std::vector<CurveKey> points) {
    Curve curve(std::move(points));
    std::vector<CurveKey>& keys = curve.keys;
    if (keys.size() < 2) return curve;
    const auto slope = [&](std::size_t i) {  // from key i to the next
        const float time = keys[i + 1].time - keys[i].time;
        return time > 0 ? (keys[i + 1].value - keys[i].value) / time : 0;
    };
    const std::size_t last = keys.size() - 1;
    for (std::size_t i = 0; i <= last; ++i) {
        // An end has one neighbour, whose slope counts twice. Slopes 1 and 3 give 2 * 3 / 4 = 1.5.
        const float before = slope(i == 0 ? 0 : i - 1), after = slope(i == last ? i - 1 : i);
        // The harmonic mean leans to the flatter side, so the curve stays between its points.
        const float through = before * after > 0 ? 2 * before * after / (before + after) : 0;
        keys[i].slopeBefore = keys[i].slopeAfter = through;
    }
    return curve;
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    // Here `time` lies strictly between the first and the last key, so `next` has a key before it
    // and `span` is above 0.
    const auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                       [](float moment, const CurveKey& key) { return moment < key.time; });
    const CurveKey& a = *(next - 1);
    const CurveKey& b = *next;
    const float span = b.time - a.time;
    const float x = (time - a.time) / span;
    const float rest = 1 - x;
    return rest * rest * ((1 + 2 * x) * a.value + x * span * a.slopeAfter) +
           x * x * ((3 - 2 * x) * b.value - rest * span * b.slopeBefore);
}

}
