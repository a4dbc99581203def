#include "game/services/varlo_ads.h"

#include "engine/flow/task.h"
#include "engine/log/log.h"
#include "engine/services/advertisements.h"
#include "engine/services/consent.h"
#include "engine/storage/preferences.h"
#include "game/services/ads_parameters.h"

namespace game::services {

using engine::AdvertisementKind;
using engine::Advertisements;
using engine::Consent;
using Action = std::function<void()>;

namespace {

constexpr const char* ageKey = "Age";
constexpr const char* cooldownKey = "InterstitialCooldown";
constexpr int ageOfConsent = 13;

struct State {
    ConsentState consent = ConsentState::Process;
    bool isCanShowConsent = true;
    bool isInitialized = false;
    bool isReady = false;
    int withoutInterstitialTime = 0;  // minutes left until the next one may come
};
engine::SharedState<State> state;

const ADSParameters& Parameters() { return *engine::Resources::Load<ADSParameters>(); }

void SetCooldown(int minutes) {
    state->withoutInterstitialTime = minutes;
    engine::Preferences::SetInt(cooldownKey, minutes);
}

void Load(AdvertisementKind kind) {
    if (!state->isReady || Advertisements::Current().IsReady(kind)) return;
    const bool isForChildren = engine::Preferences::GetInt(ageKey) < ageOfConsent;
    const char* const unit = kind == AdvertisementKind::Rewarded ? "reward" : "interstitial";
    engine::Guarded("advertisement", [&] {
        Advertisements::Current().Load(kind, {.unit = unit, .rating = "MA", .isForChildren = isForChildren}, [](const std::string&) {});
    });
}

engine::Task<> CooldownProcess() {
    while (true) {
        engine::Delay minute(60'000, engine::Clock::Real);
        co_await std::move(minute);
        if (state->withoutInterstitialTime > 0) SetCooldown(state->withoutInterstitialTime - 1);
        if (state->withoutInterstitialTime <= 0) VarloADS::LoadInterstitial();
    }
}

void Activate(const std::string& error) {
    if (!error.empty()) return;
    state->isReady = true;
    VarloADS::LoadReward();
    const int saved = engine::Preferences::GetInt(cooldownKey, Parameters().beforeFirstInterstitial);
    SetCooldown(std::max(saved, Parameters().beforeAppStartInterstitial));
    CooldownProcess();
}

void Fail(const std::string& reason) {
    engine::Log::Information("No consent to advertisements yet: {}", reason);
    state->consent = ConsentState::Failed;
}

bool MayAsk() {
    if (!state->isCanShowConsent) Fail("a round is played");
    else if (!Advertisements::Current().HasNetwork()) Fail("there is no network");
    else return true;
    return false;
}

void OnFormClosed(const std::string& error) {
    if (!error.empty()) Fail(error);
    else if (!Consent::Current().MayRequestAdvertisements()) Fail("the player doesn't agree");
    else state->consent = ConsentState::Success;
}

// An answer that throws is one that says no.
template<class Call>
void Try(Call call) {
    try {
        call();
    } catch (const std::exception& error) {
        Fail(error.what());
    }
}

void SendConsentRequest() {
    state->consent = ConsentState::Process;
    if (!MayAsk()) return;
    const bool isUnderAge = engine::Preferences::GetInt(ageKey) < ageOfConsent;
    Try([&] {
        Consent::Current().Update(isUnderAge, [](const std::string& error) {
            if (!error.empty()) return Fail(error);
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
    engine::Guarded("advertisement", [] { Advertisements::Current().Start(Activate); });
}

void Run(const Action& action) {
    if (action) action();
}

bool Show(AdvertisementKind kind, const Action& onClosed, const Action& onReward) {
    bool isShown = false;
    engine::Guarded("advertisement", [&] { isShown = Advertisements::Current().Show(kind, onClosed, onReward); });
    return isShown;
}

}

bool VarloADS::HasSavedAge() { return engine::Preferences::Has(ageKey); }
void VarloADS::SetADSRating(int age) {
    if (!HasSavedAge()) engine::Preferences::SetInt(ageKey, age);
}

void VarloADS::Init() {
    if (!std::exchange(state->isInitialized, true)) ObtainConsent();
}

ConsentState VarloADS::consentState() { return state->consent; }
bool VarloADS::isReady() { return state->isReady; }
void VarloADS::SetIsCanShowConsent(bool value) { state->isCanShowConsent = value; }
bool VarloADS::isCanShowConsent() { return state->isCanShowConsent; }

void VarloADS::LoadInterstitial() { Load(AdvertisementKind::Interstitial); }
void VarloADS::LoadReward() { Load(AdvertisementKind::Rewarded); }

bool VarloADS::IsLoadRewarded() { return Advertisements::Current().IsReady(AdvertisementKind::Rewarded); }

bool VarloADS::TryShowReward(const Action& onSuccess, const Action& onFailed) {
    const auto isRewarded = std::make_shared<bool>(false);
    const auto reward = [=] {
        *isRewarded = true;
        SetCooldown(state->withoutInterstitialTime + Parameters().rewardInterstitialDisable);
        Run(onSuccess);
    };
    const auto close = [=] {
        LoadReward();
        if (!*isRewarded) Run(onFailed);
    };
    if (IsLoadRewarded() && Show(AdvertisementKind::Rewarded, close, reward)) return true;
    LoadReward();
    Run(onFailed);
    return false;
}

bool VarloADS::TryShowInterstitial(const Action& onClose) {
    const bool isDue = state->withoutInterstitialTime <= 0;
    if (isDue && Advertisements::Current().IsReady(AdvertisementKind::Interstitial)) {
        const auto close = [onClose] {
            LoadInterstitial();
            Run(onClose);
        };
        if (Show(AdvertisementKind::Interstitial, close, {})) return true;
    }
    Run(onClose);
    return false;
}

}
