/*
 * Gathers coloured lines while the view is on. Ring and Box are broken down into calls of Line,
 * which alone checks the switch and stores. Switching off stops new strokes but leaves those
 * already stored until Clear.
 */
#include "engine/drawing/debug_view.h"

#include <cmath>
#include <vector>

namespace engine {

namespace {

struct State {
    bool isOn = false;
    std::vector<DebugView::Stroke> strokes;
};
State state;

}

bool DebugView::IsOn() { return state.isOn; }

void DebugView::SwitchOn(bool value) { state.isOn = value; }

void DebugView::Line(Vec3 from, Vec3 to, Color color) {
    if (state.isOn) state.strokes.push_back({from, to, color});
}

void DebugView::Ring(Vec3 middle, float radius, Color color) {
    constexpr int parts = 40;
    const auto point = [&](int i) {
        const float angle = glm::two_pi<float>() * static_cast<float>(i) / parts;
        return middle + Vec3(std::cos(angle), 0, std::sin(angle)) * radius;
    };
    for (int i = 0; i < parts; ++i) Line(point(i), point(i + 1), color);
}

void DebugView::Box(const Mat4& placement, Vec3 middle, Vec3 size, Color color) {
    const auto corner = [&](int i) {
        // Each bit of i picks the side along one axis: corner 5 lies at +x, -y, +z.
        const Vec3 side(i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f);
        return Vec3(placement * Vec4(middle + side * size, 1));
    };
    for (int i = 0; i < 8; ++i) {
        // An edge joins two corners that differ in one bit and starts at the one without it, so
        // each of the 12 is drawn once.
        for (const int side : {1, 2, 4}) {
            if (!(i & side)) Line(corner(i), corner(i | side), color);
        }
    }
}

std::span<const DebugView::Stroke> DebugView::Strokes() { return state.strokes; }

void DebugView::Clear() { state.strokes.clear(); }

}
