/*
 * Reads the roulette's four card lists and their chances from data, and hands them out as one
 * array, so that RouletteController can treat the tiers alike in a single loop.
 */
#include "game/rewards/roulette/bonus_container.h"

namespace game::rewards {

void BonusContainer::Describe(engine::Fields<BonusContainer>& fields) {
    fields("blueCards", &BonusContainer::blueCards).Required();
    fields("deepBlueCards", &BonusContainer::deepBlueCards).Required();
    fields("lightVioletCards", &BonusContainer::lightVioletCards).Required();
    fields("violetCards", &BonusContainer::violetCards).Required();
    fields("blueCardsGetChance", &BonusContainer::blueCardsGetChance).Range(0, 100);
    fields("deepBlueCardsGetChance", &BonusContainer::deepBlueCardsGetChance).Range(0, 100);
    fields("lightVioletCardsGetChance", &BonusContainer::lightVioletCardsGetChance).Range(0, 100);
    fields("violetCardsGetChance", &BonusContainer::violetCardsGetChance).Range(0, 100);
}

// The tiers hold references to this container's members, not copies, so they must not outlive it.
// With chances of {50, 20} a tier gets two separate attempts and gives at most two cards; a Blue
// one then lies on the strip three times.
std::array<BonusContainer::Tier, 4> BonusContainer::Tiers() const {
    return {{{RouletteTier::Violet, violetCards, violetCardsGetChance, 1},
             {RouletteTier::LightViolet, lightVioletCards, lightVioletCardsGetChance, 1},
             {RouletteTier::DeepBlue, deepBlueCards, deepBlueCardsGetChance, 2},
             {RouletteTier::Blue, blueCards, blueCardsGetChance, 3}}};
}

}
