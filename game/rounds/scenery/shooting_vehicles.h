#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class AudioClip;
class AudioSource;
class Body;
class Collider;
}

namespace game::rounds {

class ObjScore;

// On the barrel of an edible vehicle: it fires now and then, until it is eaten. Each has a pace of its own.
class ShootingVehicles : public engine::Component {
public:
    static void Describe(engine::Fields<ShootingVehicles>& fields);

    engine::Ref<engine::Object> projectilePrefab;
    engine::Ref<engine::Object> firePoint;  // shells leave along its z axis
    engine::Ref<engine::Object> shotParticleSystem;
    engine::AudioClip* gunshotSound = nullptr;
    float fireForce = 5;     // impulse
    float heardWithin = 60;  // units from the player's hole

    void OnStarted() override;

private:
    void StartFire();
    void StopFire() { firing.Stop(); }
    engine::Routine Fire();
    void Shoot();
    bool IsHeard() const;

    engine::AudioSource* audioSource = nullptr;
    ObjScore* _objScore = nullptr;
    float fireRate = 0.1f;  // shots a second
    engine::RoutineHandle firing;
};

// A shell on its way: it bursts where it first meets something. For the eye alone, it moves and harms nothing.
class ProjectileTank : public engine::Component {
public:
    static void Describe(engine::Fields<ProjectileTank>& fields);

    engine::Ref<engine::Object> _explosionParticleSystem;
    float _timeToLive = 10;       // seconds, if it never meets anything
    float _destructionDelay = 5;  // seconds from the burst until all of it is gone

    void OnCreated() override { _isActive = true; }
    void OnStarted() override;
    void OnPhysicsStep() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    void Burst();
    engine::Routine EndAfter(float seconds);

    engine::RoutineHandle _life;
    bool _isActive = false;
};

}
