#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::rounds {

// Counts down how long the rival of a boss round is protected.
class ShieldTimerView : public engine::Component {
public:
    static void Describe(engine::Fields<ShieldTimerView>& fields);

    void StartTimer(float time);  // seconds, from the moment that play begins

private:
    engine::Routine CountDown(float time);

    engine::Ref<engine::Text> _text;
};

}
