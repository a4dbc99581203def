#include "game/services/varlo_ads.h"

#include "engine/services/advertisements.h"

namespace game::services {

using engine::AdvertisementKind;
using engine::Advertisements;
using Action = std::function<void()>;

namespace {

void Run(const Action& action) {
    if (action) action();
}

bool Show(AdvertisementKind kind, const Action& onClosed, const Action& onReward) {
    bool isShown = false;
    engine::Guarded("advertisement", [&] { isShown = Advertisements::Current().Show(kind, onClosed, onReward); });
    return isShown;
}

}

bool VarloADS::IsLoadRewarded() { return Advertisements::Current().IsReady(AdvertisementKind::Rewarded); }

bool VarloADS::TryShowReward(const Action& onSuccess, const Action& onFailed) {
    const auto isRewarded = std::make_shared<bool>(false);
    const auto reward = [=] {
        *isRewarded = true;
        Run(onSuccess);
    };
    const auto close = [=] {
        if (!*isRewarded) Run(onFailed);
    };
    if (IsLoadRewarded() && Show(AdvertisementKind::Rewarded, close, reward)) return true;
    Run(onFailed);
    return false;
}

bool VarloADS::TryShowInterstitial(const Action& onClose) {
    const bool isReady = Advertisements::Current().IsReady(AdvertisementKind::Interstitial);
    if (isReady && Show(AdvertisementKind::Interstitial, onClose, {})) return true;
    Run(onClose);
    return false;
}

}
