/*
 * Connects the pass to the menu's pop-ups and to analytics. In the menu, the day is brought up to
 * date before a waiting reward may queue the window. The analytics controllers only listen: one
 * turns the model's events on stages and claims into reports, the other counts the toys eaten
 * during a stay in a level and reports the sum when it is unloaded.
 */
#include "game/events/pass/battle_pass_controllers.h"

#include "game/events/pass/battle_pass_model.h"
#include "game/events/pass/battle_pass_spawn_point_view.h"
#include "game/events/pass/battle_pass_window.h"
#include "game/progress/maps_data_base.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/windows/pop_up_controller.h"
#include "utilities/types/enum_name.h"
#include "utilities/windows/windows_service.h"

namespace game::events {

using services::AnalyticsController;
using services::AnalyticsTutorial;

namespace {

std::string NameOf(const BattlePassStage& stage) {
    // Both numbers count from 0: the first stage of the third day is season_2_stage_0.
    return fmt::format("season_{}_stage_{}", BattlePassModel::Current().dayId.Value(), stage.orderId);
}

std::string Level() {
    const std::string location = utilities::types::EnumName(shell::ApplicationController::run.currentLocation).ToString();
    return fmt::format("{}_{}", location, progress::MapsDataBase::currentLevel);
}

void SendBoth(const std::string& event, const std::string& value) {
    AnalyticsTutorial::Send(event + "_tutorial", "Use", value);
    AnalyticsController::Send(event, "Use", value);
}

}

void BattlePassShowController::BeginPlay() {
    BattlePassModel& model = BattlePassModel::Current();
    // Has to come before the warning is read: a new day clears it, and the window would otherwise
    // open for rewards that are gone.
    model.TryNextDay();
    shell::PopUpController* const queue = shell::ContextHUB<shell::PopUpController>::TryGet();
    if (!model.isWarning || !queue) return;
    queue->AddPopUpToTempStack({shell::PopUpPriority::BattlePass, [] { utilities::windows::WindowsService::Show<BattlePassWindow>(); }});
}

void BattlePassAnalytics::BeginPlay() {
    BattlePassModel& model = BattlePassModel::Current();
    model.completeStage.AddListener<&BattlePassAnalytics::SendComplete>(this, UnloadPoolOf(*this));
    model.skipStage.AddListener<&BattlePassAnalytics::SendSkipCurrent>(this, UnloadPoolOf(*this));
    model.claimFree.AddListener<&BattlePassAnalytics::SendClaimFree>(this, UnloadPoolOf(*this));
    model.claimVip.AddListener<&BattlePassAnalytics::SendClaimVip>(this, UnloadPoolOf(*this));
}

void BattlePassAnalytics::SendComplete(BattlePassStage* stage) {
    // The tutorial's event carries the stage alone, the other one also the place and level where
    // it was completed.
    AnalyticsTutorial::Send("BattlePass_stage_complete_tutorial", "Use", NameOf(*stage));
    AnalyticsController::Send("BattlePass_stage_complete", "Use", fmt::format("{}_{}", NameOf(*stage), Level()));
    SendFullComplete();
}

void BattlePassAnalytics::SendSkipCurrent(BattlePassStage* stage) {
    SendBoth("BattlePass_skip_level", NameOf(*stage));
    // A skip can finish the track as well. The model sends its event after the stage was set to
    // Completed, so the check sees the new state.
    SendFullComplete();
}

void BattlePassAnalytics::SendClaimFree(BattlePassStage* stage) {
    SendBoth("BattlePass_collect_reward", fmt::format("stage_{}_Common", stage->orderId));
}
void BattlePassAnalytics::SendClaimVip(BattlePassStage* stage) {
    SendBoth("BattlePass_collect_reward", fmt::format("stage_{}_Premium", stage->orderId));
}

void BattlePassAnalytics::SendFullComplete() {
    BattlePassModel& model = BattlePassModel::Current();
    if (!model.IsFullComplete()) return;
    // What is left of the day when the track is finished: 1505 minutes are written as 25_05.
    const auto minutes = std::chrono::floor<std::chrono::minutes>(model.updateTime.Value() - engine::Calendar::now()).count();
    AnalyticsController::Send(fmt::format("BattlePass_finished_season_{}", model.dayId.Value()), "Use",
                              fmt::format("{:02}_{:02}_premium_True", minutes / 60, minutes % 60));
}

void BattlePassActionAnalytics::BeginPlay() { BattlePassSpawnPointView::onEat.Add(this, &BattlePassActionAnalytics::SendObjectClaim); }

void BattlePassActionAnalytics::SendObjectClaim() {
    AnalyticsTutorial::Send("BattlePass_collect_object_tutorial");
    // The spawn point raises onEat before it asks the model, so toys that the open stage doesn't
    // want are counted too.
    ++_claimedCount;
}

void BattlePassActionAnalytics::Unload() {
    // The event is static and outlives this controller, so it must not keep a handler that points
    // here.
    BattlePassSpawnPointView::onEat.RemoveAllOf(this);
    AnalyticsTutorial::Send("BattlePass_afterGame_info_tutorial", "Use", fmt::format("collectObj_{}", _claimedCount));
    AnalyticsController::Send("BattlePass_afterGame_info", "Use", fmt::format("collectObj_{}_{}", _claimedCount, Level()));
}

}
