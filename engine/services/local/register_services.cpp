/*
 * Ties the names used in authored data to the C++ types behind them, for settings as well as
 * components. A changed name no longer matches the files that use the old one.
 */
#include "engine/services/local/register_services.h"

#include "engine/services/local/advertisement_cover.h"
#include "engine/services/local/banner_strip.h"
#include "engine/services/local/local_advertisements.h"
#include "engine/services/local/local_consent.h"
#include "engine/services/local/local_device.h"
#include "engine/services/local/local_games_platform.h"
#include "engine/services/local/local_links.h"
#include "engine/services/local/paused_motion.h"

namespace engine {

void RegisterServices() {
    AssetTypes::Add<StandInSettings>("Service");
    AssetTypes::Add<LocalAdvertisements::Settings>("Advertisements");
    AssetTypes::Add<LocalConsent::Settings>("Consent");
    AssetTypes::Add<LocalDevice::Settings>("Device");
    AssetTypes::Add<LocalGamesPlatform::Settings>("GamesPlatform");
    AssetTypes::Add<LocalLinks::Settings>("Links");
    ComponentTypes::Add<AdvertisementCover>("AdvertisementCover");
    ComponentTypes::Add<BannerStrip>("BannerStrip");
    ComponentTypes::Add<PausedMotion>("PausedMotion");
}

}
