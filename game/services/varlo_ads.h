#pragma once

#include <functional>

namespace game::services {

// Full-screen advertisements. There are none yet, so what should follow one happens at once.
class VarloADS {
public:
    static bool IsLoadRewarded() { return false; }
    // False if none was shown. Exactly one of the two actions runs.
    static bool TryShowReward(const std::function<void()>& /*onSuccess*/, const std::function<void()>& onFailed) {
        if (onFailed) onFailed();
        return false;
    }
    static bool TryShowInterstitial(const std::function<void()>& onClose) {
        if (onClose) onClose();
        return false;
    }
};

}
