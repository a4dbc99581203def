/*
 * Holds what rewards have in common: the ways to claim one, and the amounts of those that are
 * counted. Claim leaves it to TryShowBonusPopup whether the reward is given at once or through a
 * pop-up, and runs the callback accordingly.
 */
#include "game/rewards/cards/base_bonus.h"

#include <algorithm>

#include "engine/maths/rounding.h"
#include "engine/storage/file_store.h"
#include "game/rewards/cards/bonus_popup.h"
#include "game/rewards/cards/kept_fields.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/skins/skins_data_base.h"

namespace game::rewards {

BonusPopup* BaseBonus::TryShowBonusPopup(bool) {
    GetBonus();
    return nullptr;
}

void BaseBonus::Claim(const std::function<void()>& then, bool withSound) {
    engine::FileStore::SaveFrame();
    BonusPopup* const popup = TryShowBonusPopup(withSound);
    if (popup) popup->AddOnClaimCallback(then);
    else if (then) then();
}

void BaseBonus::ClaimPaid(const std::function<void()>& then, bool withSound) {
    // The reward must be owned by a shared_ptr, as those in Bonuses are; otherwise
    // shared_from_this throws.
    PaidReward::Keep(shared_from_this())->Claim(then, withSound);
}

void CountedBonus::Keep(KeptFields& kept) {
    int amount = GetShowedAmount();
    kept("count", amount);
    // Takes over whatever the call above left in amount. The authored count stays untouched.
    SetAdjustedCount(amount);
}

void CountedBonus::Describe(engine::Fields<CountedBonus>& fields) { fields("count", &CountedBonus::count).Range(1, 1'000'000); }

int CountedBonus::GetCountByOpenedSkinsCount(float minMultiplier, float maxMultiplier) const {
    const skins::SkinsDataBase& skins = skins::SkinsDataBase::LoadFromResources();
    // The first skin counts neither here nor among the opened ones, and the minimum of 1 avoids a
    // division by zero.
    const float others = static_cast<float>(std::max<int>(static_cast<int>(skins.data.size()) - 1, 1));
    const float share = std::clamp(static_cast<float>(skins.GetOpenedCount() - 1) / others, 0.0f, 1.0f);
    const float factor = minMultiplier + (maxMultiplier - minMultiplier) * share;
    // With 6 of 11 skins opened the share is 0.5, and multipliers of 1 and 3 give a factor of 2: a
    // count of 120 makes 240, which rounds to 200.
    return engine::RoundedToInt(factor * static_cast<float>(count) * 0.01f) * 100;
}

}
