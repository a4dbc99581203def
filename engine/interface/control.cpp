/*
 * Keeps what controls share: whether players can use them, and a scale that shrinks under the
 * finger and springs back. Both movements use one tween handle, so each kills the one before it.
 */
#include "engine/interface/control.h"

#include "engine/interface/canvas_group.h"

namespace engine {

void Control::Describe(Fields<Control>& fields) {
    fields("isInteractable", &Control::isInteractable);
    fields("turnsGrey", &Control::turnsGrey);
}

Rectangle& Control::Rect() const {
    if (!rectangle) rectangle = &object.GetOrAdd<Rectangle>();
    return *rectangle;
}

void Control::SetInteractable(bool value) {
    if (isInteractable == value) return;
    isInteractable = value;
    Rect().MarkForDrawing();
}

void Control::OnDisabled() {
    // The tween goes first, or it could overwrite the full scale set next.
    motion.Kill();
    Rect().SetPressedScale(1);
}

void Control::Squeeze() {
    if (!givesWay) return;
    motion.Kill();
    motion = TweenTo(Rect(), &Rectangle::PressedScale, &Rectangle::SetPressedScale, 0.92f, 0.07f)
                 .Unscaled()
                 .BelongingTo(*this);  // not to the object's place, which may have tweens of its own
}

void Control::SpringBack() {
    // Doesn't ask givesWay, so a control already squeezed gets back to full size even if that was
    // switched off meanwhile.
    motion.Kill();
    motion = TweenTo(Rect(), &Rectangle::PressedScale, &Rectangle::SetPressedScale, 1, 0.28f)
                 .With(Ease::BackOut)
                 .Unscaled()
                 .BelongingTo(*this);
}

bool Control::LetsPlayerAct() const { return isInteractable && IsActive() && CanvasGroup::LetsInteract(object); }

}
