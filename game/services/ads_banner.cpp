/*
 * Decides once per period whether the banner shows, by the rewards counted in the period before.
 * Visibility, count and minutes left are kept as preferences, so Activate first restores the last
 * state and then starts the endless loop of Periods, which goes through SetVisible for every
 * change.
 */
#include "game/services/ads_banner.h"

#include "engine/log/log.h"
#include "engine/services/advertisements.h"
#include "engine/storage/preferences.h"
#include "game/services/ads_rating.h"

namespace game::services {

using engine::Advertisements;

namespace {

constexpr engine::Preference<int> visibility{"BannerVisibility", 0, 0, 1};
constexpr engine::Preference<int> rewardsCount{"BannerRewardsCount"};

engine::Preference<int> RemainTime() {
    const int period = ADSParameters::LoadFromResources().remoteConfig.bannerUpdateTime;
    return {"RemainBannerTime", period, 0, period};
}

}

void ADSBanner::Activate() {
    SetVisible(visibility.Get() == 1);
    Periods();
}

void ADSBanner::CountReward() { rewardsCount.Set(rewardsCount.Get() + 1); }

engine::Task<> ADSBanner::Periods() {
    const ADSParameters::RemoteConfig& rules = ADSParameters::LoadFromResources().remoteConfig;
    for (;;) {
        // Saved after each minute: a run that ends with 12 left makes the next one wait 12, not a
        // whole period.
        for (int left = RemainTime().Get(); left > 0; RemainTime().Set(--left)) {
            engine::Delay minute(60'000, engine::Clock::Real);
            co_await std::move(minute);
        }
        // With a limit of 4, 3 rewards bring the banner and 4 keep it away.
        const bool isDue = rewardsCount.Get() < rules.bannerRewardsLimit;
        visibility.Set(isDue ? 1 : 0);
        if (isDue != _isVisible) SetVisible(isDue);
        rewardsCount.Set(0);
        RemainTime().Set(rules.bannerUpdateTime);
    }
}

void ADSBanner::SetVisible(bool value) {
    const bool wasVisible = std::exchange(_isVisible, value);
    engine::Guarded("Banner", [&] {
        const auto makeRoom = [](const std::string&) { engine::Screen::SetStrip(Advertisements::Current().BannerHeight()); };
        if (value) Advertisements::Current().LoadBanner(ADSRating::OfPlayer().CreateRequest(&ADSUnits::banner), makeRoom);
        else if (wasVisible) Advertisements::Current().RemoveBanner();
    });
    // Room is made only when the banner calls back, but given up at once.
    if (!value) engine::Screen::SetStrip(0);
    value ? onShow() : onHide();
}

}
