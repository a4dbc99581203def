#include "game/rounds/display/pause_form_view.h"

#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/game_controller_instance.h"
#include "game/services/analytics_controller.h"
#include "game/shell/application_controller.h"
#include "game/shell/audio_system.h"

namespace game::rounds {

using services::AnalyticsController;

void PauseFormTaskInfoTap::Describe(engine::Fields<PauseFormTaskInfoTap>& fields) {
    fields("taskText", &PauseFormTaskInfoTap::_taskText).Required();
}

void PauseFormTaskInfoTap::ShowLevelTasks(const std::vector<engine::Ref<PauseFormTaskInfoTap>>& lines) {
    const auto tasks = progress::MapsDataBase::GetTasks();
    for (std::size_t i = 0; i < lines.size(); ++i) {
        lines[i]->object.SetActive(i < tasks.size());
        if (i < tasks.size()) lines[i]->SetTaskData(*tasks[i]);
    }
}

void PauseFormTaskInfoTap::SetTaskData(const progress::TaskData& task) {
    progress::TaskNameConnector::ChangeTaskName(task, *_taskText);
}

void PauseFormView::Describe(engine::Fields<PauseFormView>& fields) {
    fields("retryButtons", &PauseFormView::_retryButtons);
    fields("tasksView", &PauseFormView::_tasksView);
}

void PauseFormView::ConnectManager(GameManager& manager) {
    for (const engine::Ref<RetryButton>& button : _retryButtons) button->Initialize(manager);
}

void PauseFormView::OnStarted() {
    engine::Time::SetScale(0);
    GameControllerInstance::FadeBackMusic(false);
    shell::AudioSystemExtension::Play(shell::ApplicationController::soundsController->uiSounds.moveInfoBack);
    ToStartState();
    AnalyticsController::Send("Pause_open_tutorial");
}

void PauseFormView::ToStartState() { PauseFormTaskInfoTap::ShowLevelTasks(_tasksView); }

void PauseFormView::Close() {
    AnalyticsController::Send("Pause_close_tutorial");
    engine::Destroy(&object);
}

void PauseFormView::OnDestroyed() { GameControllerInstance::UnFadeBackMusic(); }

}
