/*
 * Stops scaled time, calls FadeBackMusic, plays a sound and reports the opening as soon as the
 * window starts. Close reports the closing and destroys the object, and that destruction in turn
 * brings the music back.
 */
#include "game/screens/pause_form_view.h"

#include "engine/time/time.h"
#include "game/rounds/game_controller_instance.h"
#include "game/screens/retry_button.h"
#include "game/services/analytics_controller.h"
#include "game/shell/application_controller.h"
#include "game/shell/audio_system.h"

namespace game::screens {

using services::AnalyticsController;

void PauseFormView::Describe(engine::Fields<PauseFormView>& fields) {
    fields("retryButtons", &PauseFormView::_retryButtons);
}

void PauseFormView::ConnectManager(rounds::GameManager& manager) {
    for (const engine::Ref<RetryButton>& button : _retryButtons) button->Initialize(manager);
}

void PauseFormView::OnStarted() {
    engine::Time::SetScale(0);
    rounds::GameControllerInstance::FadeBackMusic(false);
    shell::AudioSystemExtension::Play(shell::ApplicationController::soundsController->uiSounds.moveInfoBack);
    AnalyticsController::Send("Pause_open_tutorial");
}

void PauseFormView::Close() {
    AnalyticsController::Send("Pause_close_tutorial");
    engine::Destroy(&object);
}

// Done here and not in Close, so the music also returns when something else destroys the object.
void PauseFormView::OnDestroyed() { rounds::GameControllerInstance::UnFadeBackMusic(); }

}
