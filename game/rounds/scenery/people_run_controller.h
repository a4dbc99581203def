#pragma once

#include <array>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace engine {
class Animator;
class SphereCollider;
}

namespace game::rounds {

class PathMovement;

// Somebody who stands there until the player's hole comes near, and then runs along the path. Who topples, stops.
// How far they see it coming is the sphere on the first child.
class PeopleRunController : public engine::Component, public IResettableActor {
public:
    static void Describe(engine::Fields<PeopleRunController>& fields);

    float speed = 0.51f;   // "Speed_f" of the animator while running
    float moveSpeed = 10;  // units a second

    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 30; }
    void ResetActor() override;
    void PostResetActor() override;

    void OnCreated() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Routine WatchTilt();

    bool _isTriggered = false;
    engine::Animator* _thisAnimator = nullptr;
    PathMovement* _thisPathMovement = nullptr;
    engine::SphereCollider* _sphereCollider = nullptr;
    float _startSpeed = 0;
    float _startMoveSpeed = 0;
    std::array<float, 5> _startParameters{};
};

}
