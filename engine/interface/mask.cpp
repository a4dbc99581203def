/*
 * Keeps the measures of a mask and tells whether a point is seen through it; each setter stores
 * its value and marks the rectangle for drawing, even if nothing changed.
 */
#include "engine/interface/mask.h"

namespace engine {

void Mask::Describe(Fields<Mask>& fields) {
    fields("radius", &Mask::radius).Range(0, 10000);
    fields("beyond", &Mask::beyond);
    fields("isInverted", &Mask::isInverted);
    fields("showsGraphic", &Mask::showsGraphic);
}

void Mask::SetRadius(float value) {
    radius = value;
    Mark();
}

void Mask::SetInverted(bool value) {
    isInverted = value;
    Mark();
}

void Mask::SetShowsGraphic(bool value) {
    showsGraphic = value;
    Mark();
}

Area Mask::Opening() const {
    const Area inside = object.Get<Rectangle>()->Inside();
    return {inside.min - beyond, inside.max + beyond};
}

bool Mask::Shows(Vec2 point) const {
    const Area area = Opening();
    const Vec2 half = area.Size() * 0.5f;
    const float corner = std::min(radius, std::min(half.x, half.y));
    // Distances from the middle of the corner's arc. With half sides of 50 x 20 a radius of 30
    // shrinks to 20; a point (45, 15) off the centre gives (15, 15), whose length 21.2 lies
    // outside.
    const Vec2 beyond = glm::abs(point - area.Center()) - half + corner;
    const bool isInside = glm::length(glm::max(beyond, 0.0f)) + std::min(std::max(beyond.x, beyond.y), 0.0f) <= corner;
    return isInside != isInverted;
}

void Mask::Mark() { object.GetOrAdd<Rectangle>().MarkForDrawing(); }

}
