#include "engine/interface/safe_area.h"

#include "engine/input/screen.h"
#include "engine/interface/canvas.h"

namespace engine {

void SafeArea::Describe(Fields<SafeArea>& fields) {
    fields("keepsSides", &SafeArea::keepsSides);
    fields("keepsTop", &SafeArea::keepsTop);
    fields("keepsBottom", &SafeArea::keepsBottom);
}

void SafeArea::Fit() {
    const Canvas* canvas = Canvas::Above(object);
    if (!canvas) return;
    const PixelRect safe = Screen::SafeArea();
    const Vec2 low = canvas->ToUnits({safe.x, safe.y});
    const Vec2 high = canvas->ToUnits({Screen::Width() - safe.x - safe.width, Screen::Height() - safe.y - safe.height});
    Rectangle& rectangle = object.GetOrAdd<Rectangle>();
    rectangle.SetAnchors(Vec2(0), Vec2(1));
    rectangle.SetOffsets({keepsSides ? low.x : 0, keepsBottom ? low.y : 0}, {keepsSides ? -high.x : 0, keepsTop ? -high.y : 0});
}

}
