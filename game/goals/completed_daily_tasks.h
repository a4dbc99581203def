#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::goals {

// Tells of completed daily tasks in short messages above all windows, one after the other and the last one first; also of
// those that were completed where nobody told of them. It belongs on a screen.
class CompletedDailyTaskMessageController final : public engine::Component {
public:
    static void Describe(engine::Fields<CompletedDailyTaskMessageController>& fields);
    void OnStarted() override;

private:
    void TellOfAll();
    engine::Routine TellOfEach(float delay);
    engine::Routine Tell(engine::Ref<engine::Object> shown);

    engine::Ref<engine::Object> message;  // a template with an interface/message
    float startDelay = 1;                 // real seconds, after the cover
    engine::RoutineHandle telling;
};

}
