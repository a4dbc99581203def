#pragma once

#include "game/shell/screen/screen_orientation.h"
#include "utilities/device/orientation_components.h"

namespace game::older {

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
class SafeAreaAnchors final : public utilities::device::SafeAreaAnchors {
    bool IsPortraitWhenUnknown() const override { return shell::ScreenOrientation::IsPortrait(); }
    bool ReturnsWhenDisabled() const override { return false; }
};
class SafeAreaResize final : public utilities::device::SafeAreaResize {
    bool IsPortraitWhenUnknown() const override { return shell::ScreenOrientation::IsPortrait(); }
};

}
