#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::rounds {

class PauseFormTaskInfoTap;

// Tells what the level asks for, until the player has won for the first time.
class SetTaskInformation : public engine::Component {
public:
    static void Describe(engine::Fields<SetTaskInformation>& fields);

    void OnStarted() override;

private:
    engine::Routine ShowTasks();

    std::vector<engine::Ref<PauseFormTaskInfoTap>> _tasksView;
};

}
