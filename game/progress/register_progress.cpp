#include "game/progress/register_progress.h"

#include "game/money/game_energy.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/newest_level.h"

namespace game::progress {

void RegisterProgress() {
    engine::AssetTypes::Add<GlobalGameData>("GlobalGameData");
    money::GameEnergy::isNewestLevelPlayed = &IsNewestLevelPlayed;
}

}
