/*
 * Flips a state on a click and switches two objects to match; both setters meet in SetSilently,
 * but only Set raises the event.
 */
#include "engine/interface/toggle.h"

namespace engine {

void Toggle::Describe(Fields<Toggle>& fields) {
    fields.Include<Control>();
    fields("isOn", &Toggle::isOn);
    fields("onlyTurnsOn", &Toggle::onlyTurnsOn);
    fields("on", &Toggle::on);
    fields("off", &Toggle::off);
    fields("changed", &Toggle::changed);
}

void Toggle::OnPressed(const Touch&) {
    if (LetsPlayerAct()) Squeeze();
}

void Toggle::OnClicked(const Touch&) {
    // With onlyTurnsOn a click can't turn it off, but Set still can.
    if (LetsPlayerAct() && !(onlyTurnsOn && isOn)) Set(!isOn);
}

void Toggle::Set(bool value) {
    if (isOn == value) return;
    SetSilently(value);
    changed(value);
}

void Toggle::SetSilently(bool value) {
    isOn = value;
    ShowState();
}

void Toggle::ShowState() {
    if (on) on->SetActive(isOn);
    if (off) off->SetActive(!isOn);
}

}
