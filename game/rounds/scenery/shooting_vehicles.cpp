/*
 * Lets a vehicle fire shells at a steady pace and lets each shell end by itself. The firing
 * routine creates a shell at the muzzle, pushes it off, and adds a flash and, near the player, a
 * sound. The ObjScore above the barrel stops the firing when eaten and starts it when restored,
 * and it is handed the shells and flashes as temporary objects. A shell lives until its time is up
 * or it bursts, whichever comes first.
 */
#include "game/rounds/scenery/shooting_vehicles.h"

#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/sound/audio_source.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "utilities/extensions/routine_extension.h"

namespace game::rounds {

void ShootingVehicles::Describe(engine::Fields<ShootingVehicles>& fields) {
    fields("projectilePrefab", &ShootingVehicles::projectilePrefab).Required();
    fields("firePoint", &ShootingVehicles::firePoint).Required();
    fields("shotParticleSystem", &ShootingVehicles::shotParticleSystem);
    fields("gunshotSound", &ShootingVehicles::gunshotSound);
    fields("fireForce", &ShootingVehicles::fireForce).Range(0, 1000);
    fields("heardWithin", &ShootingVehicles::heardWithin).Range(0, 1000);
}

void ShootingVehicles::OnStarted() {
    // Looked for upwards, because the barrel is only a part of the vehicle. Without one the firing
    // has no event to stop it.
    _objScore = object.GetInParents<ObjScore>();
    if (_objScore) {
        _objScore->onEatAction.Add(this, &ShootingVehicles::StopFire);
        _objScore->onRestoreAciton.Add(this, &ShootingVehicles::StartFire);
    }
    audioSource = object.Get<engine::AudioSource>();
    // Between 0.01 and 0.2 shots a second means a pause of 5 to 100 seconds, and the division in
    // Fire never meets zero.
    fireRate = engine::Random::Float(0.01f, 0.2f);
    StartFire();
}

void ShootingVehicles::StartFire() {
    // Stopping first keeps it to one routine when a restore comes while it is still firing.
    StopFire();
    firing = StartRoutine(Fire());
}

engine::Routine ShootingVehicles::Fire() {
    while (true) {
        // The first shot falls as soon as firing starts; the pause comes after it.
        Shoot();
        co_await engine::Seconds(1 / fireRate);
    }
}

void ShootingVehicles::Shoot() {
    if (!projectilePrefab || !firePoint) return;
    const engine::Transform& muzzle = firePoint->transform;
    engine::Object& shell = engine::Instantiate(*projectilePrefab, muzzle.Position(), muzzle.Rotation());
    if (_objScore) _objScore->AddTempObject(shell);
    // The impulse is given along the muzzle's z axis and turned into the world's directions.
    if (auto* const body = shell.Get<engine::Body>()) body->AddImpulse(muzzle.Rotation() * engine::Vec3(0, 0, fireForce));
    if (shotParticleSystem) {
        engine::Object& flash = engine::Instantiate(*shotParticleSystem, muzzle.Position(), muzzle.Rotation());
        if (_objScore) _objScore->AddTempObject(flash);
        const auto* const particles = flash.Get<engine::Particles>();
        engine::DestroyAfter(&flash, particles ? particles->duration : 0);  // also when the vehicle is eaten meanwhile
    }
    // Comes last, so a shot that is too far away to be heard still shows its shell and flash.
    if (!audioSource || !gunshotSound || !IsHeard()) return;
    audioSource->clip = gunshotSound;
    audioSource->Play();
}

bool ShootingVehicles::IsHeard() const {
    const auto& player = LocalInformation::player;
    return player && glm::distance(player->transform.Position(), transform.Position()) < heardWithin;
}

void ProjectileTank::Describe(engine::Fields<ProjectileTank>& fields) {
    fields("explosion", &ProjectileTank::_explosionParticleSystem);
    fields("timeToLive", &ProjectileTank::_timeToLive).Range(0, 60);
    fields("destructionDelay", &ProjectileTank::_destructionDelay).Range(0, 60);
}

void ProjectileTank::OnStarted() {
    // A shell that has burst before its start already has its final countdown, which this must not
    // replace.
    if (_isActive) _life = StartRoutine(EndAfter(_timeToLive));
}

// Its collider is a trigger, or it would push what is loose around a hole. The ground tells triggers nothing.
void ProjectileTank::OnPhysicsStep() {
    if (transform.Position().y <= 0) Burst();
}

void ProjectileTank::OnTriggerEnter(engine::Collider& other) {
    // Triggers are passed through, other shells among them.
    if (!other.IsTrigger()) Burst();
}

void ProjectileTank::Burst() {
    // Both the height check and the trigger can call this, and the height check does so at each
    // step while the shell lies at or below 0. Only the first call counts.
    if (!_isActive) return;
    _isActive = false;
    // The shell's models are hidden before the explosion becomes its child, or the explosion's own
    // models would be hidden too.
    for (engine::Model* part : object.GetAllBelow<engine::Model>()) part->SetEnabled(false);
    if (_explosionParticleSystem) engine::Instantiate(*_explosionParticleSystem, transform.Position(), transform.Rotation(), &object);
    if (auto* const body = object.Get<engine::Body>()) body->SetKinematic(true);
    // The lifetime routine has to give way: a shell that bursts after 9 of its 10 seconds would
    // otherwise vanish 1 second later, not after the full delay. Destroying the shell then takes
    // the explosion below it along.
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _life, EndAfter(_destructionDelay));
}

engine::Routine ProjectileTank::EndAfter(float seconds) {
    co_await engine::Seconds(seconds);
    engine::Destroy(&object);
}

}
