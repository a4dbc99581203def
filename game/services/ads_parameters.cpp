/*
 * Finds the advertisement settings and describes their fields with the ranges they may have.
 */
#include "game/services/ads_parameters.h"

namespace game::services {

// Tries the asset's own resource, then the default one, and last an object with the values from
// the class, so callers always get a reference and need no check.
const ADSParameters& ADSParameters::LoadFromResources() {
    static const ADSParameters usual;
    const ADSParameters* authored = engine::Resources::Load<ADSParameters>();
    if (!authored) authored = engine::Resources::Load<ADSParameters>("Application/ADSParametersDefault");
    return authored ? *authored : usual;
}

void ADSUnits::Describe(engine::Fields<ADSUnits>& fields) {
    fields("banner", &ADSUnits::banner);
    fields("interstitial", &ADSUnits::interstitial);
    fields("reward", &ADSUnits::reward);
}

void ADSParameters::RemoteConfig::Describe(engine::Fields<RemoteConfig>& fields) {
    fields("beforeFirstInterstitial", &RemoteConfig::beforeFirstInterstitial).Range(0, 1440);
    fields("beforeAppStartInterstitial", &RemoteConfig::beforeAppStartInterstitial).Range(0, 1440);
    fields("rewardInterstitialDisable", &RemoteConfig::rewardInterstitialDisable).Range(0, 1440);
    // Not 0: the banner's loop would then have no minute to wait for and would spin without ever
    // giving way.
    fields("bannerUpdateTime", &RemoteConfig::bannerUpdateTime).Range(1, 1440);
    // With 0, no count could be below the limit and the banner would never be due.
    fields("bannerRewardsLimit", &RemoteConfig::bannerRewardsLimit).Range(1, 100);
}

void ADSParameters::Config::Describe(engine::Fields<Config>& fields) {
    fields("kids", &Config::kids);
    fields("general", &Config::general);
}

void ADSParameters::Describe(engine::Fields<ADSParameters>& fields) {
    fields("fullNoADSMode", &ADSParameters::fullNoADSMode);
    fields("remoteConfig", &ADSParameters::remoteConfig);
    fields("initialRewardTokensCount", &ADSParameters::initialRewardTokensCount).Range(0, 1000);
    fields("isEnableBanner", &ADSParameters::isEnableBanner);
    fields("keyword", &ADSParameters::keyword);
    fields("android", &ADSParameters::android);
}

}
