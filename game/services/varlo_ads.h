#pragma once

#include <functional>

namespace game::services {

// Full-screen advertisements. Nobody loads any yet, so what should follow one happens at once.
class VarloADS {
public:
    static bool IsLoadRewarded();
    // False if none is shown. Exactly one of the two actions runs: after the advertisement, or at once without one.
    static bool TryShowReward(const std::function<void()>& onSuccess, const std::function<void()>& onFailed);
    // The action always runs.
    static bool TryShowInterstitial(const std::function<void()>& onClose);
};

}
