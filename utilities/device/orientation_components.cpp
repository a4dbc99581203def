/*
 * Fits objects to an upright or a wide screen, once at the start and again whenever the
 * orientation utility tells of a turn. The base chooses between two virtual methods; the derived
 * classes switch objects on and off, or move or shrink a rectangle by the safe area. Those that
 * move or shrink note the original position or size before they call the base's `OnCreated`,
 * because that call already changes it. Each later pass starts from the noted value, so repeated
 * passes don't add up.
 */
#include "utilities/device/orientation_components.h"

namespace utilities::device {

using engine::Rectangle;
using engine::Ref;
using engine::Vec2;

// The events tell of later turns alone, so the present orientation has to be applied here.
void OrientationComponent::OnCreated() {
    Apply();
    ScreenOrientationUtility::onPortrait().Add(this, &OrientationComponent::ToPortrait);
    ScreenOrientationUtility::onLandscape().Add(this, &OrientationComponent::ToLandscape);
}

void OrientationComponent::Apply() {
    // An orientation that is neither, such as Automatic, is left to `IsPortraitWhenUnknown`, which
    // means wide unless a derived class overrides it.
    if (ScreenOrientationUtility::IsPortrait()) ToPortrait();
    else if (ScreenOrientationUtility::IsLandscape()) ToLandscape();
    else IsPortraitWhenUnknown() ? ToPortrait() : ToLandscape();
}

void OrientationBranch::Describe(engine::Fields<OrientationBranch>& fields) {
    fields("portrait", &OrientationBranch::_portrait).Required();
    fields("landscape", &OrientationBranch::_landscape).Required();
}

void OrientationBranch::Show(bool isPortrait) {
    if (_portrait) _portrait->SetActive(isPortrait);
    if (_landscape) _landscape->SetActive(!isPortrait);
}

void SafeAreaAnchors::Describe(engine::Fields<SafeAreaAnchors>& fields) {
    fields("onEnable", &SafeAreaAnchors::onEnable);
    fields("separate", &SafeAreaAnchors::separate);
    fields("anchors", &SafeAreaAnchors::anchors);
    fields("anchorsPortrait", &SafeAreaAnchors::anchorsPortrait);
    fields("isSoftOffset", &SafeAreaAnchors::isSoftOffset);
    fields("landscape", &SafeAreaAnchors::landscapeLinks);
    fields("portrait", &SafeAreaAnchors::portraitLinks);
}

void SafeAreaAnchors::OnCreated() {
    _anchoredPosition = Own().AnchoredPosition();
    const auto note = [](const std::vector<Ref<Rectangle>>& links, std::vector<Linked>& homes) {
        for (const Ref<Rectangle>& link : links) {
            // Empty links are left out, so a list of homes may be shorter than its list of links.
            if (link) homes.push_back({link, link->AnchoredPosition()});
        }
    };
    note(landscapeLinks, landscape);
    // Used with `separate` alone; without it `ToPortrait` goes through `ToLandscape`, which moves
    // the other list.
    note(portraitLinks, portrait);
    OrientationComponent::OnCreated();
}

void SafeAreaAnchors::OnEnabled() {
    if (onEnable) Apply();
}

void SafeAreaAnchors::OnDisabled() {
    // Its own rectangle goes home; the linked ones stay where the last offset put them.
    if (SafeAreaUtility::isHave() && ReturnsWhenDisabled()) Own().SetAnchoredPosition(_anchoredPosition);
}

void SafeAreaAnchors::Offset(Anchors edges, const std::vector<Linked>& links) {
    if (!SafeAreaUtility::isHave()) return;
    Own().SetAnchoredPosition(_anchoredPosition);  // how far it has to go is measured from home
    const Vec2 offset = isSoftOffset ? SafeAreaUtility::CalculateSoftOffset(Own(), edges) : SafeAreaUtility::CalculateFullOffset(edges);
    // From home (10, -20), a full offset of (0, -60) leads to (10, -80), however often this runs.
    Own().SetAnchoredPosition(_anchoredPosition + offset);
    for (const Linked& link : links) {
        // Links take the same offset from their own homes, even where a soft offset was measured
        // on this object's rectangle.
        if (link.rectangle) link.rectangle->SetAnchoredPosition(link.home + offset);
    }
}

void SafeAreaResize::Describe(engine::Fields<SafeAreaResize>& fields) {
    fields("onEnable", &SafeAreaResize::onEnable);
    fields("separate", &SafeAreaResize::separate);
    fields("anchorsLandscape", &SafeAreaResize::anchorsLandscape);
    fields("anchorsPortrait", &SafeAreaResize::anchorsPortrait);
}

void SafeAreaResize::OnCreated() {
    _sizeDelta = object.GetOrAdd<Rectangle>().SizeDelta();
    OrientationComponent::OnCreated();
}

void SafeAreaResize::OnEnabled() {
    if (onEnable) Apply();
}

void SafeAreaResize::Resize(Anchors edges) {
    if (!SafeAreaUtility::isHave()) return;
    // Counts from the noted size, not the present one, or each activation and turn would shrink it
    // further.
    object.GetOrAdd<Rectangle>().SetSizeDelta(SafeAreaUtility::CalculateSize(_sizeDelta, edges));
}

void RegisterDevice() {
    // The plain names belong to the game's own components.
    engine::ComponentTypes::Add<OrientationBranch>("device.OrientationBranch");
    engine::ComponentTypes::Add<SafeAreaAnchors>("device.SafeAreaAnchors");
    engine::ComponentTypes::Add<SafeAreaResize>("device.SafeAreaResize");
}

}
