#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// Ends its object when all particles on and below it have gone, or with the round, whose last moments would else hang in
// the air until the next one begins.
class ShortEffect : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    void End();
};

}
