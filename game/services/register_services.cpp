#include "game/services/register_services.h"

#include "game/services/ads_parameters.h"
#include "game/services/energy_settings_container.h"

namespace game::services {

void RegisterServices() {
    engine::AssetTypes::Add<ADSParameters>("ADSParameters");
    engine::AssetTypes::Add<EnergySettingsContainer>("EnergySettingsContainer");
}

}
