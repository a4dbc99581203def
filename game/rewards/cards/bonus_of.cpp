/*
 * Translates the amounts of a progress::Reward into bonus objects, one for each part that is
 * present. A single part is returned bare, anything else inside a BonusGift, so the result is
 * never null.
 */
#include "game/rewards/cards/bonus_of.h"

#include "game/progress/reward.h"
#include "game/rewards/cards/bonus_add_booster.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/cards/unlocking_bonuses.h"

namespace game::rewards {

std::shared_ptr<BaseBonus> BonusOf(const progress::Reward& reward) {
    Bonuses bonuses;
    if (reward.coins > 0) bonuses.push_back(std::make_shared<BonusAddZubos>(reward.coins));
    if (reward.gems > 0) bonuses.push_back(std::make_shared<BonusAddHardMoney>(reward.gems));
    if (reward.energy > 0) bonuses.push_back(std::make_shared<BonusEnergy>(reward.energy));
    if (reward.boosters > 0) bonuses.push_back(std::make_shared<BonusAddBooster>(reward.booster, reward.boosters));
    // Zero is a valid value here, unlike in the amounts above; a negative one means no skin level.
    if (reward.skinLevelOf >= 0) bonuses.push_back(std::make_shared<BonusAddSkinLevel>(reward.skinLevelOf));
    // A reward without any parts also skips this and becomes an empty gift.
    if (bonuses.size() == 1) return bonuses.front();
    return std::make_shared<BonusGift>(std::move(bonuses));
}

}
