#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace engine {
class AudioClip;
class SphereCollider;
}

// Small things that make a map live.
namespace game::rounds {

// Turns as long as there is wind: sails, vanes, wheels.
class Spin : public engine::Component {
public:
    engine::Vec3 anglesPerSecond{0, 0, 30};
    bool isUnscaled = false;  // goes on at time scale 0, as in menus

    static void Describe(engine::Fields<Spin>& fields) {
        fields("anglesPerSecond", &Spin::anglesPerSecond);
        fields("isUnscaled", &Spin::isUnscaled);
    }
    void OnFrame() override;
};

// Once a hole has come near, it keeps its eyes on the player. The sphere on the same object says how near.
class LookAtRotation : public engine::Component, public IResettableActor {
public:
    float speed = 20;  // degrees a second

    static void Describe(engine::Fields<LookAtRotation>& fields) { fields("speed", &LookAtRotation::speed).Range(0, 3600); }

    int resetPriority() const override { return -10; }
    int postResetPriority() const override { return 30; }
    void ResetActor() override;
    void PostResetActor() override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Routine Look();

    engine::SphereCollider* _sphereCollider = nullptr;
    engine::Quat _startRotation{1, 0, 0, 0};
};

// Wakes its first child when the player comes near, once and for all.
class LookDistance : public engine::Component {
public:
    void OnFrame() override;
};

// Sinks straight down and tumbles on the way, as things do that a rival has eaten.
class SlerpToLookAt : public engine::Component {
public:
    float fallSpeed = 8;    // units a second
    float spinSpeed = 250;  // degrees a second
    engine::Ref<engine::Object> Target;  // it tumbles towards this

    static void Describe(engine::Fields<SlerpToLookAt>& fields);
    void OnStarted() override;
    void OnFrame() override;

private:
    engine::Vec3 _direction{0};
};

// On a pennant, a vane, a wisp of smoke: what it is fixed to keeps its heading while the vehicle below that turns.
class RotationCompensator : public engine::Component {
public:
    void OnStarted() override;
    void OnLateFrame() override;

private:
    engine::Ref<engine::Object> p;  // what turns
};

// Plays one of its clips now and then.
class PlayRandomBackSounds : public engine::Component {
public:
    float randomWaitTime = 2;  // at most so many seconds between two
    std::vector<engine::AudioClip*> clip;

    static void Describe(engine::Fields<PlayRandomBackSounds>& fields);
    void OnStarted() override;

private:
    engine::Routine PlayNowAndThen();
};

}
