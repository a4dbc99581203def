#pragma once

#include "engine/objects/component.h"

namespace utilities::older {

// Draws all models on and below its object as one for each look. Afterwards they move with the object alone, so it is
// for scenery that nobody eats.
class StaticRootComponent final : public engine::Component {
public:
    void OnStarted() override;
};

}
