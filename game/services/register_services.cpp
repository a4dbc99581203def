#include "game/services/register_services.h"

#include "game/services/energy_settings_container.h"

namespace game::services {

void RegisterServices() { engine::AssetTypes::Add<EnergySettingsContainer>("EnergySettingsContainer"); }

}
