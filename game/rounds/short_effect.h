#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// Ends its object when all particles on and below it have gone.
class ShortEffect : public engine::Component {
public:
    void OnFrame() override;
};

}
