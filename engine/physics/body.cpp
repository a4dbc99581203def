/*
 * Ties an object to a Bullet rigid body and carries placement both ways between them. Join makes
 * the rigid body at first use, and Assemble builds its shape from the solid colliders that belong
 * to it; Leave takes it out of the world and releases them. FollowObject copies the transform into
 * Bullet, and MoveObject writes the simulated place back. Both directions go through centerOffset
 * and centerTurn, so these may change only together with the shape, as in Assemble.
 */
#include "engine/physics/body.h"

#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/physics/simulation.h"
#include "engine/time/time.h"

namespace engine {

Body::Body() = default;
Body::~Body() = default;

bool Body::IsMoving() const { return moving && moving->isInWorld(); }

void Body::SetKinematic(bool value) {
    isKinematic = value;
    // Setting the same value again changes nothing, as Leave and Join check IsMoving first.
    if (isKinematic) Leave();
    else if (IsLive()) Join();
}

void Body::OnEnabled() {
    if (!isKinematic) Join();
}

void Body::OnDisabled() { Leave(); }

void Body::OnMoved() {
    // Moves that MoveObjectTo makes itself are not to be taken for a script's.
    if (!isMovingObject) isMovedByScript = true;
}

void Body::Join() {
    if (IsMoving()) return;
    if (!moving) {
        moving = std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(mass, nullptr, nullptr));
        moving->setUserPointer(this);
        moving->setActivationState(DISABLE_DEACTIVATION);  // the ground may go away at any time
        moving->setFriction(friction);
    }
    // The rigid body is kept after Leave, so its old velocities would come back otherwise.
    moving->setLinearVelocity({0, 0, 0});
    moving->setAngularVelocity({0, 0, 0});
    hasRested = 0;
    Assemble();
    Simulation::Get().bodies.push_back(this);
}

void Body::Leave() {
    if (!IsMoving()) return;
    Simulation& simulation = Simulation::Get();
    simulation.world.removeRigidBody(moving.get());
    std::erase(simulation.bodies, this);
    ReleaseParts();
}

void Body::ReleaseParts() {
    for (Collider* part : parts) {
        part->mover = nullptr;
        if (part->presence != 0) part->AwaitPlacing();  // an obstacle again
    }
    parts.clear();
}

void Body::Rebuild() {
    if (!IsMoving()) return;
    // Unlike Join, this leaves the velocities alone, so a body whose colliders change in flight
    // flies on.
    Simulation::Get().world.removeRigidBody(moving.get());
    Assemble();
}

template<class Visit>
void Body::ForEachCollider(Visit visit) const {
    object.ForEachBelow([&](Object& part) {
        for (Component* component : part.Components()) {
            Collider* const collider = component->Type().Cast<Collider>(component);
            // GetBody finds the nearest body upwards, so colliders under a nested body are left to
            // that one.
            if (collider && collider->presence != 0 && collider->GetBody() == this) visit(*collider);
        }
    });
}

void Body::Assemble() {
    static btEmptyShape nothing;
    const Vec3 position = transform.Position();
    // Only position and turn are undone, not scale, so the offsets stay in world units.
    const Quat toOwnSpace = glm::inverse(transform.Rotation());
    const auto offsetOf = [&](const Collider& collider) { return toOwnSpace * (collider.WorldCenter() - position); };
    const auto turnOf = [&](const Collider& collider) { return toOwnSpace * collider.transform.Rotation(); };

    // Must come before gathering, so that colliders which no longer belong here lose their mover.
    ReleaseParts();
    centerOffset = Vec3(0);
    ForEachCollider([&](Collider& collider) {
        if (collider.isTrigger) return;
        collider.AwaitPlacing();  // from now on the body stands for it
        parts.push_back(&collider);
        collider.mover = this;
        centerOffset += offsetOf(collider);
    });

    btCollisionShape* whole = &nothing;
    centerTurn = Quat(1, 0, 0, 0);
    if (parts.size() == 1) {
        whole = &parts[0]->UpToDateShape();
        centerTurn = turnOf(*parts[0]);
    } else if (!parts.empty()) {
        // Bullet turns a body about its origin, which is put at the plain mean of the colliders'
        // centres, whatever their sizes. Centres at x = 0 and 4 give 2, and the parts then lie at
        // -2 and 2.
        centerOffset /= static_cast<float>(parts.size());
        joined = std::make_unique<btCompoundShape>();
        for (Collider* part : parts) {
            const btTransform inBody(ToBullet(turnOf(*part)), ToBullet(offsetOf(*part) - centerOffset));
            joined->addChildShape(inBody, &part->UpToDateShape());
        }
        whole = joined.get();
    }

    btVector3 inertia(mass, mass, mass);
    // The empty shape has no inertia to compute, so the values above stay. It gets no collision
    // partners below either.
    if (whole != &nothing) whole->calculateLocalInertia(mass, inertia);
    moving->setCollisionShape(whole);
    moving->setMassProps(mass, inertia);
    // After setMassProps, since updateInertiaTensor works from the inertia set there.
    FollowObject();
    const int partners = whole == &nothing ? 0 : group::obstacle | group::moving | group::ground;
    Simulation::Get().world.addRigidBody(moving.get(), group::moving, partners);
}

void Body::FollowObject() {
    isMovedByScript = false;
    const Quat rotation = transform.Rotation();
    // An unturned object at x = 5 with an offset of 2 puts the body at 7; MoveObjectTo subtracts
    // the 2 again.
    const btTransform now(ToBullet(rotation * centerTurn), ToBullet(transform.Position() + rotation * centerOffset));
    moving->setWorldTransform(now);
    moving->setInterpolationWorldTransform(now);
    moving->updateInertiaTensor();
}

void Body::MoveObject() {
    MoveObjectTo(moving->getWorldTransform());
    Simulation::Get().world.updateSingleAabb(moving.get());
    constexpr float slow = 0.2f, slowSpin = 0.1f;  // units and radians a second
    const bool rests = moving->getLinearVelocity().length() < slow && moving->getAngularVelocity().length() < slowSpin;
    hasRested = rests ? hasRested + Time::physicsStep : 0;
}

void Body::MoveObjectAhead(float seconds) {
    // Works on a copy, so the simulation isn't advanced and the next MoveObject starts from
    // Bullet's own place.
    btTransform ahead;
    btTransformUtil::integrateTransform(moving->getWorldTransform(), moving->getLinearVelocity(), moving->getAngularVelocity(),
                                        seconds, ahead);
    MoveObjectTo(ahead);
}

void Body::MoveObjectTo(const btTransform& now) {
    const Quat rotation = FromBullet(now.getRotation()) * glm::inverse(centerTurn);
    const Vec3 position = FromBullet(now.getOrigin()) - rotation * centerOffset;
    // What rests trembles by less than anyone sees; left alone, it costs triggers and drawing nothing.
    constexpr float still = 0.0005f;
    // The dot product is the cosine of half the angle between the two, so this ignores turns below
    // about 0.0014 radians. The absolute value is needed because q and -q are the same rotation.
    const bool hasTurned = std::abs(glm::dot(rotation, transform.Rotation())) < 1 - still * still;
    if (!hasTurned && glm::distance(position, transform.Position()) < still) return;
    isMovingObject = true;
    transform.SetPositionAndRotation(position, rotation);
    transform.Matrix();  // once it is read, the next move is told again
    isMovingObject = false;
}

Vec3 Body::Velocity() const { return IsMoving() ? FromBullet(moving->getLinearVelocity()) : Vec3(0); }

Vec3 Body::Spin() const { return IsMoving() ? glm::degrees(FromBullet(moving->getAngularVelocity())) : Vec3(0); }

// One step above the slow limits sets hasRested back to 0, so the half second must be unbroken. A
// body outside the simulation counts as resting.
bool Body::IsAtRest() const { return !IsMoving() || hasRested >= 0.5f; }

void Body::SetVelocity(Vec3 value) {
    if (IsMoving()) moving->setLinearVelocity(ToBullet(value));
}

void Body::AddImpulse(Vec3 value) {
    if (IsMoving()) moving->applyCentralImpulse(ToBullet(value));
}

}
