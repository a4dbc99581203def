#pragma once

#include "engine/tweens/tween.h"
#include "utilities/components/triple_slider.h"

namespace utilities::older {

using components::StackedSlider;
using components::TripleSlider;

// Fills on their way to a value. The bar tells each change; with `snapping` only whole numbers come.
class TweeningDoubleSliderExtension {
public:
    static engine::Tween DoFirstValue(StackedSlider& slider, float endValue, float duration, bool snapping = false) {
        return Started(slider, &StackedSlider::FirstValue, &StackedSlider::SetFirstValue, endValue, duration, snapping);
    }
    static engine::Tween DoSecondValue(StackedSlider& slider, float endValue, float duration, bool snapping = false) {
        return Started(slider, &StackedSlider::SecondValue, &StackedSlider::SetSecondValue, endValue, duration, snapping);
    }

protected:
    template<class Slider>
    static engine::Tween Started(Slider& slider, float (Slider::*get)() const, void (Slider::*set)(float, bool),
                                 float endValue, float duration, bool snapping) {
        const auto write = [set](Slider& changed, float value) { (changed.*set)(value, true); };
        engine::Tween tween = engine::TweenTo(slider, get, write, endValue, duration);
        if (snapping) tween.Snapped();
        return tween;
    }
};

class TweeningTripleSliderExtension : public TweeningDoubleSliderExtension {
public:
    static engine::Tween DoThirdValue(TripleSlider& slider, float endValue, float duration, bool snapping = false) {
        return Started(slider, &TripleSlider::ThirdValue, &TripleSlider::SetThirdValue, endValue, duration, snapping);
    }
};

}
