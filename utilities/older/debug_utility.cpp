/*
 * Draws boxes and paths in the debug view for a given time and joins named values into one line of
 * text. Each drawing becomes a closure that a tween calls again and again until the duration is
 * over.
 */
#include "utilities/older/debug_utility.h"

#include "engine/drawing/debug_view.h"
#include "engine/tweens/tween.h"

namespace utilities::older {

using engine::Color;
using engine::DebugView;
using engine::Vec3;

std::string DebugUtility::Listed(const std::vector<std::pair<std::string, std::string>>& values) {
    std::string text;
    // The separator goes before every entry but the first: two pairs give "a: 1,\tb: 2".
    for (const auto& [name, value] : values) text += fmt::format("{}{}: {}", text.empty() ? "" : ",\t", name, value);
    return text;
}

namespace {

// Strokes last for one frame, so they are drawn in each.
template<class Draw>
void DrawFor(float duration, Draw draw) {
    // The tweened number is ignored; the tween serves as a timer with a call per frame. Being
    // unscaled, it also runs out while the game time stands still.
    engine::TweenValue(nullptr, 0.0f, 1.0f, duration, [draw](float) {
        if (DebugView::IsOn()) draw();
    }).Unscaled();
}

}

void DebugUtility::DrawBoundsSimple(Vec3 center, Vec3 extents, Color color, float duration) {
    // The box takes full sizes, while extents reach from the middle to a side, hence the doubling.
    DrawFor(duration, [=] { DebugView::Box(engine::Mat4(1), center, extents * 2.0f, color); });
}

void DebugUtility::DrawBounds(Vec3 center, Vec3 extents, Color color, float duration) {
    DrawBoundsSimple(center, extents, color, duration);
    DrawFor(duration, [=] {
        for (int axis = 0; axis < 3; ++axis) {
            const int u = (axis + 1) % 3, v = (axis + 2) % 3;
            for (const float side : {-1.0f, 1.0f}) {
                for (const float slope : {-1.0f, 1.0f}) {  // both diagonals of a face
                    // For axis 0, side 1 and slope 1 the line goes from (1, 1, 1) to (1, -1, -1),
                    // with slope -1 from (1, 1, -1) to (1, -1, 1). In all that makes 3 * 2 * 2 =
                    // 12 lines.
                    Vec3 corner(0);
                    corner[axis] = side;
                    corner[u] = 1;
                    corner[v] = slope;
                    Vec3 opposite = -corner;
                    opposite[axis] = side;
                    DebugView::Line(center + corner * extents, center + opposite * extents, color);
                }
            }
        }
    });
}

void DebugUtility::DrawPath(std::vector<Vec3> points, Color color, float duration) {
    // The closure outlives this call, so it owns the points.
    DrawFor(duration, [points = std::move(points), color] {
        for (std::size_t i = 1; i < points.size(); ++i) DebugView::Line(points[i - 1], points[i], color);
    });
}

}
