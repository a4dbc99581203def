/*
 * Gives a rectangle a second place for wide screens. Margins are first turned into position and
 * size; from then on each turn of the screen exchanges the fields with the rectangle's values, so
 * neither place is lost.
 */
#include "engine/interface/wide_place.h"

#include "engine/input/screen.h"

namespace engine {

void WidePlace::Describe(Fields<WidePlace>& fields) {
    fields("anchorMin", &WidePlace::anchorMin);
    fields("anchorMax", &WidePlace::anchorMax);
    fields("pivot", &WidePlace::pivot);
    fields("position", &WidePlace::position);
    fields("size", &WidePlace::size);
    fields("margins", &WidePlace::margins);
}

void WidePlace::OnCreated() {
    for (int axis = 0; axis < 2; ++axis) {
        if (anchorMin[axis] == anchorMax[axis]) continue;
        // Margins of 20 and 40 with a pivot of 0.5 give position -10 and size -60.
        const float low = margins[axis], high = -margins[axis + 2];
        position[axis] = glm::mix(low, high, pivot[axis]);
        size[axis] = high - low;
    }
    Apply();
}

void WidePlace::Apply() {
    // Needed because a second exchange without a turn would bring back the other place.
    if (isWide == !Screen::IsUpright()) return;
    isWide = !isWide;
    Rectangle& rectangle = object.GetOrAdd<Rectangle>();
    const Vec2 min = rectangle.AnchorMin(), max = rectangle.AnchorMax(), point = rectangle.Pivot();
    const Vec2 at = rectangle.AnchoredPosition(), delta = rectangle.SizeDelta();
    rectangle.SetAnchors(anchorMin, anchorMax);
    rectangle.SetPivot(pivot);
    rectangle.SetSizeDelta(size);
    rectangle.SetAnchoredPosition(position);
    anchorMin = min;
    anchorMax = max;
    pivot = point;
    position = at;
    size = delta;
}

}
