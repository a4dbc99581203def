#include "game/events/pass/battle_pass_controllers.h"

#include "game/events/pass/battle_pass_model.h"
#include "game/events/pass/battle_pass_window.h"
#include "game/progress/maps_data_base.h"
#include "game/services/analytics_controller.h"
#include "game/shell/application_controller.h"
#include "game/shell/context_hub.h"
#include "game/shell/pop_up_controller.h"
#include "utilities/types/enum_name.h"
#include "utilities/windows/windows_service.h"

namespace game::events {

using services::AnalyticsController;

void BattlePassShowController::BeginPlay() {
    BattlePassModel& model = BattlePassModel::Current();
    model.TryNextDay();
    shell::PopUpController* queue = nullptr;
    if (!model.isWarning || !shell::ContextHUB<shell::PopUpController>::TryGet(queue)) return;
    queue->AddPopUpToTempStack({shell::PopUpPriority::BattlePass, [] { utilities::windows::WindowsService::Show<BattlePassWindow>(); }});
}

void BattlePassAnalytics::BeginPlay() {
    BattlePassModel& model = BattlePassModel::Current();
    model.completeStage.AddListener<&BattlePassAnalytics::SendComplete>(this, UnloadPoolOf(*this));
    model.skipStage.AddListener<&BattlePassAnalytics::SendSkipCurrent>(this, UnloadPoolOf(*this));
}

void BattlePassAnalytics::SendComplete(BattlePassStage* stage) {
    BattlePassModel& model = BattlePassModel::Current();
    const std::string location = utilities::types::EnumName(shell::ApplicationController::run.currentLocation).ToString();
    AnalyticsController::Send("BattlePass_stage_complete", "Use",
                              fmt::format("season_{}_stage_{}_{}_{}", model.dayId.Value(), stage->orderId, location,
                                          progress::MapsDataBase::currentLevel));
    SendFullComplete();
}

void BattlePassAnalytics::SendSkipCurrent(BattlePassStage* stage) {
    BattlePassModel& model = BattlePassModel::Current();
    AnalyticsController::Send("BattlePass_skip_level", "Use", fmt::format("season_{}_stage_{}", model.dayId.Value(), stage->orderId));
    SendFullComplete();
}

void BattlePassAnalytics::SendFullComplete() {
    BattlePassModel& model = BattlePassModel::Current();
    if (!model.IsFullComplete()) return;
    const auto minutes = std::chrono::floor<std::chrono::minutes>(model.updateTime.Value() - engine::Calendar::now()).count();
    AnalyticsController::Send(fmt::format("BattlePass_finished_season_{}", model.dayId.Value()), "Use",
                              fmt::format("{:02}_{:02}_premium_True", minutes / 60, minutes % 60));
}

}
