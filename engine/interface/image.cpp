/*
 * Paints a picture or else a sprite into the object's rectangle, cut down to the filled share.
 * Setters store a value and mark the rectangle for drawing or layout; the cut itself is worked out
 * anew in Paint.
 */
#include "engine/interface/image.h"

namespace engine {

void Image::Describe(Fields<Image>& fields) {
    fields.Include<Graphic>();
    fields("sprite", &Image::sprite);
    fields("filling", &Image::filling);
    fields("fill", &Image::fill).Range(0, 1);
}

void Image::SetSprite(const Sprite* value) {
    if (sprite == value) return;
    sprite = value;
    // Layout, not just drawing, as SizeAlong takes the preferred size from the sprite.
    Remeasure();
}

void Image::SetPicture(const gl::Texture* value, const Vec4& part, float cornerRadius) {
    picture = value;
    picturePart = part;
    pictureRadius = cornerRadius;
    Repaint();
}

void Image::SetFill(float value) {
    const float clamped = std::clamp(value, 0.0f, 1.0f);
    if (fill == clamped) return;
    fill = clamped;
    Repaint();
}

void Image::SetFilling(Filling value) {
    filling = value;
    Repaint();
}

void Image::Cut(Painter& painter, const Area& area) const {
    // For an area from 0 to 200 and a fill of 0.25, end is at 50 and start at 150: ToRight shows 0
    // to 50, ToLeft 150 to 200.
    const Vec2 end = area.min + area.Size() * fill, start = area.max - area.Size() * fill;
    switch (filling) {
        case Filling::Whole: break;
        case Filling::ToRight: painter.CutByLine(end, {1, 0}); break;
        case Filling::ToLeft: painter.CutByLine(start, {-1, 0}); break;
        case Filling::Up: painter.CutByLine(end, {0, 1}); break;
        case Filling::Down: painter.CutByLine(start, {0, -1}); break;
        case Filling::Clockwise: painter.CutByClock(area.Center(), 0, fill * 360); break;
        // The sector ends at 360 and its start moves back: a fill of 0.25 begins at 270 and spans
        // 90.
        case Filling::Anticlockwise: painter.CutByClock(area.Center(), 360 - fill * 360, fill * 360); break;
    }
}

void Image::Paint(Painter& painter) {
    // Whole pays no heed to fill; the others draw nothing at 0 and need no cut at 1.
    if (filling != Filling::Whole && fill == 0) return;
    const Area area = Rect().Inside();
    if (filling != Filling::Whole && fill < 1) Cut(painter, area);
    if (picture) painter.Picture(area, *picture, picturePart, {.top = Tint(), .bottom = Tint(), .radius = pictureRadius});
    else if (sprite) sprite->Paint(painter, area, Tint());
}

LayoutSize Image::SizeAlong(Extent extent) const {
    if (!sprite) return {};
    return {.min = 0, .preferred = extent == Extent::Width ? sprite->size.x : sprite->size.y};
}

}
