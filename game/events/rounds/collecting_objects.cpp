/*
 * Runs a round in which the player has to swallow a set number of things of one kind. The
 * parameters check their stages against the map and create the handler. The handler shows the task
 * at zero, counts each fitting food as it is eaten, and has the round end in a win at the goal.
 * IsFoodFits decides in both places, so the check and the round agree on what counts.
 */
#include "game/events/rounds/collecting_objects.h"

#include <algorithm>

#include "game/events/rounds/map_inventory.h"
#include "game/rounds/food/obj_score.h"

namespace game::events {

void CollectingObjectsGameModeParameters::Describe(engine::Fields<CollectingObjectsGameModeParameters>& fields) {
    fields.Include<StagedEventParameters>();
    fields("timeToRespawnFood", &CollectingObjectsGameModeParameters::timeToRespawnFood).Range(0, 3600);
}

// Half as many again as have to be swallowed, so that the last ones aren't a search.
void CollectingObjectsGameModeParameters::Validate(std::vector<std::string>& problems) const {
    StagedEventParameters::Validate(problems);
    const MapInventory* const map = MapInventory::Of(sceneId);
    // Without an inventory for the scene there is nothing to compare with, and the stages pass
    // unchecked.
    for (std::size_t i = 0; map && i < stages.size(); ++i) {
        const auto fits = [&](const progress::ObjectType& food) { return CollectingObjectsGameModeHandler::IsFoodFits(stages[i].foodType, food); };
        const auto there = std::ranges::count_if(map->food, fits);
        // One and a half times the goal in whole numbers, so nothing is rounded. For a goal of 5,
        // eight things pass with 16 against 15, and seven fail with 14.
        if (2 * there >= 3 * stages[i].goal) continue;
        problems.push_back(fmt::format("{} wants {} things, but its map has only {}", NameOfStage(i), stages[i].goal, there));
    }
}

std::unique_ptr<rounds::BaseGameModeHandler> CollectingObjectsGameModeParameters::GetModeHandler() const {
    return std::make_unique<CollectingObjectsGameModeHandler>(*this);
}

bool CollectingObjectsGameModeHandler::IsFoodFits(const progress::ObjectType& wanted, const progress::ObjectType& food) {
    // None in the wanted type means that any value will do, while None in the food's own type
    // matches only that. A stage that names no property at all therefore takes every food.
    const auto fits = [](auto property, auto own) { return property == decltype(property)::None || property == own; };
    return fits(wanted.baseType, food.baseType) && fits(wanted.baseColor, food.baseColor) && fits(wanted.baseGroup, food.baseGroup);
}

bool CollectingObjectsGameModeHandler::Counts(const rounds::ObjScore& food) const { return IsFoodFits(round.stage.foodType, food.thisType); }

void CollectingObjectsGameModeHandler::InitMainObjects(rounds::GameManager&) { round.ShowTask(0); }

void CollectingObjectsGameModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    LoneRound::OnEatFoodMath(food);
    // The base class handles every food first; only the counting stops once the round is settled,
    // so later bites can't win it again.
    if (round.IsSettled() || !Counts(food)) return;
    ++collected;
    if (EventTaskUI* const task = round.task()) task->SetProgress(collected);
    if (collected >= round.stage.goal) round.EndSoon([this] { WinStage(); });
}

void CollectingObjectsGameModeHandler::OnStopGameReaction(rounds::GameManager&) {
    round.OnStopGame(0, collected);
    round.SendTime("CollectorEvent");
}

}
