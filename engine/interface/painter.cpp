/*
 * Turns boxes, letters and pictures, given in units about an object's pivot, into stamps for a
 * draw list. The three drawing methods all end in Add, which joins the area and look with the
 * painter's state at that moment: placement, opacity, greying, mask and cut. A cut therefore
 * affects only what is drawn after it, and holds until it is replaced or lifted by Uncut.
 * Placement converts between units and pixels, also where the axes are turned or skewed.
 */
#include "engine/interface/painter.h"

#include <algorithm>
#include <cmath>

namespace engine {

// Solves origin + x * a + y * b = pixels for a and b. With axes (2, 0) and (0, 2) from (10, 10),
// the pixel (14, 16) is the unit (2, 3).
Vec2 Placement::ToUnits(Vec2 pixels) const {
    const float determinant = x.x * y.y - x.y * y.x;
    if (determinant == 0) return Vec2(0);  // seen from its edge, or without size
    const Vec2 way = pixels - origin;
    return Vec2(way.x * y.y - way.y * y.x, way.y * x.x - way.x * x.y) / determinant;
}

// The root of the area that a unit square covers: axes 2 and 8 pixels long at a right angle give
// 4. Mirroring doesn't matter.
float Placement::PixelsPerUnit() const { return std::sqrt(std::abs(x.x * y.y - x.y * y.x)); }

Area Placement::Around(const Area& area) const {
    const Vec2 center = ToPixels(area.Center());
    const Vec2 half = area.Size() * 0.5f;
    const Vec2 reach = glm::abs(x) * half.x + glm::abs(y) * half.y;
    return {center - reach, center + reach};
}

namespace {

// Most of the colour goes, and with it most of the contrast.
Vec3 Greyed(Vec3 color) {
    const float light = glm::dot(color, Vec3(0.3f, 0.59f, 0.11f));
    // Keeps 12% of the colour, then goes 38% of the way to a pale tone: in red, white ends near
    // 0.90 and black near 0.28.
    return glm::mix(glm::mix(Vec3(light), color, 0.12f), Vec3(0.74f, 0.71f, 0.76f), 0.38f);
}

// The largest upright box inside a ring, or none.
Area InsideRing(const Area& area, const Painter::Look& look, float fading) {
    if (look.ring == 0) return {};
    const float width = look.ring - look.edge + fading;
    const float radius = std::min(look.radius, std::min(area.Size().x, area.Size().y) * 0.5f);
    return area.Grown(-width - std::max(radius - width, 0.0f) * Stamp::cornerShare);
}

}

void Painter::Box(const Area& area, const Look& look, const Area& covered) {
    const Vec2 center = area.Center();
    // Room for the edge and for its fade, which is at least one pixel wide.
    const Area all = area.Grown(look.edge + 1 / Sharpness(look));
    const auto addPart = [&](Vec2 min, Vec2 max) {
        if (max.x > min.x && max.y > min.y) Add(StampKind::Box, area, look, Vec4(min - center, max - center));
    };
    // A given cover takes precedence over the empty inside of a ring.
    const Area hole = all.Common(covered.IsEmpty() ? InsideRing(area, look, 1 / Sharpness(look)) : covered);
    constexpr float worthIt = 40;  // units; below, four parts cost more than they save
    if (std::min(hole.Size().x, hole.Size().y) < worthIt) return addPart(all.min, all.max);
    // Left and right take the full height, the other two fill in between; they don't overlap, or
    // see-through boxes would blend twice. A hole of 100 by 60 within 200 by 100 leaves 14000 of
    // 20000 square units to draw. Each part still carries the whole area, so the shape's outline
    // is the same in all four.
    addPart(all.min, {hole.min.x, all.max.y});
    addPart({hole.max.x, all.min.y}, all.max);
    addPart({hole.min.x, all.min.y}, {hole.max.x, hole.min.y});
    addPart({hole.min.x, hole.max.y}, {hole.max.x, all.max.y});
}

void Painter::Letter(const Area& area, const Vec4& source, float range, const Look& look) {
    Look letter = look;
    // The stamp's radius carries the range for letters, which is why Add doesn't limit it to half
    // the area as it does for other kinds.
    letter.radius = range;
    letter.edge = std::min(look.edge, range / 2 - 1 / Sharpness(look));  // beyond, the texels know no distance
    Add(StampKind::Letter, area, letter, source);
}

void Painter::Picture(const Area& area, const gl::Texture& texture, const Vec4& source, const Look& look, bool isNew) {
    Add(StampKind::Picture, area, look, source, &texture, isNew);
}

void Painter::CutByLine(Vec2 point, Vec2 direction) {
    cut = {point, direction};
    cutKind = StampCut::Line;
}

void Painter::CutByClock(Vec2 center, float start, float degrees) {
    cut = {center, glm::radians(start), glm::radians(degrees)};
    cutKind = StampCut::Clock;
}

void Painter::Add(StampKind kind, const Area& area, const Look& look, const Vec4& source, const gl::Texture* texture, bool isNew) {
    // The stronger of both ends counts, so a gradient that fades to nothing on one side is still
    // drawn.
    const float opacity = alpha * std::max(look.top.a, look.bottom.a);
    if (area.IsEmpty() || opacity <= 0 || pixelsPerUnit <= 0) return;
    const Vec2 half = area.Size() * 0.5f;
    const auto shown = [&](Color color) {
        if (isGrey) color = Color(Greyed(color), color.a);
        return PackColor({Vec3(color), color.a * alpha});
    };
    // The turn goes into the axes, so the shape itself stays upright in its own space: at 90
    // degrees the x axis becomes y, and the y axis becomes -x.
    const float turn = glm::radians(look.turn), along = std::cos(turn), across = std::sin(turn);
    Stamp stamp{.center = placement.ToPixels(area.Center()),
                .axisX = placement.x * along + placement.y * across,
                .axisY = placement.y * along - placement.x * across,
                .half = half,
                .radius = kind == StampKind::Letter ? look.radius : std::min(look.radius, std::min(half.x, half.y)),
                .ring = look.ring,
                .edge = look.edge,
                .sharpness = Sharpness(look),
                .source = source,
                .cut = cut - Vec4(area.Center(), 0, 0),
                .topColor = shown(look.top),
                .bottomColor = shown(look.bottom),
                .kind = kind,
                .mask = mask,
                .cutKind = cutKind};
    // Those that show it whole needn't be asked by each of its fragments.
    while (stamp.mask != 0 && list.masks[stamp.mask].ShowsWhole(stamp)) {
        // Goes outwards until a mask really cuts, or until 0, which stands for none.
        stamp.mask = static_cast<std::uint8_t>(list.masks[stamp.mask].outer);
    }
    list.Add(stamp, texture, isNew);
}

}
