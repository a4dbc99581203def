/*
 * Loads the energy settings from an authored asset, with the members' initial values standing in
 * where there is none.
 */
#include "game/services/energy_settings_container.h"

namespace game::services {

const EnergySettingsContainer& EnergySettingsContainer::LoadFromResources() {
    static const EnergySettingsContainer usual;
    const EnergySettingsContainer* const authored = engine::Resources::Load<EnergySettingsContainer>();
    return authored ? *authored : usual;
}

void EnergySettingsContainer::Describe(engine::Fields<EnergySettingsContainer>& fields) {
    using Self = EnergySettingsContainer;
    fields("enableOnOldUsers", &Self::_enableOnOldUsers);
    fields("enableOnNewUsers", &Self::_enableOnNewUsers);
    fields("minutesToReset", &Self::_minutesToReset).Range(0, 24 * 60);
    // Counts on top of the minutes, so it stops at 59: 90 seconds are 1 minute and 30 seconds.
    fields("secondsToReset", &Self::_secondsToReset).Range(0, 59);
    fields("priceResetAllStars", &Self::_priceResetAllStars);
    fields("energyCountForReward", &Self::_energyCountForReward).Range(1, 99);
}

}
