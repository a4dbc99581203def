/*
 * Keeps one advertisement of a kind ready: Load starts a chain of requests that repeats itself
 * after delays until OnAnswer gets no error, and TryShow uses the result up and starts the next
 * chain.
 */
#include "game/services/ads_provider.h"

#include "engine/log/log.h"
#include "game/services/ads_rating.h"

namespace game::services {

using engine::Advertisements;

namespace {

constexpr double networkCheckTime = 5, afterErrorTime = 20;  // seconds

}

void ADSProvider::Load() {
    if (isLoading || IsLoaded()) return;
    isLoading = true;
    Request();
}

bool ADSProvider::IsLoaded() const { return !isUsedUp && Advertisements::Current().IsReady(kind); }

void ADSProvider::Request() {
    if (!Advertisements::Current().HasNetwork()) {
        RequestAfter(networkCheckTime);
        return;
    }
    try {
        Advertisements::Current().Load(kind, ADSRating::OfPlayer().CreateRequest(unit), [this](const std::string& error) { OnAnswer(error); });
    } catch (const std::exception& error) {
        OnAnswer(error.what());
    }
}

engine::Task<> ADSProvider::RequestAfter(double seconds) {
    engine::Delay pause(seconds * 1000, engine::Clock::Real);
    co_await std::move(pause);
    // Not Load, which would return at once, since isLoading stays true during the wait to keep a
    // second chain from starting.
    Request();
}

void ADSProvider::OnAnswer(const std::string& error) {
    if (!error.empty()) {
        // Waits 20 s after the first failure, 40 after the second, 60 after the third.
        RequestAfter(afterErrorTime * ++failures);
        return;
    }
    isLoading = isUsedUp = false;
    failures = 0;
    onActiveStateChange(true);
}

bool ADSProvider::TryShow(const std::function<void()>& onClose, const std::function<void()>& onRewarded) {
    if (!IsLoaded()) return false;
    const auto close = [this, onClose] {
        Load();
        if (onClose) onClose();
    };
    bool isShown = false;
    engine::Guarded("Advertisement", [&] { isShown = Advertisements::Current().Show(kind, close, onRewarded); });
    // A refused one may still count as ready; this makes IsLoaded false, so that the Load below
    // really asks for another.
    isUsedUp = !isShown;
    onActiveStateChange(false);
    if (!isShown) Load();
    return isShown;
}

}
