/*
 * Adds six classes to the engine's asset types, each under a string that is spelled like the
 * class. The string is a separate key, so renaming a class has to leave it alone or change the
 * data too.
 */
#include "game/progress/register_progress.h"

#include "game/progress/achievements/achievements_parameters.h"
#include "game/progress/level_rules.h"
#include "game/progress/map_hard_cost.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"

namespace game::progress {

void RegisterProgress() {
    engine::AssetTypes::Add<GlobalGameData>("GlobalGameData");
    engine::AssetTypes::Add<AchievementsParameters>("AchievementsParameters");
    engine::AssetTypes::Add<LevelRules>("LevelRules");
    engine::AssetTypes::Add<LocationLevels>("LocationLevels");
    engine::AssetTypes::Add<TaskNamesParameters>("TaskNamesParameters");
    engine::AssetTypes::Add<MapHardCostDataContainer>("MapHardCostDataContainer");
}

}
