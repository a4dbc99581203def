/*
 * Adds a third fill to the stacked bar by passing index 2 to the base's own methods, and sends all
 * three values together as one event.
 */
#pragma once

#include "utilities/components/stacked_slider.h"

namespace utilities::components {

// A bar with three fills.
class TripleSlider final : public StackedSlider {
public:
    // A size below 1 counts as 1 for shares: at size 0.5, a share of 0.5 asks for the value 0.5,
    // not 0.25.
    TripleSlider() : StackedSlider(3, 1) {}

    engine::AuthoredEvent<float, float, float> onValueChanged;  // all values

    float ThirdValue() const { return Value(2); }
    void SetThirdValue(float value, bool sendCallback = true) { SetValue(2, value, sendCallback); }
    float NormalizedThirdValue() const { return Normalized(2); }
    // This can't be done silently: `SetNormalized` passes true for `sendCallback`.
    void SetNormalizedThirdValue(float share) { SetNormalized(2, share); }
    void SetThirdRect(engine::Rectangle* value) { SetRect(2, value); }

    static void Describe(engine::Fields<TripleSlider>& fields) {
        fields.Include<StackedSlider>();
        fields("thirdRect", &TripleSlider::thirdRect).Required();
        fields("thirdValue", &TripleSlider::thirdValue);
        fields("onValueChanged", &TripleSlider::onValueChanged);
    }

private:
    void TellChanged() override { onValueChanged(FirstValue(), SecondValue(), ThirdValue()); }
};

}
