#pragma once

#include <span>

#include "engine/maths/vectors.h"

namespace engine {

// Shows what can't be seen in play, such as a trigger's reach or a rival's target. F3 switches it.
// Each owner draws its own in every frame or late call:
//
//     if (DebugView::IsOn()) DebugView::Ring(transform.Position(), reach, {1, 0.4f, 0.3f, 1});
class DebugView {
public:
    static bool IsOn();
    static void SwitchOn(bool value);

    // For this frame, on top of everything.
    static void Line(Vec3 from, Vec3 to, Color color);
    static void Ring(Vec3 middle, float radius, Color color);  // flat on the ground
    // The edges of a box around `middle`, turned and moved by `placement`.
    static void Box(const Mat4& placement, Vec3 middle, Vec3 size, Color color);

    struct Stroke {
        Vec3 from;
        Vec3 to;
        Color color;
    };
    static std::span<const Stroke> Strokes();
    static void Clear();  // after they were drawn
};

}
