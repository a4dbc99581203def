#pragma once

#include "engine/tweens/transform_tweens.h"

namespace utilities::older {

class UIButtonEffects {
public:
    // Once down and back, for what no finger presses.
    static engine::Tween DoEffectClick(engine::Transform& transform) {
        engine::Tween click = engine::ScaleTo(transform, transform.LocalScale() * 0.9f, 0.15f);
        return click.With(engine::Ease::QuartIn).Loops(2);
    }
};

}
