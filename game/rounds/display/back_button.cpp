/*
 * Opens the pause and reload forms and closes them again, keeping sound and the back key in step.
 * A click, the back key, an event and the hiding of the application all lead to DoBackButton. Open
 * notes the form in the shared display, which keeps a second one from opening over it.
 * ConnectManager must be called before that, since Open dereferences the manager.
 */
#include "game/rounds/display/back_button.h"

#include "engine/application/application.h"
#include "engine/events/event_bus.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"

namespace game::rounds {

using shell::ApplicationController;
using shell::AudioSystemExtension;
using shell::GameEvents;
using shell::SystemButtonStatus;

void BackButton::Describe(engine::Fields<BackButton>& fields) { fields.Operation("DoReloadButton", &BackButton::DoReloadButton); }

void BackButton::OnEnabled() {
    // The handler holds this object, so OnDisabled has to take it away again.
    ApplicationController::run.backButton.SetOnPressOnEmptyStack([this] { DoBackButton(); });
}

void BackButton::OnDisabled() { ApplicationController::run.backButton.ClearOnPressOnEmptyStack(); }

void BackButton::ConnectManager(GameManager& manager) { _manager = &manager; }

void BackButton::StartActor() { engine::EventBus::Add(GameEvents::OpenExitForm, this, &BackButton::DoBackButton); }

void BackButton::OnPaused(bool isPaused) {
    const bool isPlaying = !LocalInformation::display.IsWaitingForTap();
    // Only hiding the application opens the form, and not while the round still waits for the
    // first tap, when nothing is running yet.
    if (isPaused && isPlaying && engine::Application::IsPaused(engine::PauseReason::Hidden)) DoBackButton();
}

void BackButton::DoBackButton() {
    if (!LocalInformation::display.pauseForm) Open(LocalInformation::round.rules->CreatePauseObject());
}

void BackButton::DoReloadButton() {
    const engine::Ref<engine::Object>& form = ApplicationController::run.prefabs->reloadForm;
    if (!LocalInformation::display.pauseForm) Open(shell::MakeFrom<PauseFormView>(form, LocalInformation::display.Root()));
}

void BackButton::Open(PauseFormView* form) {
    // Rules may give no form; then nothing is noted and the sound plays on.
    if (!form) return;
    LocalInformation::display.pauseForm = form;
    form->ConnectManager(*_manager);
    AudioSystemExtension::PauseActionOff();
    AudioSystemExtension::PauseMusicOff();
}

void ClosePauseButton::Describe(engine::Fields<ClosePauseButton>& fields) {
    fields("form", &ClosePauseButton::_form).Required();
    fields.Operation("Close", &ClosePauseButton::Close);
}

void ClosePauseButton::OnStarted() {
    // This override replaces the base's, so the base's has to be called here.
    shell::BaseButtonListener::OnStarted();
    ApplicationController::run.backButtonStatus = SystemButtonStatus::Exit;
    engine::EventBus::Add(GameEvents::CloseExitForm, this, &ClosePauseButton::Close);
}

void ClosePauseButton::Close() {
    // Undoes what OnStarted and Open have set, before the form itself goes.
    ApplicationController::run.backButtonStatus = SystemButtonStatus::Game;
    AudioSystemExtension::PauseActionOn();
    AudioSystemExtension::PauseMusicOn();
    _form->Close();
}

}
