#pragma once

#include "engine/maths/vectors.h"

namespace engine {

// How loud a sound is to an ear, which hears deep tones less and bright ones more: the two filters of ITU-R BS.1770 at 44,100
// samples a second. Give it all samples in turn, left and right.
class Hearing {
public:
    void Hear(Vec2 sample) {
        sample = body.Pass(head.Pass(sample));
        energy += glm::dot(sample, sample) / 2;
        ++heard;
    }
    double Decibels() const;  // below the most that there is

private:
    struct Filter {
        float b0, b1, b2, a1, a2;
        Vec2 first{0}, second{0};

        Vec2 Pass(Vec2 in) {
            const Vec2 out = b0 * in + first;
            first = b1 * in - a1 * out + second;
            second = b2 * in - a2 * out;
            return out;
        }
    };
    Filter head{1.5308412f, -2.6509800f, 1.1690791f, -1.6636551f, 0.7125954f};  // it reflects what is bright
    Filter body{1, -2, 1, -1.9891697f, 0.9891990f};                             // it is too small for what is deep
    double energy = 0;
    double heard = 0;
};

}
