/*
 * Gets the player's consent to advertisements, starts the advertising client, and then decides
 * when each kind may load or be shown. Init starts one task that asks until consent is Success;
 * only then is the client started, and ActivateADS opens the gate isReady. Loads and interstitials
 * pass through that gate, and a cooldown in minutes, counted down by a second task, holds
 * interstitials back. Both tasks, the callbacks and the public methods work on one shared state.
 * Where nothing can be shown, the show methods run the caller's action themselves, so a caller may
 * wait for it.
 */
#include "game/services/varlo_ads.h"

#include "engine/flow/task.h"
#include "engine/log/log.h"
#include "engine/services/advertisements.h"
#include "engine/services/consent.h"
#include "engine/storage/preferences.h"
#include "game/services/ads_banner.h"
#include "game/services/ads_provider.h"
#include "game/services/ads_rating.h"

namespace game::services {

using engine::AdvertisementKind;
using engine::Advertisements;
using engine::Consent;
using Action = std::function<void()>;

namespace {

constexpr const char* cooldownKey = "InterstitialCooldown";
constexpr const char* doNotSellKey = "AdsPolicy_DoNotSell";

struct State {
    ConsentState consent = ConsentState::Process;
    bool isCanShowConsent = true;
    bool isInitialized = false;
    bool isReady = false;
    int withoutInterstitialTime = 0;  // minutes left until the next one may come
    ADSProvider interstitial{AdvertisementKind::Interstitial, &ADSUnits::interstitial};
    ADSProvider rewarded{AdvertisementKind::Rewarded, &ADSUnits::reward};
    ADSBanner banner;
};
engine::SharedState<State> state;

const ADSParameters& Parameters() { return ADSParameters::LoadFromResources(); }

// Keeps memory and preferences in step, so what is left of a cooldown survives a restart.
void SetCooldown(int minutes) {
    state->withoutInterstitialTime = minutes;
    engine::Preferences::SetInt(cooldownKey, minutes);
}

// Does nothing before the client is ready. A request made too early is dropped, not queued;
// ActivateADS makes up for it by loading both kinds.
void Load(ADSProvider& provider) {
    if (state->isReady && !Parameters().fullNoADSMode) provider.Load();
}

// Counts first and checks afterwards: with 2 minutes left, the first tick leaves 1 and loads
// nothing, the second leaves 0 and asks for an interstitial at once. While it stays at 0, the
// request is repeated each minute.
engine::Task<> CooldownProcess() {
    for (;;) {
        engine::Delay minute(60'000, engine::Clock::Real);
        co_await std::move(minute);
        if (state->withoutInterstitialTime > 0) SetCooldown(state->withoutInterstitialTime - 1);
        if (state->withoutInterstitialTime <= 0) VarloADS::LoadInterstitial();
    }
}

// Called with the outcome of the client's start. After an error isReady stays false, so loads do
// nothing and no interstitial is tried.
void ActivateADS(const std::string& error) {
    if (!error.empty()) return engine::Log::Warning("No advertisements in this run: {}", error);
    const ADSParameters::RemoteConfig& rules = Parameters().remoteConfig;
    // Has to come before the two loads, which check it.
    state->isReady = true;
    VarloADS::LoadInterstitial();
    VarloADS::LoadReward();
    const int saved = engine::Preferences::GetInt(cooldownKey, rules.beforeFirstInterstitial);
    // The larger value wins: with 1 minute saved and 3 required after a start it becomes 3, with 7
    // saved it stays 7. Without a saved value, beforeFirstInterstitial takes its place.
    SetCooldown(std::max(saved, rules.beforeAppStartInterstitial));
    if (Parameters().fullNoADSMode) return;
    if (Parameters().isEnableBanner) state->banner.Activate();
    CooldownProcess();
}

// Not final: Failed ends the wait in ObtainConsent, which pauses and then asks again.
void Fail(const std::string& reason) {
    engine::Log::Information("No consent to advertisements yet: {}", reason);
    state->consent = ConsentState::Failed;
}

// More than a query: a no is also recorded through Fail, so callers just return.
bool MayAsk() {
    if (!state->isCanShowConsent) Fail("a round is played");
    else if (!Advertisements::Current().HasNetwork()) Fail("there is no network");
    else return true;
    return false;
}

// Those who bring the advertisements want to know it, too.
void Agree() {
    // Stays empty if the choice was never stored, which tells "unknown" from a stored no.
    std::optional<bool> doNotSell;
    if (engine::Preferences::Has(doNotSellKey)) doNotSell = engine::Preferences::GetInt(doNotSellKey) == 1;
    engine::Guarded("Consent", [&] { Advertisements::Current().SetConsent(true, doNotSell); });
    state->consent = ConsentState::Success;
}

// A form that closes without an error isn't an agreement yet; the consent service has the last
// word.
void OnFormClosed(const std::string& error) {
    if (!error.empty()) Fail(error);
    else if (!Consent::Current().MayRequestAdvertisements()) Fail("the player doesn't agree");
    else Agree();
}

// An answer that throws is one that says no.
template<class Call>
void Try(Call call) {
    // Covers only what is thrown during the call itself. A callback that runs later is outside of
    // it, which is why the one below wraps its own call again.
    try {
        call();
    } catch (const std::exception& error) {
        Fail(error.what());
    }
}

void SendConsentRequest() {
    // Without this, the Failed of the round before would end the wait in ObtainConsent at once.
    state->consent = ConsentState::Process;
    if (!MayAsk()) return;
    Try([&] {
        Consent::Current().Update(ADSRating::OfPlayer().tagForUnderAgeOfConsent, [](const std::string& error) {
            if (!error.empty()) return Fail(error);
            // Asked a second time, because a round may have begun or the network gone since the
            // request was sent.
            if (MayAsk()) Try([] { Consent::Current().ShowFormIfRequired(OnFormClosed); });
        });
    });
}

engine::Task<> ObtainConsent() {
    constexpr double retryTime = 5'000;  // milliseconds
    while (true) {
        SendConsentRequest();
        co_await engine::Until([] { return state->consent != ConsentState::Process; });
        if (state->consent == ConsentState::Success) break;
        engine::Delay pause(retryTime, engine::Clock::Real);
        co_await std::move(pause);
    }
    engine::Guarded("advertisement", [] { Advertisements::Current().Start(ActivateADS); });
}

void Run(const Action& action) {
    if (action) action();
}

void CountReward() {
    // Adds to what is left: 2 minutes and a bonus of 3 give 5. A negative rest counts as 0.
    SetCooldown(std::max(state->withoutInterstitialTime, 0) + Parameters().remoteConfig.rewardInterstitialDisable);
    state->banner.CountReward();
}

}

bool VarloADS::HasSavedAge() { return engine::Preferences::Has(ageKey); }
void VarloADS::SetADSRating(int age) {
    if (!HasSavedAge()) engine::Preferences::SetInt(ageKey, age);
}

void VarloADS::Init() {
    // The exchange lets only the first call through, so there is never a second consent loop.
    if (!std::exchange(state->isInitialized, true)) ObtainConsent();
}

ConsentState VarloADS::consentState() { return state->consent; }
bool VarloADS::isReady() { return state->isReady; }
bool VarloADS::isCanShowConsent() { return state->isCanShowConsent; }
bool VarloADS::IsConsentAsked() { return Consent::Current().IsFormOpen(); }

void VarloADS::SetIsCanShowConsent(bool value) {
    // Set before the form is withdrawn, so that a MayAsk from then on already sees the new value.
    state->isCanShowConsent = value;
    if (!value && state->isInitialized && state->consent == ConsentState::Process) Consent::Current().WithdrawForm();
}

void VarloADS::LoadInterstitial() { Load(state->interstitial); }
void VarloADS::LoadReward() { Load(state->rewarded); }

// True without advertisements, too, since TryShowReward then grants the reward directly.
bool VarloADS::IsLoadRewarded() { return Parameters().fullNoADSMode || state->rewarded.IsLoaded(); }
engine::Event<bool>& VarloADS::onRewardActiveStateChange() { return state->rewarded.onActiveStateChange; }

bool VarloADS::TryShowReward(const Action& onSuccess, const Action& onFailed) {
    if (Parameters().fullNoADSMode) {
        Run(onSuccess);
        return true;
    }
    // Shared by the two callbacks below, which can outlive this call.
    const auto isRewarded = std::make_shared<bool>(false);
    const auto reward = [=] {
        if (std::exchange(*isRewarded, true)) return;  // some advertisers report it twice
        CountReward();
        engine::Guarded("Reward", [&] { Run(onSuccess); });
        onRewardShow();
    };
    // Tells success from failure by the flag alone, so it counts on the reward being reported
    // before the close.
    const auto close = [=] {
        if (!*isRewarded) Run(onFailed);
    };
    if (state->rewarded.TryShow(close, reward)) return true;
    LoadReward();
    Run(onFailed);
    return false;
}

bool VarloADS::TryShowInterstitial(const Action& onClose) {
    if (state->isReady && !Parameters().fullNoADSMode && state->withoutInterstitialTime <= 0) {
        onInterstitialShow();
        // Once one is shown, onClose belongs to the provider and must not run here as well.
        // Otherwise a new one is requested and onClose runs at once.
        if (state->interstitial.TryShow(onClose)) return true;
        LoadInterstitial();
    }
    Run(onClose);
    return false;
}

bool VarloADS::IsBannerVisible() { return state->banner.isVisible(); }
engine::Event<>& VarloADS::onBannerShow() { return state->banner.onShow; }
engine::Event<>& VarloADS::onBannerHide() { return state->banner.onHide; }

}
