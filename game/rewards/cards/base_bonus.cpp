#include "game/rewards/cards/base_bonus.h"

#include <algorithm>

#include "engine/maths/rounding.h"
#include "game/rewards/cards/bonus_popup.h"
#include "game/skins/skins_data_base.h"

namespace game::rewards {

BonusPopup* BaseBonus::TryShowBonusPopup(bool) {
    GetBonus();
    return nullptr;
}

void BaseBonus::Claim(const std::function<void()>& then, bool withSound) {
    BonusPopup* const popup = TryShowBonusPopup(withSound);
    if (popup) popup->AddOnClaimCallback(then);
    else if (then) then();
}

void CountedBonus::Describe(engine::Fields<CountedBonus>& fields) { fields("count", &CountedBonus::count).Range(1, 1'000'000); }

int CountedBonus::GetCountByOpenedSkinsCount(float minMultiplier, float maxMultiplier) const {
    const skins::SkinsDataBase& skins = skins::SkinsDataBase::LoadFromResources();
    const float others = static_cast<float>(std::max<int>(static_cast<int>(skins.data.size()) - 1, 1));
    const float share = std::clamp(static_cast<float>(skins.GetOpenedCount() - 1) / others, 0.0f, 1.0f);
    const float factor = minMultiplier + (maxMultiplier - minMultiplier) * share;
    return engine::RoundedToInt(factor * static_cast<float>(count) * 0.01f) * 100;
}

}
