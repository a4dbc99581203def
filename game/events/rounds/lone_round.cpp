#include "game/events/rounds/lone_round.h"

#include "game/rounds/food/obj_score.h"

namespace game::events {

void LoneRound::OnEatFoodMath(rounds::ObjScore& food) {
    const auto time = static_cast<float>(timeToRespawnFood);
    food.RespawnFood(0.8f * time, 1.2f * time);
}

}
