#pragma once

#include <string>
#include <vector>

#include "game/rewards/roulette/bonus_container.h"

namespace game::rewards {

struct RouletteCard {
    std::shared_ptr<BaseBonus> bonus;
    RouletteTier tier = RouletteTier::Blue;
};

// Chooses the cards of the roulette. They stay until the player asks for new ones.
class RouletteController {
public:
    static void GetBonusInfo();  // draws
    static const std::vector<RouletteCard>& bonusTypes();     // each card once, the rarest first
    static const std::vector<RouletteCard>& bonusFullList();  // the strip

    // Before they are shown: others in place of what the player has got elsewhere, and prizes that fit the player.
    static void ChangeUselessBonuses();
    static void ChangeBonusesValues();

    // What comes once is gone from both lists once it is given.
    static void Remove(const std::string& uniqueKey);

    // By the difficulty, which lies above this room and answers for it.
    inline static float (*rewardsMultiplier)() = [] { return 1.0f; };
};

}
