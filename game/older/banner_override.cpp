/*
 * Switches objects on or off with the ad banner, and starts the ads.
 */
#include "game/older/banner_override.h"

#include "engine/objects/object.h"
#include "game/services/varlo_ads.h"

namespace game::older {

void BannerOverride::Describe(engine::Fields<BannerOverride>& fields) {
    fields("visibleWithBanner", &BannerOverride::visibleWithBanner);
}

// To its end, as it switches itself off and has to come back.
void BannerOverride::OnCreated() {
    services::VarloADS::onBannerShow().Add(this, &BannerOverride::Apply);
    services::VarloADS::onBannerHide().Add(this, &BannerOverride::Apply);
    // The banner may be showing already, and no event would tell of that.
    Apply();
}

// With visibleWithBanner false it is the other way round: on while there is no banner.
void BannerOverride::Apply() { object.SetActive(services::VarloADS::IsBannerVisible() == visibleWithBanner); }

void StartADS::OnStarted() {
    services::VarloADS::SetADSRating(18);
    services::VarloADS::Init();
}

}
