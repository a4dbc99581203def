/*
 * Small reactions for buttons and the things around them. Some are bound in layouts as operations
 * and pass a press on to another button or object; others act once when they are created or
 * started, from stored preferences or settings. The buttons of the settings listen to the event
 * bus instead, so that code elsewhere can lock them without knowing them.
 */
#include "game/older/click_helpers.h"

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"

namespace game::older {

using engine::EventBus;
using shell::GameEvents;

void DisableSceneObject::Describe(engine::Fields<DisableSceneObject>& fields) {
    fields("go", &DisableSceneObject::go).Required();
    fields.Operation("OnClick", &DisableSceneObject::OnClick);
}
void DisableSceneObject::OnClick() { go->SetActive(false); }

void ButtonClick::Describe(engine::Fields<ButtonClick>& fields) {
    fields("button", &ButtonClick::_button).Required();
    fields.Operation("Click", &ButtonClick::Click);
}
void ButtonClick::Click() { _button->Fire(); }

void SendToOtherButton::Describe(engine::Fields<SendToOtherButton>& fields) {
    fields("activeButton", &SendToOtherButton::_activeButton).Required();
    fields.Operation("OnPress", &SendToOtherButton::OnPress);
}
void SendToOtherButton::OnPress() { _activeButton->Fire(); }

void FadeButton::Describe(engine::Fields<FadeButton>& fields) {
    fields("interactable", &FadeButton::interactable);
    fields("button", &FadeButton::_button).Required();
}
void FadeButton::Validate(std::vector<std::string>& problems) const {
    // Touches arrive through the image on the same object. Without one that takes them, OnClicked
    // would not be reached, so the layout is reported as faulty.
    const auto* const image = object.Get<engine::Image>();
    if (!image || !image->TakesTouches()) problems.emplace_back("Image raycast target is false!");
}
void FadeButton::OnClicked(const engine::Touch&) {
    // While interactable is off the tap is still taken by this layer, but fires nothing.
    if (interactable) _button->Fire();
}

void NewIcoDeleter::Describe(engine::Fields<NewIcoDeleter>& fields) { fields("parameter", &NewIcoDeleter::parameter).Required(); }
void NewIcoDeleter::OnStarted() {
    // Read once, at the start: a 1 stored later hides the object only when it starts anew. A key
    // that was never stored doesn't count as 1.
    if (engine::Preferences::GetInt(parameter) == 1) object.SetActive(false);
}

void SetRateUsText::OnCreated() {
    object.Get<engine::Text>()->SetTerm(engine::Resources::Load<shell::AdditionalSettingsContainer>()->rateUsText);
}

void SettingsButtonsActivator::OnCreated() {
    // Registered on creation and not with each enabling.
    EventBus::Add(GameEvents::EnableSettingsButtons, this, &SettingsButtonsActivator::Enable);
    EventBus::Add(GameEvents::DisableSettingsButtons, this, &SettingsButtonsActivator::Disable);
    EventBus::Add(GameEvents::DisableSettingsButtonsGO, this, &SettingsButtonsActivator::Leave);
}
void SettingsButtonsActivator::Enable() { object.Get<engine::Image>()->SetTakesTouches(true); }
void SettingsButtonsActivator::Disable() { object.Get<engine::Image>()->SetTakesTouches(false); }
// This switches off the whole object, while Enable only gives the image its touches back. After
// Leave, something else has to activate the object again.
void SettingsButtonsActivator::Leave() { object.SetActive(false); }

void SoundController::OnEnabled() {
    // Both calls come from the base class. They run at each enabling, so a sound setting changed
    // while the screen was off is taken up when it returns.
    Initialize();
    UpdateSoundState();
}

}
