#include "game/services/banner_override.h"

#include "engine/objects/object.h"
#include "game/services/varlo_ads.h"

namespace game::services {

void BannerOverride::Describe(engine::Fields<BannerOverride>& fields) {
    fields("visibleWithBanner", &BannerOverride::visibleWithBanner);
}

// To its end, as it switches itself off and has to come back.
void BannerOverride::OnCreated() {
    VarloADS::onBannerShow().Add(this, &BannerOverride::Apply);
    VarloADS::onBannerHide().Add(this, &BannerOverride::Apply);
    Apply();
}

void BannerOverride::Apply() { object.SetActive(VarloADS::IsBannerVisible() == visibleWithBanner); }

void StartADS::OnStarted() {
    VarloADS::SetADSRating(18);
    VarloADS::Init();
}

}
