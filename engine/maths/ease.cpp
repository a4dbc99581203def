/*
 * Maps progress to eased progress. One formula per family describes the way in; the way out and
 * the way in and out are mirrored from it. The public Eased splits an Ease into family and side by
 * its place in the enum, so the order there and in Family and Side must agree.
 */
#include "engine/maths/ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

enum class Family { Quad, Cubic, Quart, Quint, Expo, Back, Elastic };
enum class Side { In, Out, InOut };

float Into(Family family, float x) {
    switch (family) {
        case Family::Quad: return x * x;
        case Family::Cubic: return x * x * x;
        case Family::Quart: return x * x * x * x;
        case Family::Quint: return x * x * x * x * x;
        // The second term takes away the 2^-10 that is left at 0 and fades to nothing at 1, so
        // both ends are met.
        case Family::Expo: return std::exp2(10 * (x - 1)) - std::exp2(-10.0f) * (1 - x);
        case Family::Back: {
            constexpr float overshoot = 1.70158f;  // a tenth beyond the end
            return x * x * ((overshoot + 1) * x - overshoot);
        }
        case Family::Elastic: {
            constexpr float period = 0.3f;
            // At 0 this gives about -0.0005 rather than 0; the public Eased answers both ends
            // itself and so hides the step.
            return -std::exp2(10 * (x - 1)) * std::sin((x - 1 - period / 4) * 2 * std::numbers::pi_v<float> / period);
        }
    }
    return x;
}

float Eased(Family family, Side side, float x) {
    if (side == Side::In) return Into(family, x);
    if (side == Side::Out) return 1 - Into(family, 1 - x);
    // Each half runs at double speed and half height. QuadInOut at 0.75 gives 1 - 0.5 * 0.5 / 2 =
    // 0.875.
    return x < 0.5f ? Into(family, 2 * x) / 2 : 1 - Into(family, 2 - 2 * x) / 2;
}

}

float Eased(Ease ease, float progress) {
    if (progress <= 0) return 0;
    if (progress >= 1) return 1;
    if (ease == Ease::Linear) return progress;
    if (ease == Ease::Unset) ease = Ease::QuadOut;
    // CubicInOut is 5 places after QuadIn: 5 / 3 = 1 is Cubic, 5 % 3 = 2 is InOut. Linear and
    // Unset have been dealt with above, so this is never negative.
    const int index = static_cast<int>(ease) - static_cast<int>(Ease::QuadIn);
    return Eased(static_cast<Family>(index / 3), static_cast<Side>(index % 3), progress);
}

std::vector<std::pair<std::string_view, Ease>> NamesOf(Ease) {
    return {{"Unset", Ease::Unset}, {"Linear", Ease::Linear},
            {"QuadIn", Ease::QuadIn}, {"QuadOut", Ease::QuadOut}, {"QuadInOut", Ease::QuadInOut},
            {"CubicIn", Ease::CubicIn}, {"CubicOut", Ease::CubicOut}, {"CubicInOut", Ease::CubicInOut},
            {"QuartIn", Ease::QuartIn}, {"QuartOut", Ease::QuartOut}, {"QuartInOut", Ease::QuartInOut},
            {"QuintIn", Ease::QuintIn}, {"QuintOut", Ease::QuintOut}, {"QuintInOut", Ease::QuintInOut},
            {"ExpoIn", Ease::ExpoIn}, {"ExpoOut", Ease::ExpoOut}, {"ExpoInOut", Ease::ExpoInOut},
            {"BackIn", Ease::BackIn}, {"BackOut", Ease::BackOut}, {"BackInOut", Ease::BackInOut},
            {"ElasticIn", Ease::ElasticIn}, {"ElasticOut", Ease::ElasticOut}, {"ElasticInOut", Ease::ElasticInOut}};
}

}
