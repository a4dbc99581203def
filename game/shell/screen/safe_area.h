#pragma once

#include "utilities/device/orientation_components.h"

namespace game::shell {

// The screen's borders, and when they change: the device was turned.
class SafeArea : public utilities::device::SafeAreaUtility {
public:
    using Anchors = utilities::device::Anchors;
    using Orientation = engine::Orientation;

    static Orientation orientation() { return utilities::device::ScreenOrientationUtility::orientation(); }
    static engine::Event<>& onOrientationChange() { return utilities::device::ScreenOrientationUtility::onChange(); }
    static engine::Event<>& onOrientationPortrait() { return utilities::device::ScreenOrientationUtility::onPortrait(); }
    static engine::Event<>& onOrientationLandscape() { return utilities::device::ScreenOrientationUtility::onLandscape(); }
};

// While nobody knows yet how the device is held, these look at the screen.
class OrientationBranch final : public utilities::device::OrientationBranch {
    bool IsPortraitWhenUnknown() const override;
};
class SafeAreaAnchors final : public utilities::device::SafeAreaAnchors {
    bool IsPortraitWhenUnknown() const override;
    bool ReturnsWhenDisabled() const override { return false; }
};
class SafeAreaResize final : public utilities::device::SafeAreaResize {
    bool IsPortraitWhenUnknown() const override;
};

// On a canvas: how it fits screens that are almost as high as wide.
class SetCanvasScalerMatch final : public engine::Component {
public:
    static void Describe(engine::Fields<SetCanvasScalerMatch>& fields);
    void OnCreated() override { Apply(); }
    void OnCanvasChanged() override { Apply(); }

private:
    void Apply();

    float specialValue = 0.5f;  // 0 looks at the width alone, 1 at the height
};

struct ScreenUtility {
    static float aspect();  // width by height
};

}
