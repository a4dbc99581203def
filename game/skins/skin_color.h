#pragma once

#include "engine/objects/component_type.h"

namespace game::skins {

// Particles in the colour of the hole that they are thrown for: white ones become it, others a shade of it.
class SkinColor : public engine::Component {
public:
    void OnCreated() override;
};

}
