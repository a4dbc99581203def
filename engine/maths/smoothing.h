#pragma once

#include <cmath>

namespace engine {

// The next value on a critically damped way to `target`: quick at first, then easing in, never swinging past.
// Most of the way takes `seconds`. The caller keeps `velocity` from frame to frame, 0 at first.
template<class V>
V Smoothed(V value, V target, V& velocity, float seconds, float frameTime) {
    if (frameTime <= 0) return value;
    if (seconds <= 0) {
        velocity = V(0);
        return target;
    }
    const float rate = 2 / seconds;
    const float decay = std::exp(-rate * frameTime);
    const V distance = value - target;
    const V push = (velocity + distance * rate) * frameTime;
    velocity = (velocity - push * rate) * decay;
    return target + (distance + push) * decay;
}

}
