#pragma once

namespace game::money {

// What something costs. The one way to take coins and gems from a player:
//
//     if (!Pay({.gems = 25})) return;
//     MapsDataBase::OpenMap(next);
//
// What changes within one frame is on the disk as a whole or not at all, and before anybody sees it. So whoever gives in the
// frame in which he was paid has nothing to save, and a game that is killed at any moment has done both or neither. What is
// given later than it is paid is a reward to be kept meanwhile: BaseBonus::ClaimPaid and PaidReward.
struct Price {
    int coins = 0;
    int gems = 0;

    bool IsAffordable() const;
};

// False, and nothing is taken, if the player lacks some of it.
[[nodiscard]] bool Pay(const Price& price);

}
