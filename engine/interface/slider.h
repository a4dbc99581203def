#pragma once

#include "engine/data/bound_operations.h"
#include "engine/interface/control.h"
#include "engine/interface/touches.h"

namespace engine {

// A value between two ends, which players drag or code sets: volumes, progress bars. Both ends may be the same.
// `bar` is stretched from the lower end up to the value, and `knob` stands there, each in its parent's rectangle.
class Slider final : public Control, public Pressable, public Draggable {
public:
    AuthoredEvent<float> changed;

    float Value() const { return value; }
    void SetValue(float newValue);
    void SetSilently(float newValue);  // without telling anyone
    // 0 to 1; 0 for a range without width.
    float Share() const { return highest == lowest ? 0 : (value - lowest) / (highest - lowest); }

    float Lowest() const { return lowest; }
    float Highest() const { return highest; }
    void SetRange(float from, float to);

    static void Describe(Fields<Slider>& fields);
    void OnCreated() override { SetSilently(value); }
    void OnResized() override { Show(); }
    void OnPressed(const Touch& touch) override { Follow(touch); }
    void OnDragBegan(const Touch& touch) override { Follow(touch); }
    void OnDragged(const Touch& touch) override { Follow(touch); }
    bool WantsDrag(Vec2 way) const override { return isUpright == (std::abs(way.y) > std::abs(way.x)); }

private:
    void Follow(const Touch& touch);
    void Show();

    float lowest = 0;
    float highest = 1;
    float value = 0;
    bool isWhole = false;  // whole numbers only
    bool isUpright = false;
    Ref<Rectangle> bar;
    Ref<Rectangle> knob;
    float smallestBar = 0;  // units; a round bar isn't squeezed below its own height
};

}
