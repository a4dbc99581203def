/*
 * Answers eaten food with a timed return, in place of the inherited handling.
 */
#include "game/events/rounds/lone_round.h"

#include "game/rounds/food/obj_score.h"

namespace game::events {

void LoneRound::OnEatFoodMath(rounds::ObjScore& food) {
    BringBackAfter(timeToRespawnFood, food);
}

}
