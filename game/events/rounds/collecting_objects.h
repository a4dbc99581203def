#pragma once

#include "game/events/rounds/lone_round.h"

namespace game::events {

class CollectingObjectsGameModeParameters : public StagedEventParameters {
public:
    static void Describe(engine::Fields<CollectingObjectsGameModeParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    int timeToRespawnFood = 20;  // seconds
};

// So many things of one kind. There is no clock and no danger, so nobody loses.
class CollectingObjectsGameModeHandler : public LoneRound {
public:
    explicit CollectingObjectsGameModeHandler(const CollectingObjectsGameModeParameters& parameters)
        : LoneRound(parameters, parameters.timeToRespawnFood) {}

    // Whether something is what the stage collects: it has all properties that the stage names.
    static bool IsFoodFits(const progress::ObjectType& wanted, const progress::ObjectType& food);
    bool Counts(const rounds::ObjScore& food) const;

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;
    void OnStopGameReaction(rounds::GameManager& gameManager) override;

private:
    int collected = 0;
};

}
