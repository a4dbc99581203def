/*
 * Shows several values as bars that lie end to end within a common size. SetValue limits one value
 * to the room that the others leave, and ShowFills turns the values into anchors, each bar
 * starting where the one before it ends. Changes to the size or to whole numbers pass through
 * WriteAllAgain, which applies the limits anew. SetDirection can also turn the rectangles below
 * the slider.
 */
#include "utilities/components/stacked_slider.h"

#include "engine/maths/rounding.h"
#include "utilities/maths/mathf_utility.h"

using namespace engine;

namespace utilities::components {

namespace {

// Also serves as an axis index: false is 0 for x, true is 1 for y.
bool IsUpright(Direction direction) { return direction == Direction::BottomToTop || direction == Direction::TopToBottom; }
bool IsReversed(Direction direction) { return direction == Direction::RightToLeft || direction == Direction::TopToBottom; }

// Turns all that lies below along with it. The top one stays where it is.
void SwapAxes(Rectangle& rectangle, bool isTop = true) {
    for (Object* child : rectangle.object.Children()) {
        if (Rectangle* below = child->Get<Rectangle>()) SwapAxes(*below, false);
    }
    const Vec2 position = rectangle.AnchoredPosition(), size = rectangle.SizeDelta(), pivot = rectangle.Pivot();
    rectangle.SetPivot({pivot.y, pivot.x});
    rectangle.SetSizeDelta({size.y, size.x});
    if (isTop) return;
    const Vec2 min = rectangle.AnchorMin(), max = rectangle.AnchorMax();
    rectangle.SetAnchors({min.y, min.x}, {max.y, max.x});
    rectangle.SetAnchoredPosition({position.y, position.x});
}

// Flips everything below along one axis. The top rectangle changes its pivot but keeps its anchors
// and position.
void Mirror(Rectangle& rectangle, int axis, bool isTop = true) {
    for (Object* child : rectangle.object.Children()) {
        if (Rectangle* below = child->Get<Rectangle>()) Mirror(*below, axis, false);
    }
    Vec2 position = rectangle.AnchoredPosition(), pivot = rectangle.Pivot();
    pivot[axis] = 1 - pivot[axis];
    rectangle.SetPivot(pivot);
    if (isTop) return;
    Vec2 min = rectangle.AnchorMin(), max = rectangle.AnchorMax();
    // The ends trade places so that min stays below max: anchors 0.1 to 0.4 become 0.6 to 0.9.
    // Both lines read the rectangle, which still has its old anchors.
    min[axis] = 1 - rectangle.AnchorMax()[axis];
    max[axis] = 1 - rectangle.AnchorMin()[axis];
    position[axis] = -position[axis];
    rectangle.SetAnchors(min, max);
    rectangle.SetAnchoredPosition(position);
}

}

void StackedSlider::Describe(Fields<StackedSlider>& fields) {
    fields("firstRect", &StackedSlider::firstRect).Required();
    fields("secondRect", &StackedSlider::secondRect).Required();
    fields("direction", &StackedSlider::direction);
    fields("size", &StackedSlider::size);
    fields("wholeNumbers", &StackedSlider::wholeNumbers);
    fields("firstValue", &StackedSlider::firstValue);
    fields("secondValue", &StackedSlider::secondValue);
}

void StackedSlider::OnEnabled() {
    // Sends the bars set in the fields through the check in SetRect.
    for (int i = 0; i < count; ++i) SetRect(i, (this->*rects[i]).Get());
    // Brings the values from the fields within the limits without telling listeners.
    WriteAllAgain(false);
}

// Rounds on reading too, as a stored value may still have a fraction.
float StackedSlider::Value(int index) const {
    const float value = this->*values[index];
    return wholeNumbers ? Rounded(value) : value;
}

void StackedSlider::SetValue(int index, float value, bool sendCallback) {
    float left = size;
    for (int i = 0; i < count; ++i) {
        if (i != index) left -= Value(i);
    }
    // With size 10 and the other value at 7, a request for 5 becomes 3. If the others already
    // exceed the size, the limit is 0 and not negative.
    value = Clamped(value, 0.0f, std::max(left, 0.0f));
    if (wholeNumbers) value = Rounded(value);
    float& stored = this->*values[index];
    // Without a noticeable change there is neither a redraw nor a callback.
    if (maths::MathfUtility::Approximately(value, stored)) return;
    stored = value;
    ShowFills();
    if (sendCallback) TellChanged();
}

float StackedSlider::Normalized(int index) const {
    // An empty slider shows no bars, and the division is avoided.
    if (maths::MathfUtility::Approximately(size, 0.0f)) return 0;
    return Clamped(Value(index) / Whole(), 0.0f, 1.0f);
}

void StackedSlider::SetSize(float value) {
    size = value;
    WriteAllAgain(true);
}

void StackedSlider::SetWholeNumbers(bool value) {
    wholeNumbers = value;
    WriteAllAgain(true);
}

void StackedSlider::WriteAllAgain(bool sendCallback) {
    // Runs in order, so the first value gives way first: 6 and 4 under a new size of 7 become 3
    // and 4. Listeners may be told once for each value that changes.
    for (int i = 0; i < count; ++i) SetValue(i, this->*values[i], sendCallback);
    // A new size changes the shares even where the values stay, and SetValue then returns before
    // drawing.
    ShowFills();
}

void StackedSlider::SetDirection(Direction value, bool includeRectLayouts) {
    const Direction before = std::exchange(direction, value);
    Rectangle* const own = object.Get<Rectangle>();
    if (includeRectLayouts && own) {
        // The axes are swapped first, since the mirroring works along the axis of the new
        // direction.
        if (IsUpright(before) != IsUpright(value)) SwapAxes(*own);
        if (IsReversed(before) != IsReversed(value)) Mirror(*own, IsUpright(value));
    }
    // Comes last because turning the children has also changed the anchors of bars among them.
    ShowFills();
}

void StackedSlider::SetRect(int index, Rectangle* value) {
    this->*rects[index] = value == object.Get<Rectangle>() ? nullptr : value;  // a bar can't lie in itself
    ShowFills();
}

void StackedSlider::ShowFills() {
    for (int i = 0; i < count; ++i) {
        // Nothing is drawn until all bars are set.
        if (!(this->*rects[i])) return;
    }
    const int axis = IsUpright(direction);
    float start = 0;
    for (int i = 0; i < count; ++i) {
        const float end = start + Normalized(i);
        Vec2 min(0), max(1);
        // Shares of 0.3 and 0.2 cover 0 to 0.3 and 0.3 to 0.5; reversed, they cover 0.7 to 1 and
        // 0.5 to 0.7. Across the slider a bar keeps the full 0 to 1.
        min[axis] = IsReversed(direction) ? 1 - end : start;
        max[axis] = IsReversed(direction) ? 1 - start : end;
        (this->*rects[i])->SetAnchors(min, max);
        start = end;
    }
}

}
