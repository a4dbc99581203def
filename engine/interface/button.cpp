#include "engine/interface/button.h"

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
    if (!wasLetAct || !LetsPlayerAct()) return;
    anyClicked(*this);
    clicked();
}

}
