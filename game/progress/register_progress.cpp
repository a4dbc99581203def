#include "game/progress/register_progress.h"

#include "game/progress/maps_data_base.h"

namespace game::progress {

void RegisterProgress() {
    engine::AssetTypes::Add<GlobalGameData>("GlobalGameData");
}

}
