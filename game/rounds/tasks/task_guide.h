#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::progress {
struct TaskData;
}

namespace game::rounds {

class LeftoverPointer;
class ObjScore;

// A task counts things of a kind, and the player finds none: a pointer leads him to the nearest that he can swallow, until he
// has one.
class TaskGuide : public engine::Component {
public:
    static void Describe(engine::Fields<TaskGuide>& fields);
    void OnStarted() override;

private:
    static const progress::TaskData* CountingTask();  // the first open one; null if there is none
    void Begin();
    engine::Routine Watch();
    void Look(const progress::TaskData& task);
    void PointAt(ObjScore* thing, const progress::TaskData& task);
    void Rest();

    // Seconds without one.
    float unseenFor = 4;    // in view
    float unfoundFor = 12;  // swallowed: then he doesn't know those that he sees

    const progress::TaskData* followed = nullptr;
    int count = 0;  // as the task had it last
    double seenAt = 0, foundAt = 0;  // game time
    engine::Ref<LeftoverPointer> pointer;
    engine::Ref<ObjScore> goal;
};

}
