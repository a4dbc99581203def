#pragma once

#include <functional>

#include "game/services/varlo_ads.h"

namespace game::shell {

// The only way to show a full-screen advertisement.
class GameADSUtility {
public:
    // `onClose` always runs: at once if none is shown, which gives false.
    static bool TryShowInterstitial(const std::function<void()>& onClose = {}) {
        return services::VarloADS::TryShowInterstitial(onClose);
    }
    static bool TryShowReward(const std::function<void()>& onSuccess, const std::function<void()>& onFailed = {}) {
        return services::VarloADS::TryShowReward(onSuccess, onFailed);
    }
};

}
