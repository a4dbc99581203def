/*
 * Enters the asset and component classes of these services under the names that authored data
 * uses.
 */
#include "game/services/register_services.h"

#include "game/services/ads_parameters.h"
#include "game/services/application_links.h"
#include "game/services/energy_settings_container.h"
#include "game/services/funnel_window.h"
#include "game/services/rate_us_service.h"
#include "game/services/stats_service.h"

namespace game::services {

void RegisterServices() {
    using engine::AssetTypes;
    using engine::ComponentTypes;
    // The text is what authored data is matched by, and it stays apart from the class name:
    // renaming a class must leave it as it is, or existing data no longer finds it.
    AssetTypes::Add<ADSParameters>("ADSParameters");
    AssetTypes::Add<ApplicationLinks>("ApplicationLinks");
    AssetTypes::Add<EnergySettingsContainer>("EnergySettingsContainer");
    AssetTypes::Add<RateUsParameters>("RateUsParameters");
    ComponentTypes::Add<AppVersionText>("AppVersionText");
    ComponentTypes::Add<ApplicationPerformanceLabelView>("ApplicationPerformanceLabelView");
    ComponentTypes::Add<ApplicationVersionLabelView>("ApplicationVersionLabelView");
    ComponentTypes::Add<FunnelWindow>("FunnelWindow");
    ComponentTypes::Add<SceneLoaded>("SceneLoaded");
}

}
