#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Line;
}
namespace game::rounds {
class Enemy;
}

namespace game::powers {

// A beam from a rival that is held back to the player's hole, as long as it reaches, with a flare at each end.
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
    float textureScrollSpeed = 8;  // patterns a second
    float textureLengthScale = 3;  // units that each one is long
    engine::Ref<engine::Line> beam;
    engine::Ref<engine::Object> startFlare;  // at the rival
    engine::Ref<engine::Object> endFlare;
};

}
