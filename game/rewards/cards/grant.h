#pragma once

#include <string>

#include "engine/maths/vectors.h"

// What kinds of rewards have in common when they are given.
namespace game::rewards {

// For the analytics: which reward, and the balance afterwards.
void SendBonus(const std::string& name, bool isHardMoney = false);        // a plain claim
void SendSkinLevel(const std::string& skin, int level);
void SendBonusReward(const std::string& name, bool isHardMoney = false);  // a multiplied one

// Stars, above all windows: what was claimed by a touch of this place is on its way.
void ShowClaimed(engine::Vec3 place);

}
