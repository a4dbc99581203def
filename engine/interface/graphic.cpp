/*
 * Gives what a canvas draws its tint, its rectangle and its place on the screen.
 */
#include "engine/interface/graphic.h"

namespace engine {

void Graphic::Describe(Fields<Graphic>& fields) {
    fields("color", &Graphic::color);
    fields("takesTouches", &Graphic::takesTouches);
}

Rectangle& Graphic::Rect() const {
    // Kept after the first call, so the object must not lose its rectangle later.
    if (!rectangle) rectangle = &object.GetOrAdd<Rectangle>();
    return *rectangle;
}

Area Graphic::OnScreen() const { return Placement::Of(object.transform.Matrix()).Around(Reach()); }

void Graphic::SetTint(const Color& value) {
    if (color == value) return;
    color = value;
    Repaint();
}

}
