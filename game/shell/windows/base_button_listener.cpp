/*
 * Finds the Button beside it at creation, which SetInteractable relies on, and from its start
 * passes clicks to the owner's action, if any.
 */
#include "game/shell/windows/base_button_listener.h"

#include "engine/interface/button.h"

namespace game::shell {

void BaseButtonListener::SetInteractable(bool isInteractable) { _button->SetInteractable(isInteractable); }

void BaseButtonListener::OnCreated() { _button = object.Get<engine::Button>(); }

void BaseButtonListener::OnStarted() { _button->clicked.Add(this, &BaseButtonListener::OnClick); }

void BaseButtonListener::OnClick() {
    if (_onClick) _onClick();
}

}
