#pragma once

#include "engine/interface/canvas_group.h"
#include "engine/tweens/tween.h"

namespace utilities::older {

// Windows that fade in and out.
struct UIWindowEffects {
    static engine::Tween DoEffectWindowShow(engine::CanvasGroup& group) { return Fade(group, 1); }
    static engine::Tween DoEffectWindowHide(engine::CanvasGroup& group) { return Fade(group, 0); }
    static void DoEffectWindowShowForce(engine::CanvasGroup& group) { group.SetAlpha(1); }
    static void DoEffectWindowHideForce(engine::CanvasGroup& group) { group.SetAlpha(0); }

private:
    static engine::Tween Fade(engine::CanvasGroup& group, float alpha) {
        return TweenTo(group, &engine::CanvasGroup::Alpha, &engine::CanvasGroup::SetAlpha, alpha, 0.25f).With(engine::Ease::Linear);
    }
};

}
