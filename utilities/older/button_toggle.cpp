/*
 * Shows one of two objects according to a state that is switched by clicks or by code, both
 * through the same method.
 */
#include "utilities/older/button_toggle.h"

using namespace engine;

namespace utilities::older {

void ButtonToggle::Describe(Fields<ButtonToggle>& fields) {
    fields("onClick", &ButtonToggle::onClick);
    fields("activeState", &ButtonToggle::activeState);
    fields("inactiveState", &ButtonToggle::inactiveState);
    fields("thisButton", &ButtonToggle::thisButton).Required();
    fields("isActive", &ButtonToggle::isActive);
    fields.Operation("Toggle", &ButtonToggle::Toggle);
}

void ButtonToggle::OnCreated() {
    if (thisButton) thisButton->clicked.Add(this, &ButtonToggle::OnButtonClicked);
}

void ButtonToggle::Toggle(bool value) {
    if (activeState) activeState->SetActive(value);
    if (inactiveState) inactiveState->SetActive(!value);
    // Listeners are called before isActive is stored, so during the call IsActiveState() still
    // gives the previous state; the new one is the argument.
    onClick(value);
    isActive = value;
}

}
