#pragma once

#include <vector>

#include "engine/objects/ref.h"

namespace game::rounds {

class ObjScore;

// One edible object of the level, as holes look for food.
struct FoodModel {
    engine::Ref<ObjScore> food;
    int level = 0;
    bool isLive = true;  // on the map: neither eaten nor waiting to come back
};

// Null if the object has no record.
FoodModel* TryGet(std::vector<FoodModel>& models, const ObjScore& food);
void SortByLevel(std::vector<FoodModel>& models);
// The level of the first live record of a list that is sorted by level. False without one.
bool TryGetMinFoodLevel(const std::vector<FoodModel>& models, int& level);

}
