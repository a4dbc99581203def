#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/object.h"
#include "game/rounds/resettable.h"

namespace game::rounds {

// Counts down until the eaten player is back: not at all, unless the mode lets eaten holes wait.
class DeathmatchTimer : public engine::Component, public IResettableActor {
public:
    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 0; }
    void ResetActor() override { StopAllRoutines(); }
    void PostResetActor() override { engine::Destroy(&object); }
    void OnCreated() override;
    void OnStarted() override { StartRoutine(CountDown()); }

private:
    engine::Routine CountDown();
};

}
