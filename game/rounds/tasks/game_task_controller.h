#pragma once

#include "engine/objects/component_type.h"

namespace game::progress {
struct ObjectType;
}

namespace game::rounds {

// Follows the level's tasks during a round.
class GameTaskController : public engine::Component {
public:
    // Without an object type nothing was eaten.
    void RefreshProgressTasks(const progress::ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded);
    void RefreshCompleteTasks(bool hasGameEnded);
};

}
