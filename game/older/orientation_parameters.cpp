/*
 * Carries stored values for upright and wide screens over to the object they sit on. Each class
 * here derives from TwoLayouts and overrides its two calls, one for each layout; where there is
 * more than one value to set, both calls hand their half of the fields to one shared setter.
 * Nothing is remembered from the layout before: a switch simply writes the other half. The
 * Describe methods tie the fields to the names they are written under.
 */
#include "game/older/orientation_parameters.h"

#include "engine/interface/scroll_view.h"

namespace game::older {

void RectTransformParameters::Describe(engine::Fields<RectTransformParameters>& fields) {
    fields("anchoredPosition", &RectTransformParameters::anchoredPosition);
    fields("size", &RectTransformParameters::size);
    fields("anchorMin", &RectTransformParameters::anchorMin);
    fields("anchorMax", &RectTransformParameters::anchorMax);
    fields("pivot", &RectTransformParameters::pivot);
    fields("rotation", &RectTransformParameters::rotation);
    fields("scale", &RectTransformParameters::scale);
}

void RectTransformOrientationParameters::Describe(engine::Fields<RectTransformOrientationParameters>& fields) {
    // The field is a struct with a Describe of its own, so its values are written inside a nested
    // portrait element, as the example in the header shows.
    fields("portrait", &RectTransformOrientationParameters::_portraitParameters);
    fields("landscape", &RectTransformOrientationParameters::_landscapeParameters);
}

// Writes all seven values, so nothing of the former layout stays behind. It is static and needs no
// component, so other code can place a rectangle with it too.
void RectTransformOrientationParameters::SetParametersToRectTransform(engine::Rectangle& rectTransform, const RectTransformParameters& parameters) {
    rectTransform.SetPivot(parameters.pivot);
    rectTransform.SetAnchors(parameters.anchorMin, parameters.anchorMax);
    rectTransform.SetSizeDelta(parameters.size);
    rectTransform.transform.SetLocalScale(parameters.scale);
    rectTransform.transform.SetLocalAngles(parameters.rotation);
    // Comes last because the position is counted from the pivot and anchors set above.
    rectTransform.SetAnchoredPosition(parameters.anchoredPosition);
}

// GetOrAdd gives the object a Rectangle if it has none, so there is always one to write to.
void RectTransformOrientationParameters::ToPortraitState() {
    SetParametersToRectTransform(object.GetOrAdd<engine::Rectangle>(), _portraitParameters);
}

void RectTransformOrientationParameters::ToLandscapeState() {
    SetParametersToRectTransform(object.GetOrAdd<engine::Rectangle>(), _landscapeParameters);
}

void SetScrollRectOrientationParameters::Describe(engine::Fields<SetScrollRectOrientationParameters>& fields) {
    fields("landscapeIsHorizontal", &SetScrollRectOrientationParameters::_landscapeIsHorizontal);
    fields("landscapeIsVertical", &SetScrollRectOrientationParameters::_landscapeIsVertical);
    fields("portraitIsHorizontal", &SetScrollRectOrientationParameters::_portraitIsHorizontal);
    fields("portraitIsVertical", &SetScrollRectOrientationParameters::_portraitIsVertical);
    // These two are offered as operations as well, so either layout can be tried by name without
    // turning the screen.
    fields.Operation("ToPortraitState", &SetScrollRectOrientationParameters::ToPortraitState);
    fields.Operation("ToLandscapeState", &SetScrollRectOrientationParameters::ToLandscapeState);
}

// Without a ScrollView on the same object this does nothing. The directions are independent: true
// and false lets it move sideways only.
void SetScrollRectOrientationParameters::Set(bool isHorizontal, bool isVertical) {
    auto* const scroll = object.Get<engine::ScrollView>();
    if (!scroll) return;
    scroll->isHorizontal = isHorizontal;
    scroll->isVertical = isVertical;
}

void SetSizeFitterOrientationParameters::Describe(engine::Fields<SetSizeFitterOrientationParameters>& fields) {
    fields("landscapeHorizontalFit", &SetSizeFitterOrientationParameters::_landscapeHorizontalFit);
    fields("landscapeVerticalFit", &SetSizeFitterOrientationParameters::_landscapeVerticalFit);
    fields("portraitHorizontalFit", &SetSizeFitterOrientationParameters::_portraitHorizontalFit);
    fields("portraitVerticalFit", &SetSizeFitterOrientationParameters::_portraitVerticalFit);
}

// Without a fitter on the same object nothing changes, and no Rectangle is added either, since the
// return comes first.
void SetSizeFitterOrientationParameters::Set(FitMode horizontal, FitMode vertical) {
    auto* const fitter = object.Get<utilities::older::ContentSizeFitterAdaptive>();
    if (!fitter) return;
    fitter->horizontalFit = horizontal;
    fitter->verticalFit = vertical;
    // The two modes are plain fields and tell nobody that they changed, so the new layout has to
    // be asked for here.
    object.GetOrAdd<engine::Rectangle>().MarkForLayout();
}

void SetTutorArrowOrientation::Describe(engine::Fields<SetTutorArrowOrientation>& fields) {
    fields("setInPortrait", &SetTutorArrowOrientation::setInPortrait);
    fields("setInLandscape", &SetTutorArrowOrientation::setInLandscape);
}

}
