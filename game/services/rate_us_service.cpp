/*
 * Counts down the minutes until the player may be asked for a rating, and leads to the store's
 * review form. The shared state holds the countdown and whether asking is still wanted; both are
 * saved, so they go on in the next run. CountDown lowers the timer, TryOpenWindow raises onShow
 * once it has run out, and OnClose starts it anew. RateUs goes its own way, without a look at
 * either.
 */
#include "game/services/rate_us_service.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "engine/flow/task.h"
#include "engine/services/links.h"
#include "engine/services/review.h"
#include "game/saving/save_service.h"

namespace game::services {

using engine::Links;
using engine::Review;
using saving::SaveService;

namespace {

constexpr const char* group = "API";
constexpr const char* isNeeded = "IsNeedRateUs";
constexpr const char* isFirst = "IsFirstRateUsShow";
constexpr const char* timeLeft = "ToRateUsTime";

const RateUsParameters::RemoteConfig& Delays() { return RateUsParameters::LoadFromResources().remoteConfig; }

engine::Task<> CountDown();

struct State {
    engine::Event<> onShow;
    bool isNeedShow = SaveService::Load(RateUsParameters::LoadFromResources().isEnableRateUs, isNeeded, group);
    // What was left last time counts, but never less than the start delay: with the usual values a
    // first run waits 30 minutes, and a run with 2 saved minutes waits 5.
    int timer = std::max(Delays().afterAppStartDelay,
                         SaveService::Load(SaveService::Load(true, isFirst, group) ? Delays().firstShowDelay : Delays().otherShowDelay, timeLeft, group));

    State() {
        if (isNeedShow) CountDown();
    }
};
engine::SharedState<State> state;

engine::Task<> CountDown() {
    for (;;) {
        engine::Delay minute(60'000, engine::Clock::Real);
        // The wait comes before the first use of state, as State's own constructor begins this
        // task.
        co_await std::move(minute);
        if (state->timer > 0) SaveService::Save(--state->timer, timeLeft, group);
    }
}

// The store's own form comes in two steps. Where one fails, its page opens.
void Take(void (Review::*step)(engine::ServiceAnswer), std::function<void()> next = {}) {
    const auto goOn = [next = std::move(next)](const std::string& error) {
        if (!error.empty()) Links::Current().OpenStorePage();
        else if (next) next();
    };
    try {
        (Review::Current().*step)(goOn);
    } catch (const std::exception& error) {
        // A thrown error ends like a reported one: at the store page.
        goOn(error.what());
    }
}

}

const RateUsParameters& RateUsParameters::LoadFromResources() {
    static const RateUsParameters usual;
    const RateUsParameters* const authored = engine::Resources::Load<RateUsParameters>();
    return authored ? *authored : usual;
}

void RateUsParameters::RemoteConfig::Describe(engine::Fields<RemoteConfig>& fields) {
    // 100000 minutes are about 69 days.
    fields("firstShowDelay", &RemoteConfig::firstShowDelay).Range(0, 100000);
    fields("otherShowDelay", &RemoteConfig::otherShowDelay).Range(0, 100000);
    fields("afterAppStartDelay", &RemoteConfig::afterAppStartDelay).Range(0, 100000);
    fields("playerDeadDelay", &RemoteConfig::playerDeadDelay).Range(0, 100000);
    fields("eventFailedDelay", &RemoteConfig::eventFailedDelay).Range(0, 100000);
    fields("interstitialShowDelay", &RemoteConfig::interstitialShowDelay).Range(0, 100000);
}

void RateUsParameters::Describe(engine::Fields<RateUsParameters>& fields) {
    fields("isEnableRateUs", &RateUsParameters::isEnableRateUs);
    fields("remoteConfig", &RateUsParameters::remoteConfig);
}

engine::Event<>& RateUsService::onShow() { return state->onShow; }
bool RateUsService::isNeedShow() { return state->isNeedShow; }
// Changes only the value in memory; the saved one follows with CountDown's next step.
void RateUsService::AddTime(int minutes) { state->timer += minutes; }
bool RateUsService::TryOpenWindow() { return state->timer <= 0 && TryOpenWindowWithoutTimer(); }

bool RateUsService::TryOpenWindowWithoutTimer() {
    if (state->isNeedShow) state->onShow();
    // Read again after the event, as a listener may have ended the asking through TryRateUs.
    return state->isNeedShow;
}

void RateUsService::OnClose() {
    SaveService::Save(false, isFirst, group);
    // Saved with the next step of CountDown, as 1439 from 1440.
    state->timer = Delays().otherShowDelay;
}

bool RateUsService::TryRateUs() {
    if (std::exchange(state->isNeedShow, false)) {
        SaveService::Save(false, isNeeded, group);
        return false;
    }
    RateUs();
    return true;
}

void RateUsService::RateUs() {
    // Launch follows only if Request reports no error.
    Take(&Review::Request, [] { Take(&Review::Launch); });
}

void RateUsService::SendToMail(std::string_view email, std::string_view title) {
    // Both texts go in unchanged, so a "&" in the title would end the subject.
    Links::Current().Open(fmt::format("mailto:{}?subject={}&body=", email, title));
}

}
