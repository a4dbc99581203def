#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Particles;
}

// What a hole's look leaves on the map. Rivals wear the same looks, so each of these first asks whose hole it is on.
namespace game::powers {

// Small fires on the way that the hole has come, while a finger steers it.
class CreateFire : public engine::Component {
public:
    static constexpr int _MAX_FIRE_COUNT = 500;
    static constexpr float _DELAY_BETWEEN_CREATING = 1;  // seconds

    void OnStarted() override;

private:
    engine::Routine LeaveFires();
    bool IsSteered() const;
    void LeaveFire() const;
};

// On what a drained rival shows: it ends with the draining, or when the player has left.
class RotateToObject : public engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;

private:
    void End();
};

// Sits on the eyes of the player's hole, whatever it looks like just now.
class WornOnEyes : public engine::Component {
public:
    void OnLateFrame() override;
};

// On particles that leap out of the hole: the larger it is, the lower they leap, or they would fly over the camera.
class LavaFireballsVelocityCorrection : public engine::Component {
public:
    void OnStarted() override;

private:
    void FollowSize();

    engine::Particles* thisParticleSystem = nullptr;
};

}
