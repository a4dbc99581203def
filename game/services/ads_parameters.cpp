#include "game/services/ads_parameters.h"

namespace game::services {

void ADSParameters::Describe(engine::Fields<ADSParameters>& fields) {
    fields("beforeFirstInterstitial", &ADSParameters::beforeFirstInterstitial).Range(0, 1440);
    fields("beforeAppStartInterstitial", &ADSParameters::beforeAppStartInterstitial).Range(0, 1440);
    fields("rewardInterstitialDisable", &ADSParameters::rewardInterstitialDisable).Range(0, 1440);
}

}
