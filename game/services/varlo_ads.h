#pragma once

#include <functional>

#include "engine/events/event.h"

namespace game::services {

// "Process" as long as nobody knows.
enum class ConsentState { Process = 0, Success = 1, Failed = 2 };

// Advertisements. They begin when the player has agreed to them, or doesn't have to.
class VarloADS {
public:
    // The age decides who is asked, and what is shown. The first one stays.
    static bool HasSavedAge();
    static void SetADSRating(int age);

    // Asks for the consent, and again every few seconds until there is one; then the client starts, and loads the
    // first of each kind.
    static void Init();
    static ConsentState consentState();
    static bool isReady();  // the client has started
    // Its form covers everything, so it has to wait while a round is played.
    static void SetIsCanShowConsent(bool value);
    static bool isCanShowConsent();
    static bool IsConsentAsked();  // the form is open now

    // Ask for one to be ready later on.
    static void LoadInterstitial();
    static void LoadReward();

    static bool IsLoadRewarded();
    // Buttons that are paid with an advertisement follow this one: true as soon as one is loaded.
    static engine::Event<bool>& onRewardActiveStateChange();

    // False if none is shown. Exactly one of the two actions runs: after the advertisement, or at once without one.
    static bool TryShowReward(const std::function<void()>& onSuccess, const std::function<void()>& onFailed);
    // Not more often than the player can bear. The action always runs. True if one is shown.
    static bool TryShowInterstitial(const std::function<void()>& onClose);

    inline static engine::Event<> onInterstitialShow;  // the time for one has come, whether or not it is loaded
    inline static engine::Event<> onRewardShow;        // one was watched to its reward

    // For layouts that make room for the banner.
    static bool IsBannerVisible();
    static engine::Event<>& onBannerShow();
    static engine::Event<>& onBannerHide();
};

}
