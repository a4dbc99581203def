/*
 * Lays a strip along the lower edge of its canvas, above the screen's inset, and scales the
 * authored content to fit.
 */
#include "engine/services/local/banner_strip.h"

#include "engine/input/screen.h"
#include "engine/interface/canvas.h"

namespace engine {

// At 320 dots per inch this gives 100 pixels.
float BannerStrip::Height() { return 50 * Screen::DotsPerInch() / 160; }

void BannerStrip::Describe(Fields<BannerStrip>& fields) { fields("content", &BannerStrip::content).Required(); }

void BannerStrip::Fit() {
    const Canvas* canvas = Canvas::Above(object);
    if (!canvas) return;
    const float height = Height() / canvas->Scale();
    Rectangle& strip = object.GetOrAdd<Rectangle>();
    strip.SetAnchors({0, 0}, {1, 0});
    strip.SetPivot({0.5f, 0});
    strip.SetAnchoredPosition({0, Screen::Insets().y / canvas->Scale()});
    strip.SetSizeDelta({0, height});
    // The smaller ratio keeps the content's proportions: room of 2 by 0.5 scales it by 0.5.
    const Vec2 room = strip.Size() / content->Size();
    content->transform.SetLocalScale(std::min(room.x, room.y));
}

}
