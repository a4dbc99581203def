#pragma once

#include "game/rewards/cards/base_bonus.h"

namespace game::progress {
struct Reward;
}

namespace game::rewards {

// What a task, a level or a medal pays, as a reward to show and to hand over. Several things together are a gift.
std::shared_ptr<BaseBonus> BonusOf(const progress::Reward& reward);

}
