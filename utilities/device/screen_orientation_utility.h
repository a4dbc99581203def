#pragma once

#include <functional>

#include "engine/events/event.h"
#include "engine/input/screen.h"

namespace utilities::device {

// Whether the screen stands upright or lies wide, and who wants to know when it turns.
class ScreenOrientationUtility {
public:
    using Orientation = engine::Orientation;

    // A turn is told in its own frame, so that no picture shows half of it.
    static Orientation orientation();
    // First `onChange`, then the one that fits. A listener that fails is logged.
    static engine::Event<>& onChange();
    static engine::Event<>& onPortrait();
    static engine::Event<>& onLandscape();

    // Calls one of the three.
    static void Apply(const std::function<void()>& portrait, const std::function<void()>& landscape, const std::function<void()>& other);

    static bool IsPortrait() { return IsPortrait(orientation()); }
    static bool IsLandscape() { return IsLandscape(orientation()); }
    static bool IsAuto() { return IsAuto(orientation()); }
    static bool IsPortrait(Orientation value) { return value == Orientation::Upright || value == Orientation::UpsideDown; }
    static bool IsLandscape(Orientation value) { return value == Orientation::WideLeft || value == Orientation::WideRight; }
    static bool IsAuto(Orientation value) { return value == Orientation::Automatic; }
};

}
