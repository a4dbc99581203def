#pragma once

#include <array>
#include <vector>

#include "engine/data/resources.h"
#include "game/rewards/cards/base_bonus.h"

namespace game::rewards {

// From common to rare.
enum class RouletteTier { Blue, DeepBlue, LightViolet, Violet };

// What the roulette draws its cards from, tier by tier. Each chance is one attempt, in percent.
class BonusContainer : public engine::Asset {
public:
    static constexpr const char* resource = "BonusContainer";
    static const BonusContainer& LoadFromResources() { return *engine::Resources::Load<BonusContainer>(); }
    static void Describe(engine::Fields<BonusContainer>& fields);

    struct Tier {
        RouletteTier name;
        const Bonuses& cards;
        const std::vector<int>& chances;
        int copies;  // of each drawn card, on the strip
    };
    std::array<Tier, 4> Tiers() const;  // the rarest first, as they are drawn

    Bonuses blueCards, deepBlueCards, lightVioletCards, violetCards;
    std::vector<int> blueCardsGetChance, deepBlueCardsGetChance, lightVioletCardsGetChance, violetCardsGetChance;
};

}
