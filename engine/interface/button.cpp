/*
 * Turns touches into a button's events. OnPressed notes whether the player might act, and
 * OnClicked asks again, so a click counts if it was allowed at both ends.
 */
#include "engine/interface/button.h"

#include "engine/interface/canvas_group.h"
#include "engine/tweens/transform_tweens.h"

namespace engine {

Event<Button&> Button::anyClicked;

void Button::Describe(Fields<Button>& fields) {
    fields.Include<Control>();
    fields("clicked", &Button::clicked);
}

void Button::OnPressed(const Touch& touch) {
    wasLetAct = isPressed = LetsPlayerAct();
    if (!isPressed) return;
    Squeeze();
    pressed(touch);
}

void Button::OnReleased(const Touch&) {
    if (std::exchange(isPressed, false)) SpringBack();
}

void Button::OnClicked(const Touch&) {
    // Shakes its head if the button itself is off; under a group that is off it stays silent.
    if (!wasLetAct && !IsInteractable() && CanvasGroup::LetsInteract(object)) return Refuse();
    if (!wasLetAct || !LetsPlayerAct()) return;
    anyClicked(*this);
    clicked();
}

void Button::Refuse() {
    PunchAngles(transform, {0, 0, 5}, 0.35f).Unscaled();
    refused();
}

}
