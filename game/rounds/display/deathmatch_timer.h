#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/object.h"

namespace game::rounds {

// Counts down until the eaten player is back: not at all, unless the mode lets eaten holes wait.
class DeathmatchTimer : public engine::Component {
public:
    void OnCreated() override { object.SetIndex(0); }  // below all forms
    void OnStarted() override { StartRoutine(CountDown()); }

private:
    engine::Routine CountDown();
};

}
