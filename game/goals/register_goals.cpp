/*
 * Enters the goal types under their names so that the engine can find them, and then starts
 * listening for game events.
 */
#include "game/goals/register_goals.h"

#include "game/goals/achievements_popup.h"
#include "game/goals/completed_daily_tasks.h"
#include "game/goals/daily_tasks.h"
#include "game/goals/goal_card.h"
#include "game/goals/goal_sources.h"

namespace game::goals {

void RegisterGoals() {
    using engine::ComponentTypes;
    // Data rather than a component, so it goes into the asset registry.
    engine::AssetTypes::Add<DailyTasksBase>("DailyTasksBase");
    ComponentTypes::Add<AchievementMapButtonNotification>("AchievementMapButtonNotification");
    ComponentTypes::Add<AchievementsPopup>("AchievementsPopup");
    ComponentTypes::Add<CompletedDailyTaskMessageController>("CompletedDailyTaskMessageController");
    ComponentTypes::Add<GoalCard>("GoalCard");
    ListenForGoals();
}

}
