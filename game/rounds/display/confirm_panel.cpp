/*
 * Holds one pending action while the question is open: Show stores it, the confirm button runs it
 * and Hide drops it. Initialize has to connect the buttons before the first question; the context
 * hands it to the link that makes the panel.
 */
#include "game/rounds/display/confirm_panel.h"

#include "engine/interface/button.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

void ConfirmPanel::Describe(engine::Fields<ConfirmPanel>& fields) {
    fields("confirmButton", &ConfirmPanel::_confirmButton).Required();
    fields("closeButton", &ConfirmPanel::_closeButton).Required();
    fields("openAnimation", &ConfirmPanel::_openAnimation).Required();
    fields.Operation("Hide", &ConfirmPanel::Hide);
}

void ConfirmPanel::Initialize() {
    _confirmButton->clicked.Add(this, &ConfirmPanel::ConfirmAction);
    _closeButton->clicked.Add(this, &ConfirmPanel::Hide);
}

void ConfirmPanel::Show(std::function<void()> onConfirmedAction) {
    _onConfirmedAction = std::move(onConfirmedAction);
    object.SetActive(true);
    _openAnimation->Play();
}

void ConfirmPanel::Hide() {
    // Lets go of what the callback has captured, and a confirmation that still comes in afterwards
    // does nothing.
    _onConfirmedAction = nullptr;
    object.SetActive(false);
}

void ConfirmPanel::ConfirmAction() {
    if (_onConfirmedAction) _onConfirmedAction();
}

void ConfirmPanelContext::Describe(engine::Fields<ConfirmPanelContext>& fields) {
    fields("confirmPanelLink", &ConfirmPanelContext::_confirmPanelLink).Required();
}

}
