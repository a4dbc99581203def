#pragma once

#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace game::progress {

struct ObjectType;

// Follows the level's tasks during a round.
class GameTaskController : public engine::Component, public rounds::IResettableActor {
public:
    // Without an object type nothing was eaten.
    void RefreshProgressTasks(const ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded);
    void RefreshCompleteTasks(bool hasGameEnded);

    int resetPriority() const override { return 20; }
    int postResetPriority() const override { return 20; }
    void ResetActor() override;
    void PostResetActor() override;
};

}
