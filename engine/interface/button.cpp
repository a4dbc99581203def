#include "engine/interface/button.h"

namespace engine {

Event<Button&> Button::anyClicked;

void Button::Describe(Fields<Button>& fields) {
    fields.Include<Control>();
    fields("clicked", &Button::clicked);
}

void Button::OnPressed(const Touch&) {
    wasLetAct = isPressed = LetsPlayerAct();
    if (isPressed) Squeeze();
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
