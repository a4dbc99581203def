#pragma once

#include <array>

#include "engine/data/bound_operations.h"
#include "engine/interface/rectangle.h"

namespace utilities::components {

enum class Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
inline engine::EnumNames<Direction> NamesOf(Direction) {
    return {{"LeftToRight", Direction::LeftToRight}, {"RightToLeft", Direction::RightToLeft},
            {"BottomToTop", Direction::BottomToTop}, {"TopToBottom", Direction::TopToBottom}};
}

// What bars with two and with three fills have in common: the fills lie end to end and share one size.
// Players can't drag them.
class StackedSlider : public engine::Component {
public:
    float FirstValue() const { return Value(0); }
    float SecondValue() const { return Value(1); }
    // What the others leave of the size, at most.
    void SetFirstValue(float value, bool sendCallback = true) { SetValue(0, value, sendCallback); }
    void SetSecondValue(float value, bool sendCallback = true) { SetValue(1, value, sendCallback); }

    // As shares of the size.
    float NormalizedFirstValue() const { return Normalized(0); }
    float NormalizedSecondValue() const { return Normalized(1); }
    void SetNormalizedFirstValue(float share) { SetNormalized(0, share); }
    void SetNormalizedSecondValue(float share) { SetNormalized(1, share); }

    float Size() const { return size; }
    void SetSize(float value);
    bool WholeNumbers() const { return wholeNumbers; }
    void SetWholeNumbers(bool value);

    Direction GetDirection() const { return direction; }
    // With `includeRectLayouts` the bar itself turns as well, with all that lies in it.
    void SetDirection(Direction value, bool includeRectLayouts = false);

    void SetFirstRect(engine::Rectangle* value) { SetRect(0, value); }
    void SetSecondRect(engine::Rectangle* value) { SetRect(1, value); }

    static void Describe(engine::Fields<StackedSlider>& fields);
    void OnEnabled() override;

protected:
    // `smallestWhole`: a smaller size still counts as so much where shares are concerned.
    StackedSlider(int count, float smallestWhole) : count(count), smallestWhole(smallestWhole) {}

    virtual void TellChanged() = 0;

    float Value(int index) const;
    void SetValue(int index, float value, bool sendCallback);
    float Normalized(int index) const;
    void SetNormalized(int index, float share) { SetValue(index, share * Whole(), true); }
    void SetRect(int index, engine::Rectangle* value);

    engine::Ref<engine::Rectangle> firstRect, secondRect, thirdRect;
    float firstValue = 0, secondValue = 0, thirdValue = 0;

private:
    static constexpr std::array rects{&StackedSlider::firstRect, &StackedSlider::secondRect, &StackedSlider::thirdRect};
    static constexpr std::array values{&StackedSlider::firstValue, &StackedSlider::secondValue, &StackedSlider::thirdValue};

    float Whole() const { return std::max(size, smallestWhole); }
    void WriteAllAgain(bool sendCallback);
    void ShowFills();

    const int count;
    const float smallestWhole;
    Direction direction = Direction::LeftToRight;
    float size = 1;
    bool wholeNumbers = false;
};

}
