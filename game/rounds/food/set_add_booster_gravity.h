#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// On the particles that burst out of the player's hole with a found booster: a larger hole throws them steeper, and they
// fall as fast for its size.
class SetAddBoosterGravity : public engine::Component {
public:
    void OnCreated() override;
};

}
