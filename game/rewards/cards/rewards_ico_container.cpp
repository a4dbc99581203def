/*
 * Ties the six reward pictures to their names in the asset's data, all of them required, and picks
 * a gift's picture by its size.
 */
#include "game/rewards/cards/rewards_ico_container.h"

#include "engine/interface/sprite.h"

namespace game::rewards {

void RewardsIcoContainer::Describe(engine::Fields<RewardsIcoContainer>& fields) {
    fields("softMoney", &RewardsIcoContainer::softMoney).Required();
    fields("hardMoney", &RewardsIcoContainer::hardMoney).Required();
    fields("energy", &RewardsIcoContainer::energy).Required();
    fields("smallGift", &RewardsIcoContainer::smallGift).Required();
    fields("mediumGift", &RewardsIcoContainer::mediumGift).Required();
    fields("largeGift", &RewardsIcoContainer::largeGift).Required();
}

const engine::Sprite* RewardsIcoContainer::GetGiftIco(BonusGiftType type) const {
    // Whatever is neither Small nor Medium gets the large picture, so a new size needs a branch of
    // its own here.
    return type == BonusGiftType::Small ? smallGift : type == BonusGiftType::Medium ? mediumGift : largeGift;
}

}
