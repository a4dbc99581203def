/*
 * Finds and orders the round's food records with plain linear searches; a pointer from TryGet fits
 * its thing only until the vector grows or is sorted.
 */
#include "game/rounds/food/food_model.h"

#include <algorithm>
#include <limits>

#include "game/rounds/food/obj_score.h"

namespace game::rounds {

FoodModel* TryGet(std::vector<FoodModel>& models, const ObjScore& food) {
    const auto found = std::find_if(models.begin(), models.end(), [&](const FoodModel& each) { return each.food == &food; });
    return found == models.end() ? nullptr : &*found;
}

void SortByLevel(std::vector<FoodModel>& models) { std::ranges::sort(models, {}, &FoodModel::level); }

bool TryGetMinFoodLevel(const std::vector<FoodModel>& models, int& level) {
    const auto found = std::find_if(models.begin(), models.end(), [](const FoodModel& each) { return each.isLive; });
    // Without a live record the level becomes the largest int, which no real level exceeds.
    level = found == models.end() ? std::numeric_limits<int>::max() : found->level;
    return found != models.end();
}

}
