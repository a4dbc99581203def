#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// Makes the ground at height 0 solid for moving bodies, everywhere but in the opening of an object that has this, too.
// Without it in the scene they fall for ever, so a map has one for when no hole is there. Everything stands on the ground as its box.
class SolidGround : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

}
