/*
 * Drives the Mask on the same object as an inverted one. Enabling adds the mask if needed and
 * passes all settings on; disabling only switches it off, so it is there for the next time.
 */
#include "utilities/older/mask_inverted.h"

#include "engine/interface/canvas.h"
#include "engine/log/log.h"

using namespace engine;

namespace utilities::older {

namespace {

// Up to the nearest canvas that is drawn on its own: there the count begins anew.
int MasksAbove(const Object& object) {
    int count = 0;
    for (const Object* above = object.Parent(); above; above = above->Parent()) {
        const Canvas* canvas = above->Get<Canvas>();
        if (canvas && canvas->SortsApart()) break;
        // Masks that are switched off don't count.
        const Mask* mask = above->Get<Mask>();
        if (mask && mask->IsEnabled()) ++count;
    }
    return count;
}

}

void MaskInverted::Describe(Fields<MaskInverted>& fields) {
    fields("showMaskGraphic", &MaskInverted::showMaskGraphic);
    fields("radius", &MaskInverted::radius).Range(0, 10000);
}

void MaskInverted::SetShowMaskGraphic(bool value) {
    showMaskGraphic = value;
    // While inactive or without a graphic, the value is only kept, and OnEnabled passes it on.
    if (MaskEnabled()) object.GetOrAdd<Mask>().SetShowsGraphic(value);
}

void MaskInverted::OnEnabled() {
    if (!MaskEnabled()) return;
    // The object's own mask comes on top of those counted, hence `>=`. This only warns; the mask
    // is still set up.
    if (MasksAbove(object) >= Mask::deepest) Log::Warning("Attempting to use a stencil mask with depth > 8");
    Mask& mask = object.GetOrAdd<Mask>();
    mask.SetInverted(true);
    mask.SetRadius(radius);
    mask.SetShowsGraphic(showMaskGraphic);
    mask.SetEnabled(true);
}

void MaskInverted::OnDisabled() {
    if (Mask* mask = object.Get<Mask>()) mask->SetEnabled(false);
}

}
