/*
 * Switches a person's animator to running when something tagged "Player" enters the trigger, then
 * watches whether the person topples. The steps along the path are PathMovement's; this code only
 * takes its speed away after a fall. What the animator held at creation is kept and given back by
 * a reset, which ends in PostResetActor making the person ready to be triggered again.
 */
#include "game/rounds/scenery/people_run_controller.h"

#include "engine/drawing/animator.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "game/rounds/scenery/path_movement.h"

namespace game::rounds {

namespace {

// The order is shared with every array of five values here: entry i of SetAll and of
// _startParameters belongs to entry i of this list.
constexpr std::array<int, 5> parameters{engine::AnimatorId("Speed_f"), engine::AnimatorId("Shoot_b"), engine::AnimatorId("IsIdle"),
                                        engine::AnimatorId("Animation_int"), engine::AnimatorId("WeaponType_int")};

void SetAll(engine::Animator& animator, const std::array<float, 5>& values) {
    for (std::size_t i = 0; i < values.size(); ++i) animator.Set(parameters[i], values[i]);
}

}

void PeopleRunController::Describe(engine::Fields<PeopleRunController>& fields) {
    fields("speed", &PeopleRunController::speed);
    fields("moveSpeed", &PeopleRunController::moveSpeed).Range(0, 100);
}

void PeopleRunController::OnCreated() {
    _startSpeed = speed;
    _startMoveSpeed = moveSpeed;
    _thisAnimator = object.Get<engine::Animator>();
    _thisPathMovement = object.Get<PathMovement>();
    if (object.ChildCount() > 0) _sphereCollider = object.Child(0).Get<engine::SphereCollider>();
    // Has to be read before the first trigger changes the parameters, as a reset returns to these
    // values. The animator is required; the sphere is optional.
    for (std::size_t i = 0; i < parameters.size(); ++i) _startParameters[i] = _thisAnimator->Get(parameters[i]);
}

void PeopleRunController::OnTriggerEnter(engine::Collider& other) {
    if (_isTriggered || other.object.tag != "Player") return;
    _isTriggered = true;
    _thisAnimator->Reset();
    // Only the first value, Speed_f, is set to running; the other four, IsIdle among them, become
    // 0.
    SetAll(*_thisAnimator, {speed, 0, 0, 0, 0});
    StartRoutine(WatchTilt());
    if (_sphereCollider) _sphereCollider->SetEnabled(false);
}

engine::Routine PeopleRunController::WatchTilt() {
    while (true) {
        const float tilt = transform.Angles().z;
        // A tilt of 90 degrees counts as fallen, 45 or 300 does not. The loop goes on afterwards
        // and sets the speed to 0 again each frame.
        if (tilt > 80 && tilt < 250) {
            _thisAnimator->SetEnabled(false);
            _thisPathMovement->speed = 0;
        }
        co_await engine::NextFrame();
    }
}

void PeopleRunController::ResetActor() {
    // WatchTilt must end first, or it could stop the person again after PathMovement has restored
    // its own speed.
    StopAllRoutines();
    speed = _startSpeed;
    moveSpeed = _startMoveSpeed;
    _thisAnimator->Reset();
    SetAll(*_thisAnimator, _startParameters);
    _thisAnimator->SetEnabled(false);
}

void PeopleRunController::PostResetActor() {
    _thisAnimator->SetEnabled(true);
    if (_sphereCollider) _sphereCollider->SetEnabled(true);
    _isTriggered = false;
}

}
