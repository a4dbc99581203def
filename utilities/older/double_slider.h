#pragma once

#include "utilities/components/stacked_slider.h"

namespace utilities::older {

// A bar with two fills, such as what a player has and what a reward would add:
//
//     <DoubleSlider size="10" firstValue="4" secondValue="2" firstRect="Room/Has" secondRect="Room/Adds"/>
class DoubleSlider final : public components::StackedSlider {
public:
    DoubleSlider() : StackedSlider(2, 0) {}

    engine::AuthoredEvent<float, float> onValueChanged;  // all values

    static void Describe(engine::Fields<DoubleSlider>& fields) {
        fields.Include<StackedSlider>();
        fields("onValueChanged", &DoubleSlider::onValueChanged);
    }

private:
    void TellChanged() override { onValueChanged(FirstValue(), SecondValue()); }
};

}
