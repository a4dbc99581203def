/*
 * Manages a small stock of coin gifts that refills with time, kept in the preferences as a count
 * and the start of the running period. Count turns elapsed time into gifts whenever it is asked,
 * so even reading the state may write to the preferences. Claim checks the state, plays a film if
 * one is needed, and lets ClaimBonus take one gift off and pay it out through PaidReward.
 * Listeners learn of claims and resets through changed.
 */
#include "game/rewards/gifts/iap_gift.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "engine/storage/preferences.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/saved_moment.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skins_data_base.h"
#include "utilities/async/timer_utility.h"

namespace game::rewards {

using shell::ApplicationController;
using shell::Feedback;

namespace {

constexpr const char* claimsKey = "IapBonusClaimed";
constexpr shell::SavedMoment lastOpenTime{"IapBonusLastOpenTime", true};  // where the period that runs now has begun

const shell::GiftSettings& Settings() { return engine::Resources::Load<shell::AdditionalSettingsContainer>()->gift; }
std::chrono::minutes Period() { return std::chrono::minutes(Settings().iapGiftTime); }
// The count is written only here, so it stays between 0 and the configured maximum.
void SaveCount(int count) { engine::Preferences::SetInt(claimsKey, std::clamp(count, 0, Settings().iapGiftCount)); }

// Holds the gift that is on show without keeping it alive. Once that is gone the pointer expires,
// and Claim works again.
engine::SharedState<std::weak_ptr<PaidReward>> shown;

}

int IAPGiftController::Count() {
    const int most = Settings().iapGiftCount;
    const int count = engine::Preferences::GetInt(claimsKey, most);
    // With a full stock no period runs, so the saved moment is left alone. A missing entry counts
    // as full.
    if (count >= most) return count;
    const engine::DateTime now = engine::Calendar::now();
    if (!lastOpenTime.Get()) lastOpenTime.Set(now);  // else it would never come back
    engine::DateTime begin = lastOpenTime.EndOf({});
    // The gifts still missing are the limit: 1 left of 4 leaves room for 3, however long the game
    // was closed.
    const int back = utilities::async::TimerUtility::CalculateOfflineTicks(begin, now, Period(), most - count).count;
    // Leaves before anything is written, which matters because the views ask again and again.
    if (back == 0) return count;
    lastOpenTime.Set(begin);
    SaveCount(count + back);
    return count + back;
}

engine::TimeSpan IAPGiftController::TimeToNext() {
    // Count runs first and may move the start of the period on, so the time left belongs to the
    // period that runs now.
    return Count() >= Settings().iapGiftCount ? engine::TimeSpan(0) : lastOpenTime.EndOf(Period()) - engine::Calendar::now();
}

IAPGiftController::StateType IAPGiftController::GetCurrentGiftState() {
    const int count = Count();
    if (count == 0) return StateType::Inactive;
    // The free gifts are the first ones out of a full stock: with 4 in all and 1 free, a count of
    // 4 is free, and 3, 2 and 1 cost a film.
    if (count > Settings().iapGiftCount - Settings().iapGiftFreeCount) return StateType::Active;
    return services::VarloADS::IsLoadRewarded() ? StateType::RewardActive : StateType::RewardInactive;
}

void IAPGiftController::Claim() {
    if (!shown->expired()) return;
    const StateType state = GetCurrentGiftState();
    if (state == StateType::Active) services::AnalyticsTutorial::Send("IAP_collect_gift_tutorial", "Use", "Free");
    if (state == StateType::Active) ClaimBonus();
    else if (state == StateType::RewardActive) {
        shell::GameADSUtility::TryShowReward([] {
            services::AnalyticsTutorial::Send("IAP_collect_gift_tutorial", "Use", "Ads");
            ClaimBonus();
        });
    }
}

void IAPGiftController::ClaimBonus() {
    const int before = Count();
    // Taking the first gift from a full stock starts the clock. Without this an old moment would
    // bring the gift straight back. If the stock wasn't full, a period is running already and goes
    // on undisturbed.
    if (before >= Settings().iapGiftCount) lastOpenTime.Set(engine::Calendar::now());
    SaveCount(before - 1);
    const int zubos = GetGiftZubosCount();
    const Bonuses coins{std::make_shared<BonusAddZubos>(zubos, "IapBonusController")};
    // Stored before it is shown, so the coins still arrive if the window or the game goes away.
    const auto gift = PaidReward::Keep(std::make_shared<BonusGift>(coins));
    *shown = gift;
    // The amount is captured, so the follow-up matches the coins in the gift even if another skin
    // is opened meanwhile.
    gift->Claim([zubos] { OnClaimSuccess(zubos); });
    changed();
}

void IAPGiftController::OnClaimSuccess(int zubos) {
    shell::rateUs->AddRateUsScore(1);
    const shell::VibrationConfig& vibration = ApplicationController::run.settingsContainer->vibration;
    // The big vibration starts at 20 opened skins, which give 1000 coins; 19 give 950.
    Feedback::DoVibration(zubos > 999 ? vibration.rewardBig : vibration.rewardSmall);
    services::AnalyticsController::Send("IAPGift", "Status", "Get");
}

// Evaluated from left to right in whole numbers, which yields full tens: 3 skins make 150, then
// 15, then 150.
int IAPGiftController::GetGiftZubosCount() { return 50 * skins::SkinsDataBase::LoadFromResources().GetOpenedCount() / 10 * 10; }

void IAPGiftController::ResetGift_TestTool() {
    // The saved moment can stay as it is, because the next claim from a full stock sets it anew.
    SaveCount(Settings().iapGiftCount);
    changed();
}

}
