/*
 * Bundles several rewards into one and forwards claims to them. TryShowBonusPopup hands the
 * claimable ones to a BonusPopup, which then does the giving; if none can be shown, they are given
 * on the spot.
 */
#include "game/rewards/cards/bonus_gift.h"

#include <algorithm>

#include "engine/localisation/localisation.h"
#include "game/rewards/cards/bonus_popup.h"
#include "game/rewards/cards/kept_fields.h"

namespace game::rewards {

void BonusGift::Describe(engine::Fields<BonusGift>& fields) {
    fields("type", &BonusGift::type);
    fields("bonuses", &BonusGift::_bonuses).Required();
}

Bonuses BonusGift::Claimable() const {
    Bonuses claimable;
    std::ranges::copy_if(_bonuses, std::back_inserter(claimable), [](const auto& bonus) { return bonus->IsCanClaimReward(); });
    // Of three rewards with one claimable, just that one is given; with none claimable, all three
    // are.
    return claimable.empty() ? _bonuses : claimable;
}

void BonusGift::GetBonus() {
    for (const auto& bonus : Claimable()) bonus->GetBonus();
}
void BonusGift::GetMulitipliedBonus() {
    for (const auto& bonus : Claimable()) bonus->GetMulitipliedBonus();
}
bool BonusGift::HasDoubleBonus() const {
    // Asks all rewards held, including those Claimable would leave out.
    return std::ranges::any_of(_bonuses, [](const auto& bonus) { return bonus->HasDoubleBonus(); });
}

// A place that can still be won says more than a box.
BonusLook BonusGift::GetLook() {
    BonusLook look{.icon = RewardsIcoContainer::LoadFromResources().GetGiftIco(type)};
    for (const auto& bonus : _bonuses) {
        // The first claimable reward with an islet wins; later ones are skipped.
        if (look.islet || !bonus->IsCanClaimReward()) continue;
        const BonusLook best = bonus->GetLook();
        if (!best.islet) continue;
        look.islet = best.islet;
        look.term = best.term;
    }
    return look;
}

BonusPopup* BonusGift::TryShowBonusPopup(bool withSound) {
    // An empty gift opens nothing and returns null, as does a failed Show.
    BonusPopup* const popup = _bonuses.empty() ? nullptr : BonusPopup::Show(Claimable(), withSound, offersFilm);
    if (!popup) GetBonus();
    return popup;
}

void BonusGift::Keep(KeptFields& kept) { kept(_bonuses); }

}
