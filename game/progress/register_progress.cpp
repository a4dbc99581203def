#include "game/progress/register_progress.h"

#include "game/progress/game_task_controller.h"
#include "game/progress/maps_data_base.h"

namespace game::progress {

void RegisterProgress() {
    engine::AssetTypes::Add<GlobalGameData>("GlobalGameData");
    engine::AssetTypes::Add<LocationsDataContainersContainer>("LocationsDataContainersContainer");
    engine::ComponentTypes::Add<GameTaskController>("GameTaskController");
}

}
