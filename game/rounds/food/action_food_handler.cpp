/*
 * Starting the objects appends their records to the round's list in no useful order, so it is
 * sorted once at the end: TryGetMinFoodLevel relies on that.
 */
#include "game/rounds/food/action_food_handler.h"

#include "game/rounds/food/obj_score.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

ActionFoodHandler::ActionFoodHandler(const std::vector<ObjScore*>& scores) : _scores(scores.begin(), scores.end()) {}

void ActionFoodHandler::AwakeActor() {
    for (const engine::Ref<ObjScore>& food : _scores) food->AwakeActor();
}

void ActionFoodHandler::StartActor() {
    for (const engine::Ref<ObjScore>& food : _scores) food->StartActor();
    SortByLevel(LocalInformation::round.foodModels);
}

}
