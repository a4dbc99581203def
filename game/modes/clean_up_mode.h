#pragma once

#include "engine/flow/routine.h"
#include "game/modes/story_mode.h"

namespace game::modes {

// What is left at the end lies far apart, so the player's hole is faster from then on.
struct Hurry {
    float hurryFrom = 97;  // percent eaten
    float hurry = 1;       // times its speed

    void Apply() const;  // for after each bite
};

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
    engine::Routine WaitForLastBite();
    void Complete();

    engine::RoutineHandle waiting;
};

}
