#pragma once

#include <functional>

#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"

namespace game::shell {

// The only way to show a full-screen advertisement. Music and sounds are silent meanwhile, and come back after what the
// caller wants to happen next. One at a time.
class GameADSUtility {
public:
    // `onClose` always runs: at once if none is shown, which gives false.
    static bool TryShowInterstitial(const std::function<void()>& onClose = {});
    static void TryShowInterstitialDelayed(float seconds);  // of real time: what has just opened is seen first
    // Exactly one of the two runs.
    static bool TryShowReward(const std::function<void()>& onSuccess, const std::function<void()>& onFailed = {});

    static constexpr engine::Preference<int> IsLoadedFirstAds{PlayerPrefsController::IsLoadedFirstAds};
    static void StartFirstAds();  // loads them, once
};

}
