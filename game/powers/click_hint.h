#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::powers {

// Above a few buttons: until the player has used a booster for the first time, they bounce one after the other.
class ClickHint : public engine::Component {
public:
    static void Describe(engine::Fields<ClickHint>& fields);
    void OnEnabled() override;

private:
    engine::Routine Bounce();

    bool _onEnable = true;
    float _timeWait = 8;          // real seconds before the first one, and about one more
    float _waitBounce = 0.3f;     // from one to the next
    float _bounceTime = 1;        // there, and the same back
    float _bounceStrength = 1.11f;
};

}
