#pragma once

#include "game/events/rounds/event_round.h"
#include "game/modes/story_mode.h"

namespace game::events {

// The player alone, on a place where everything that was eaten comes back.
class LoneRound : public EventRound<modes::StoryModeHandler> {
public:
    LoneRound(const StagedEventParameters& event, int timeToRespawnFood) : EventRound(event), timeToRespawnFood(timeToRespawnFood) {}

    void OnEatFoodMath(rounds::ObjScore& food) override;

private:
    int timeToRespawnFood;  // seconds, give or take a fifth
};

}
