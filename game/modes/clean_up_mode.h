#pragma once

#include "engine/flow/routine.h"
#include "game/modes/story_mode.h"

namespace game::modes {

// The place is eaten up, and nothing comes back. The round ends with the last bite, or when hardly anything is left
// and nobody has found any of it for a while.
class CleanUpModeHandler : public StoryModeHandler {
public:
    using StoryModeHandler::StoryModeHandler;
    ~CleanUpModeHandler() override { StopWaiting(); }

    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;

protected:
    // After each change of a score, and whenever something is gone.
    void CheckLeftFood();
    void StopWaiting() { waiting.Stop(); }

private:
    static bool IsAllEaten();
    engine::Routine WaitForLastBite();
    void Complete();

    engine::RoutineHandle waiting;
};

}
