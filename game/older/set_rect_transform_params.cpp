/*
 * Switches a rectangle between two layouts: the wide one, read from the object itself when it is
 * created, and the upright one from the fields. Apply writes a whole layout and then adds the
 * offset for the screen's borders. It runs when the object is enabled and when the canvas changes,
 * and once more a moment after such a change.
 */
#include "game/older/set_rect_transform_params.h"

#include "engine/flow/task.h"
#include "engine/interface/wide_place.h"
#include "game/shell/screen/screen_orientation.h"

namespace game::older {

namespace {

// Screens settle for a moment after a turn: their borders may come late.
engine::Task<> ApplyLater(engine::Ref<SetRectTransformParams> element, engine::CancellationToken token) {
    // Unscaled, so a paused game doesn't hold the correction back.
    engine::Delay pause(250, engine::Clock::Unscaled, token);
    co_await std::move(pause);
    // The object may be gone after the pause. OnEnabled is the public way to Apply.
    if (element) element->OnEnabled();
}

}

void SetRectTransformParams::Describe(engine::Fields<SetRectTransformParams>& fields) {
    fields("anchoredPosition", &SetRectTransformParams::anchoredPosition);
    fields("scale", &SetRectTransformParams::scale);
    fields("size", &SetRectTransformParams::size);
    fields("anchorMin", &SetRectTransformParams::anchorMin);
    fields("anchorMax", &SetRectTransformParams::anchorMax);
    fields("rotation", &SetRectTransformParams::rotation);
    fields("pivot", &SetRectTransformParams::pivot);
    fields("applySafeArea", &SetRectTransformParams::applySafeArea);
    fields("isSoftOffset", &SetRectTransformParams::isSoftOffset);
}

void SetRectTransformParams::Validate(std::vector<std::string>& problems) const {
    if (object.Get<engine::WidePlace>()) problems.emplace_back("a WidePlace on the same object says something else");
}

void SetRectTransformParams::OnCreated() {
    // Must be read before the first Apply, or an upright layout could be kept as the wide one.
    // Until _isSaved is set, Apply does nothing.
    _start = Read();
    _isSaved = true;
}

void SetRectTransformParams::OnCanvasChanged() {
    Apply();
    ApplyLater(this, engine::CancellationSource::Recreate(_cancellation));
}

SetRectTransformParams::Layout SetRectTransformParams::Read() const {
    const engine::Rectangle& rect = Rect();
    // The order is that of Layout's members. Several share a type, so two swapped values would
    // still compile.
    return {rect.AnchoredPosition(), rect.SizeDelta(), rect.AnchorMin(), rect.AnchorMax(), rect.Pivot(), transform.LocalAngles(), transform.LocalScale()};
}

void SetRectTransformParams::Set(const Layout& layout) {
    engine::Rectangle& rect = Rect();
    // Size and position are measured from the anchors and the pivot, so these are set first.
    rect.SetAnchors(layout.anchorMin, layout.anchorMax);
    rect.SetPivot(layout.pivot);
    rect.SetSizeDelta(layout.size);
    rect.SetAnchoredPosition(layout.anchoredPosition);
    transform.SetLocalAngles(layout.rotation);
    transform.SetLocalScale(layout.scale);
}

void SetRectTransformParams::Apply() {
    if (!_isSaved) return;
    // Starting from the plain layout keeps offsets from adding up: a height of 90 with an offset
    // of -40 gives 50 on every call, not 50 and then 10.
    Set(shell::ScreenOrientation::IsPortrait() ? Layout{anchoredPosition, size, anchorMin, anchorMax, pivot, rotation, scale} : _start);
    if (!applySafeArea || !SafeArea::isHave()) return;
    // Calculated after Set, because it looks at the rectangle in its new place.
    const SafeArea::Anchors anchors = SafeArea::CalculateAnchors(Rect());
    const engine::Vec2 offset = isSoftOffset ? SafeArea::CalculateSoftOffset(Rect(), anchors) : SafeArea::CalculateFullOffset(anchors);
    Rect().SetAnchoredPosition(Rect().AnchoredPosition() + offset);
}

}
