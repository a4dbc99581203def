#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Line;
}
namespace game::rounds {
class Enemy;
}

namespace game::powers {

// A thread from a rival that is held back to the player's hole, as long as it reaches.
class MagicBeamDeceleration : public engine::Component {
public:
    static void TieTo(rounds::Enemy& rival, float radiusMultiplier);  // once

    void Stop();

    static void Describe(engine::Fields<MagicBeamDeceleration>& fields);
    void OnStarted() override;
    void OnLateFrame() override;
    void OnDisabled() override { Stop(); }

private:
    float radiusMultiplier = 1;  // in scales of the player's hole
    engine::Ref<engine::Line> thread;
};

}
