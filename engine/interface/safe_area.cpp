/*
 * Insets a rectangle by the margins that the device covers, or pushes one out by the same margins
 * so that it lies along the screen's edges again. Both Fit methods get these margins from Covered,
 * in units of the canvas above, and change nothing without such a canvas.
 */
#include "engine/interface/safe_area.h"

#include "engine/input/screen.h"
#include "engine/interface/canvas.h"

namespace engine {

namespace {

// What the device covers: left, bottom, right, top, in canvas units.
Vec4 Covered(const Canvas& canvas) {
    const PixelRect safe = Screen::SafeArea();
    const Vec2 low = canvas.ToUnits({safe.x, safe.y});
    // What remains beyond the far sides: on a screen 1000 pixels wide, with x at 40 and a width of
    // 900, the right margin is 60 pixels.
    const Vec2 high = canvas.ToUnits({Screen::Width() - safe.x - safe.width, Screen::Height() - safe.y - safe.height});
    return {low, high};
}

}

void SafeArea::Describe(Fields<SafeArea>& fields) {
    fields("keepsSides", &SafeArea::keepsSides);
    fields("keepsTop", &SafeArea::keepsTop);
    fields("keepsBottom", &SafeArea::keepsBottom);
}

void SafeArea::Fit() {
    const Canvas* canvas = Canvas::Above(object);
    if (!canvas) return;
    const Vec4 covered = Covered(*canvas);
    Rectangle& rectangle = object.GetOrAdd<Rectangle>();
    rectangle.SetAnchors(Vec2(0), Vec2(1));
    rectangle.SetOffsets({keepsSides ? covered.x : 0, keepsBottom ? covered.y : 0},
                         {keepsSides ? -covered.z : 0, keepsTop ? -covered.w : 0});
}

void WholeScreen::Fit() {
    const Canvas* canvas = Canvas::Above(object);
    if (!canvas) return;
    const Vec4 covered = Covered(*canvas);
    Rectangle& rectangle = object.GetOrAdd<Rectangle>();
    rectangle.SetAnchors(Vec2(0), Vec2(1));
    rectangle.SetOffsets({-covered.x, -covered.y}, {covered.z, covered.w});
}

}
