/*
 * Measures how far the safe area stays away from each edge of the screen, and turns these
 * distances into offsets and sizes for the chosen edges. The distances are read anew at each call,
 * so a result holds just until the screen turns. A shared flag remembers that a border was seen
 * once, and callers use it to decide whether to touch their rectangles at all.
 */
#include "utilities/device/safe_area_utility.h"

#include "engine/application/shared_state.h"
#include "engine/input/screen.h"
#include "utilities/maths/mathf_utility.h"

namespace utilities::device {

using engine::Rectangle;
using engine::Screen;
using engine::Vec2;

namespace {

engine::SharedState<bool> hasBorder;

}

engine::EnumNames<Anchors> NamesOf(Anchors) {
    return {{"None", Anchors::None}, {"Top", Anchors::Top}, {"Left", Anchors::Left}, {"Right", Anchors::Right}, {"Bottom", Anchors::Bottom}};
}

// The safe area's y counts from the bottom: with a screen 2400 high and an area at y 60, 2240
// high, the top offset is 100 and the bottom offset 60.
float SafeAreaUtility::topOffset() { return Screen::Height() - (Screen::SafeArea().y + Screen::SafeArea().height); }
float SafeAreaUtility::bottomOffset() { return Screen::SafeArea().y; }
float SafeAreaUtility::leftOffset() { return Screen::SafeArea().x; }
float SafeAreaUtility::rightOffset() { return Screen::Width() - (Screen::SafeArea().x + Screen::SafeArea().width); }
bool SafeAreaUtility::isHave() {
    // Some screens have borders upright only. What these have moved comes back on a turn.
    *hasBorder = *hasBorder || !maths::MathfUtility::Approximately(0, {topOffset(), bottomOffset(), leftOffset(), rightOffset()});
    return *hasBorder;
}

Anchors SafeAreaUtility::CalculateAnchors(const Rectangle& rectangle) {
    // Both anchors must lie at the same end. Anchors from (0, 1) to (1, 1) give Top alone, since
    // the rectangle stretches across.
    const auto isAt = [&](int axis, float end) {
        return maths::MathfUtility::Approximately(end, {rectangle.AnchorMin()[axis], rectangle.AnchorMax()[axis]});
    };
    const Anchors upright = isAt(1, 1) ? Anchors::Top : isAt(1, 0) ? Anchors::Bottom : Anchors::None;
    const Anchors across = isAt(0, 1) ? Anchors::Right : isAt(0, 0) ? Anchors::Left : Anchors::None;
    return upright | across;
}

Vec2 SafeAreaUtility::CalculateFullOffset(Anchors anchors) {
    // Left and bottom push in the positive direction, right and top in the negative one. An axis
    // without a chosen edge gets 0.
    return {Has(anchors, Anchors::Left) ? leftOffset() : Has(anchors, Anchors::Right) ? -rightOffset() : 0,
            Has(anchors, Anchors::Top) ? -topOffset() : Has(anchors, Anchors::Bottom) ? bottomOffset() : 0};
}

Vec2 SafeAreaUtility::CalculateSoftOffset(const Rectangle& rectangle, Anchors anchors) {
    const Vec2 low = rectangle.OffsetMin(), high = rectangle.OffsetMax();
    Vec2 offset(0);
    // With a top offset of 100, a rectangle whose `high.y` is -30 moves by -70. At -120 it is
    // already clear, and the limit of 0 keeps it from being pulled towards the edge.
    if (Has(anchors, Anchors::Top)) offset.y = std::min(-topOffset() - high.y, 0.0f);
    else if (Has(anchors, Anchors::Bottom)) offset.y = std::max(bottomOffset() - low.y, 0.0f);
    if (Has(anchors, Anchors::Left)) offset.x = std::max(leftOffset() - low.x, 0.0f);
    else if (Has(anchors, Anchors::Right)) offset.x = std::min(-rightOffset() - high.x, 0.0f);
    return offset;
}

Vec2 SafeAreaUtility::CalculateSize(Vec2 sizeDelta, Anchors anchors) {
    // The edges of one axis add up: with 100 at the top and 60 at the bottom, a height of 0
    // becomes -160. The result isn't limited at 0.
    if (Has(anchors, Anchors::Top)) sizeDelta.y -= topOffset();
    if (Has(anchors, Anchors::Bottom)) sizeDelta.y -= bottomOffset();
    if (Has(anchors, Anchors::Left)) sizeDelta.x -= leftOffset();
    if (Has(anchors, Anchors::Right)) sizeDelta.x -= rightOffset();
    return sizeDelta;
}

}
