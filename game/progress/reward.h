#pragma once

#include "engine/data/kinds.h"

namespace game::shell {
enum class BoosterType : std::uint8_t;
}

namespace game::progress {

// What a task, a level or a medal pays, as data: <reward coins="500"/>. Several things together are a gift.
// The cards and the pop-up that hand it over belong to game/rewards.
struct Reward {
    int coins = 0;
    int gems = 0;
    int energy = 0;
    int boosters = 0;  // so many of this kind
    shell::BoosterType booster{};
    int skinLevelOf = -1;  // one more level of the skin with this number

    bool IsEmpty() const { return *this == Reward{.booster = booster}; }
    bool operator==(const Reward&) const = default;

    static void Describe(engine::Fields<Reward>& fields);
};

}
