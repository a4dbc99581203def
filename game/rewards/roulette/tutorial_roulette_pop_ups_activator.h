#pragma once

#include "engine/objects/component_type.h"

namespace game::rewards {

// The roulette opens by itself on the map while its first spin is free.
class TutorialRoulettePopUpsActivator : public engine::Component {
public:
    static void Describe(engine::Fields<TutorialRoulettePopUpsActivator>&) {}
    void OnStarted() override;
};

}
