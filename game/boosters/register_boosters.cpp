/*
 * Binds string names to booster classes: three parameter types as assets, and the booster configs
 * as record types under the common base BosterConfig. Data refers to the classes by these strings,
 * so a string has to stay even if its class is renamed.
 */
#include "game/boosters/register_boosters.h"

#include "game/boosters/booster_parameters.h"

namespace game::boosters {

void RegisterBoosters() {
    engine::AssetTypes::Add<BoosterParameters>("BoosterParameters");
    engine::AssetTypes::Add<BoostersParameters>("BoostersParameters");
    engine::AssetTypes::Add<BoostersUpdateParameters>("BoostersUpdateParameters");
    using Configs = engine::RecordTypes<BosterConfig>;
    // A further booster config needs its own line in this list, added through Configs so that it
    // is registered under BosterConfig.
    Configs::Add<AutoplayBoosterConfig>("AutoplayBoosterConfig");
    Configs::Add<CloneBoosterConfig>("CloneBoosterConfig");
    Configs::Add<EnemyRadarConfig>("EnemyRadarConfig");
    Configs::Add<FreezeBoosterConfig>("FreezeBoosterConfig");
    Configs::Add<HoleRainConfig>("HoleRainConfig");
    Configs::Add<ImmortalBoosterConfig>("ImmortalBoosterConfig");
    Configs::Add<KillerBoosterConfig>("KillerBoosterConfig");
    Configs::Add<MagnetoBoosterConfig>("MagnetoBoosterConfig");
    Configs::Add<RewardUpBoosterConfig>("RewardUpBoosterConfig");
    Configs::Add<SpeedBoosterConfig>("SpeedBoosterConfig");
    Configs::Add<VampireBoosterConfig>("VampireBoosterConfig");
}

}
