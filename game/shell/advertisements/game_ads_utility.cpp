/*
 * Wraps the calls to VarloADS so that audio is off before an advertisement is tried and back on
 * after the caller's action. The way back is a closure that travels inside the callbacks, so it
 * also runs when nothing is shown.
 */
#include "game/shell/advertisements/game_ads_utility.h"

#include "engine/flow/routine.h"
#include "engine/log/log.h"
#include "game/services/varlo_ads.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/sound/audio_system.h"

namespace game::shell {

using services::VarloADS;

namespace {

using Action = std::function<void()>;

// What the player has switched off stays off.
Action DisableAudio() {
    // Read before switching off, because MusicOff and SoundsOff clear these very flags.
    const bool isActiveMusic = AudioSystemExtension::isActiveMusic;
    const bool isActiveSounds = AudioSystemExtension::isActiveSounds;
    if (isActiveMusic) AudioSystemExtension::MusicOff();
    if (isActiveSounds) AudioSystemExtension::SoundsOff();
    return [=] {
        if (isActiveMusic) AudioSystemExtension::MusicOn();
        if (isActiveSounds) AudioSystemExtension::SoundsOn();
    };
}

Action Then(const Action& first, const Action& second) {
    return [=] {
        if (first) engine::Guarded("After an advertisement", first);
        second();
    };
}

}

bool GameADSUtility::TryShowInterstitial(const Action& onClose) {
    const bool isShown = VarloADS::TryShowInterstitial(Then(onClose, DisableAudio()));
    if (isShown) rateUs->SetRateUsScore(0);  // nobody is glad then
    return isShown;
}

void GameADSUtility::TryShowInterstitialDelayed(float seconds) {
    // The delay is a parameter and not a capture: the routine outlives this local lambda, and
    // captures would be gone with it.
    const auto show = [](float delay) -> engine::Routine {
        co_await engine::RealSeconds(delay);
        TryShowInterstitial();
    };
    engine::StartPersistentRoutine(show(seconds));
}

bool GameADSUtility::TryShowReward(const Action& onSuccess, const Action& onFailed) {
    // Both outcomes share one closure, as audio is switched off once and either of them has to
    // restore it.
    const Action enableAudio = DisableAudio();
    return VarloADS::TryShowReward(Then(onSuccess, enableAudio), Then(onFailed, enableAudio));
}

void GameADSUtility::StartFirstAds() {
    if (IsLoadedFirstAds.Get() == 1) return;
    IsLoadedFirstAds.Set(1);
    VarloADS::LoadInterstitial();
    VarloADS::LoadReward();
}

}
