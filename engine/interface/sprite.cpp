/*
 * Draws a picture from layers, the first one lowest. Paint works out one SpritePlace for the whole
 * sprite, lets the layers draw their outlines, then paints them in order and tells each what a
 * later one hides. Boxes and beams go straight to the painter, while a path is turned into an
 * atlas cell when it is first drawn and reused from then on.
 */
#include "engine/interface/sprite.h"

#include "engine/data/record_types.h"
#include "engine/interface/font.h"
#include "engine/interface/outline_path.h"
#include "engine/log/log.h"

namespace engine {

namespace {

constexpr float texelsPerSprite = 96;  // along its longer side

Color Tinted(const Color& color, const Color& tint, bool isTinted) {
    // An untinted layer keeps its own colour but still takes the tint's alpha, so it fades
    // together with the others.
    return isTinted ? color * tint : Color(color.r, color.g, color.b, color.a * tint.a);
}

}

void Sprite::Describe(Fields<Sprite>& fields) {
    fields("size", &Sprite::size).Range(1, 4000);
    fields("outline", &Sprite::outline).Range(0, 12);
    fields("outlineColor", &Sprite::outlineColor);
    fields("layers", &Sprite::layers).Required();
}

void Sprite::Paint(Painter& painter, const Area& area, const Color& tint) const {
    const Vec2 room = area.Size();
    // A size of 100 by 50 in an area of 200 by 200 gets the scale 2: the paths cover 200 by 100
    // and their corner lies 100 left of the centre and 50 above it.
    const float scale = std::min(room.x / size.x, room.y / size.y);
    const Vec2 half = size * scale * 0.5f;
    SpritePlace place{.area = area,
                      .corner = area.Center() + Vec2(-half.x, half.y),
                      .scale = scale,
                      .texels = texelsPerSprite / std::max(size.x, size.y),
                      .covered = {}};
    if (outline > 0) {
        // Comes before all fills, so one layer's outline doesn't run across another layer's shape.
        for (const auto& layer : layers) layer->PaintOutline(painter, place, outline, Tinted(outlineColor, tint, false));
    }
    for (auto layer = layers.begin(); layer != layers.end(); ++layer) {
        place.covered = {};  // what a later layer hides stays hidden while the sprite fades with its group
        for (auto later = layer + 1; later != layers.end(); ++later) {
            const Area covered = (*later)->Covers(place, tint);
            const Vec2 size = covered.Size(), before = place.covered.Size();
            // Keeps the largest single area. Several areas aren't joined, since their union
            // needn't be a rectangle.
            if (!covered.IsEmpty() && size.x * size.y > before.x * before.y) place.covered = covered;
        }
        (*layer)->Paint(painter, place, tint);
    }
}

void BoxLayer::Describe(Fields<BoxLayer>& fields) {
    fields("margins", &BoxLayer::margins);
    fields("height", &BoxLayer::height).Range(0, 4000);
    fields("radius", &BoxLayer::radius).Range(0, 1000);
    fields("ring", &BoxLayer::ring).Range(0, 1000);
    fields("softness", &BoxLayer::softness).Range(0, 200);
    fields("color", &BoxLayer::color);
    fields("shade", &BoxLayer::shade);
    fields("isTinted", &BoxLayer::isTinted);
}

Area BoxLayer::PlaceIn(const Area& area) const {
    Area box{area.min + Vec2(margins.x, margins.y), area.max - Vec2(margins.z, margins.w)};
    // Measured from the upper margin, which makes the lower margin irrelevant: with the upper side
    // at 94 and a height of 20, the box starts at 74.
    if (height > 0) box.min.y = box.max.y - height;
    return box;
}

Area BoxLayer::Covers(const SpritePlace& place, const Color& tint) const {
    // The shade's alpha counts because it thins the lower end, and the tint's because Tinted
    // applies it to untinted boxes, too.
    if (ring > 0 || softness > 0 || color.a * shade.a * tint.a < 1) return {};
    const Area box = PlaceIn(place.area);
    const float round = std::min(radius, std::min(box.Size().x, box.Size().y) * 0.5f);
    constexpr float cornerShare = 0.3f;  // of a corner's radius: from there on, a box fits into the rounded one
    // A square corner fits under a round one from 1 - 1/√2 of the radius on, about 0.293. A radius
    // of 30 takes off 9 units and one more on each side.
    return box.Grown(-round * cornerShare - 1);
}

void BoxLayer::Paint(Painter& painter, const SpritePlace& place, const Color& tint) const {
    const Color top = Tinted(color, tint, isTinted);
    painter.Box(PlaceIn(place.area), {.top = top, .bottom = top * shade, .radius = radius, .ring = ring, .softness = softness},
                place.covered);
}

void BeamLayer::Describe(Fields<BeamLayer>& fields) {
    fields("width", &BeamLayer::width).Range(0, 180);
    fields("color", &BeamLayer::color);
    fields("shade", &BeamLayer::shade);
}

void BeamLayer::Paint(Painter& painter, const SpritePlace& place, const Color& tint) const {
    const Color top = color * tint;
    // The angle 180 points straight down, so a width of 30 spans 165 to 195. The cut has to be
    // lifted again after the box, or it would also apply to what is painted next.
    painter.CutByClock({place.area.Center().x, place.area.max.y}, 180 - width / 2, width);
    painter.Box(place.area, {.top = top, .bottom = top * shade});
    painter.Uncut();
}

void PathLayer::Describe(Fields<PathLayer>& fields) {
    fields("d", &PathLayer::d).Required();
    fields("pen", &PathLayer::pen).Range(0, 100);
    fields("grow", &PathLayer::grow).Range(-12, 12);
    fields("color", &PathLayer::color);
    fields("shade", &PathLayer::shade);
    fields("isTinted", &PathLayer::isTinted);
}

void PathLayer::Draw(Painter& painter, const SpritePlace& place, const Painter::Look& look) const {
    // Built once, with the texels, d and pen of the first draw; later changes to them have no
    // effect. A faulty outline also counts as built, so its error is logged once and not with each
    // frame.
    if (!isBuilt) {
        std::string problem;
        cell = OutlinePath::Parse(d, problem).AddTo(Fonts::Atlas(), place.texels, pen);
        if (!problem.empty()) Log::Error("Outline \"{}\": {}; the rest is left out", d, problem);
        isBuilt = true;
    }
    if (cell.IsEmpty()) return;
    // The cell is measured in texels: at a scale of 2 and 0.96 texels a unit, one texel covers
    // about 2.08 canvas units.
    const float unitsPerTexel = place.scale / place.texels;
    painter.Letter({place.corner + cell.area.min * unitsPerTexel, place.corner + cell.area.max * unitsPerTexel}, cell.source,
                   DistanceAtlas::range * unitsPerTexel, look);
}

void PathLayer::Paint(Painter& painter, const SpritePlace& place, const Color& tint) const {
    const Color top = Tinted(color, tint, isTinted);
    Draw(painter, place, {.top = top, .bottom = top * shade, .edge = grow * place.scale});
}

void PathLayer::PaintOutline(Painter& painter, const SpritePlace& place, float width, const Color& outline) const {
    // Added to grow, so the outline surrounds the shape as it is painted: a grow of 2 and a width
    // of 7 at scale 0.5 give an edge of 4.5. The cell is the same one that the fill uses.
    Draw(painter, place, {.top = outline, .bottom = outline, .edge = (grow + width) * place.scale});
}

}
