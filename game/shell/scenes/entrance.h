#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::shell {

// Plays the animation on the same object as soon as the cover lets something be seen. Before, it would be over unseen.
class Entrance : public engine::Component {
public:
    static void Describe(engine::Fields<Entrance>&) {}
    void OnStarted() override { StartRoutine(Play()); }

private:
    engine::Routine Play();
};

}
