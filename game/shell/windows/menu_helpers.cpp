/*
 * Small components for menus and scenes, which react to being created, enabled or started, or
 * offer an operation to buttons. They don't call each other. Some meet in
 * `ApplicationController::run`, where a canvas or the back key's action is entered on enabling and
 * taken out on disabling; others read or write stored preferences.
 */
#include "game/shell/windows/menu_helpers.h"

#include "engine/application/application.h"
#include "engine/interface/rectangle.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/menu_music.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::shell {

void DontDestroyOnLoadObject::OnCreated() { object.KeepAcrossLoads(); }

void SetCanvasObject::Describe(engine::Fields<SetCanvasObject>& fields) { fields("isUiCanvas", &SetCanvasObject::isUiCanvas); }

// Gives the slot itself by reference, so that enabling and disabling write straight into `run`.
// Both find the same one only as long as `isUiCanvas` stays as it was.
engine::Ref<engine::Object>& SetCanvasObject::Slot() const {
    return isUiCanvas ? ApplicationController::run.uiCanvas : ApplicationController::run.mainCanvas;
}

void SetCanvasObject::OnEnabled() { Slot() = &object; }
void SetCanvasObject::OnDisabled() { Slot() = nullptr; }

void NewLabelController::Describe(engine::Fields<NewLabelController>& fields) {
    fields("elenemtName", &NewLabelController::elenemtName).Required();
    fields.Operation("Hide", &NewLabelController::Hide);
}
void NewLabelController::OnEnabled() {
    // Asked at each enabling, so a label once hidden also stays away at later visits. For an
    // `elenemtName` of "Shop" the key is "HideNewLabelShop".
    if (engine::Preferences::GetBool(Key())) object.SetActive(false);
}
void NewLabelController::Hide() {
    engine::Preferences::SetBool(Key(), true);
    object.SetActive(false);
}

void SetTimeScale::OnStarted() { MenuMusic::UnFadeMusic(); }

void OpenApplicationQuitForm::Describe(engine::Fields<OpenApplicationQuitForm>& fields) {
    fields("form", &OpenApplicationQuitForm::form).Required();
    fields.Operation("DoOpenApplicationQuitForm", &OpenApplicationQuitForm::DoOpenApplicationQuitForm);
}
void OpenApplicationQuitForm::OnEnabled() {
    // The action holds `this`, so it has to be cleared on disabling; otherwise a back press could
    // reach a component that is gone.
    ApplicationController::run.backButton.SetOnPressOnEmptyStack([this] { DoOpenApplicationQuitForm(); });
}
void OpenApplicationQuitForm::OnDisabled() { ApplicationController::run.backButton.ClearOnPressOnEmptyStack(); }
void OpenApplicationQuitForm::DoOpenApplicationQuitForm() { form->SetActive(true); }

void CloseApplicationQuitForm::Describe(engine::Fields<CloseApplicationQuitForm>& fields) {
    fields("form", &CloseApplicationQuitForm::form).Required();
    fields.Operation("DoCloseApplicationQuitForm", &CloseApplicationQuitForm::DoCloseApplicationQuitForm);
}
void CloseApplicationQuitForm::DoCloseApplicationQuitForm() { form->SetActive(false); }

void ApplicationClose::Describe(engine::Fields<ApplicationClose>& fields) {
    fields.Operation("DoCloseApplication", &ApplicationClose::DoCloseApplication);
}
void ApplicationClose::DoCloseApplication() { engine::Application::End(); }

void MenuState::Describe(engine::Fields<MenuState>& fields) { fields("isLocationsPeview", &MenuState::isLocationsPeview); }
void MenuState::OnCreated() {
    menuState = this;
    // Written whenever a menu is created, whatever was stored before; repeating it changes
    // nothing.
    engine::Preferences::SetBool(PlayerPrefsController::IsFirstSpined, true);
}

void DisableOnTutorialLocation::OnStarted() {
    // Looked at once, at the start: nothing here switches the object on again later.
    if (TutorialController::IsPlayed()) object.SetActive(false);
}

void SetRectParamsOnTutorialLocation::Describe(engine::Fields<SetRectParamsOnTutorialLocation>& fields) {
    fields("anchoredPositionX", &SetRectParamsOnTutorialLocation::anchoredPositionX).Required();
}

void SetRectParamsOnTutorialLocation::OnStarted() {
    auto* const place = object.Get<engine::Rectangle>();
    // Just x is replaced; y stays as the layout has it. An object without a rectangle is left
    // alone.
    if (place && TutorialController::IsPlayed()) place->SetAnchoredPosition({anchoredPositionX, place->AnchoredPosition().y});
}

}
