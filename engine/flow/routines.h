#pragma once

#include "engine/flow/routine.h"

namespace engine {

// The routines that run, as the frame sees them.
class Routines {
public:
    static RoutineHandle Start(Component* owner, Routine routine);
    static void StopAllOf(const Component& component);

    static void ResumeAfterPhysicsStep();
    static void ResumeInFrame();
    static void ResumeAtFrameEnd();
    static void Reset();
};

}
