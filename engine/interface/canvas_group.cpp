/*
 * Holds how an object and all below it look and react. Setters do nothing when the value stays the
 * same; otherwise they mark the object's rectangle for drawing.
 */
#include "engine/interface/canvas_group.h"

namespace engine {

void CanvasGroup::Describe(Fields<CanvasGroup>& fields) {
    fields("alpha", &CanvasGroup::alpha).Range(0, 1);
    fields("isInteractable", &CanvasGroup::isInteractable);
    fields("takesTouches", &CanvasGroup::takesTouches);
}

void CanvasGroup::SetAlpha(float value) {
    if (alpha == value) return;
    alpha = value;
    Mark();
}

void CanvasGroup::SetInteractable(bool value) {
    if (isInteractable == value) return;
    isInteractable = value;
    Mark();
}

bool CanvasGroup::LetsInteract(const Object& object) {
    // One enabled group that is off is enough, however far up, and the object's own counts too.
    for (const Object* each = &object; each; each = each->Parent()) {
        const CanvasGroup* group = each->Get<CanvasGroup>();
        if (group && group->IsEnabled() && !group->isInteractable) return false;
    }
    return true;
}

void CanvasGroup::Mark() { object.GetOrAdd<Rectangle>().MarkForDrawing(); }

}
