#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::rewards {

// On the button that leads to the roulette: the time to the next free spin, or that it is there, with a little hop.
class BonusTimeToSpin : public engine::Component {
public:
    static void Describe(engine::Fields<BonusTimeToSpin>& fields);
    void OnEnabled() override;

private:
    engine::Routine Watch();

    engine::Ref<engine::Text> timer;
    engine::Ref<engine::Object> clock;  // around it
    engine::Ref<engine::Object> labelFree;  // in its place
    engine::Ref<engine::Object> warningIco;
    engine::Ref<engine::Object> bouceGO;
};

}
