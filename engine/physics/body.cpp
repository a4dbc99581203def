#include "engine/physics/body.h"

#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/physics/simulation.h"

namespace engine {

Body::Body() = default;
Body::~Body() = default;

bool Body::IsMoving() const { return moving && moving->isInWorld(); }

void Body::SetKinematic(bool value) {
    isKinematic = value;
    if (isKinematic) Leave();
    else if (IsActive()) Join();
}

void Body::OnEnabled() {
    if (!isKinematic) Join();
}

void Body::OnDisabled() { Leave(); }

void Body::OnMoved() {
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
    moving->setLinearVelocity({0, 0, 0});
    moving->setAngularVelocity({0, 0, 0});
    Assemble();
    Simulation::Get().bodies.push_back(this);
}

void Body::Leave() {
    if (!IsMoving()) return;
    Simulation& simulation = Simulation::Get();
    simulation.world.removeRigidBody(moving.get());
    std::erase(simulation.bodies, this);
    for (Collider* collider : OwnColliders()) collider->AwaitPlacing();  // they are obstacles again
}

void Body::Rebuild() {
    if (!IsMoving()) return;
    Simulation::Get().world.removeRigidBody(moving.get());
    Assemble();
}

std::vector<Collider*> Body::OwnColliders() const {
    std::vector<Collider*> colliders = object.GetAllBelow<Collider>();
    std::erase_if(colliders, [this](const Collider* each) { return each->presence == 0 || each->GetBody() != this; });
    return colliders;
}

void Body::Assemble() {
    static btEmptyShape nothing;
    std::vector<Collider*> colliders = OwnColliders();
    for (Collider* collider : colliders) collider->AwaitPlacing();  // from now on the body stands for them
    std::erase_if(colliders, [](const Collider* each) { return each->isTrigger; });

    const Vec3 position = transform.Position();
    const Quat toOwnSpace = glm::inverse(transform.Rotation());
    const auto offsetOf = [&](const Collider& collider) { return toOwnSpace * (collider.WorldCenter() - position); };
    const auto turnOf = [&](const Collider& collider) { return toOwnSpace * collider.transform.Rotation(); };

    btCollisionShape* whole = &nothing;
    centerOffset = Vec3(0);
    centerTurn = Quat(1, 0, 0, 0);
    if (colliders.size() == 1) {
        whole = &colliders[0]->UpToDateShape();
        centerOffset = offsetOf(*colliders[0]);
        centerTurn = turnOf(*colliders[0]);
    } else if (!colliders.empty()) {
        for (const Collider* each : colliders) centerOffset += offsetOf(*each) / static_cast<float>(colliders.size());
        joined = std::make_unique<btCompoundShape>();
        for (Collider* each : colliders) {
            const btTransform inBody(ToBullet(turnOf(*each)), ToBullet(offsetOf(*each) - centerOffset));
            joined->addChildShape(inBody, &each->UpToDateShape());
        }
        whole = joined.get();
    }

    btVector3 inertia(mass, mass, mass);
    if (whole != &nothing) whole->calculateLocalInertia(mass, inertia);
    moving->setCollisionShape(whole);
    moving->setMassProps(mass, inertia);
    FollowObject();
    const int partners = whole == &nothing ? 0 : place::obstacle | place::moving | place::ground;
    Simulation::Get().world.addRigidBody(moving.get(), place::moving, partners);
}

void Body::FollowObject() {
    isMovedByScript = false;
    const Quat rotation = transform.Rotation();
    const btTransform now(ToBullet(rotation * centerTurn), ToBullet(transform.Position() + rotation * centerOffset));
    moving->setWorldTransform(now);
    moving->setInterpolationWorldTransform(now);
    moving->updateInertiaTensor();
}

void Body::MoveObject() {
    const btTransform& now = moving->getWorldTransform();
    const Quat rotation = FromBullet(now.getRotation()) * glm::inverse(centerTurn);
    isMovingObject = true;
    transform.SetPositionAndRotation(FromBullet(now.getOrigin()) - rotation * centerOffset, rotation);
    isMovingObject = false;
}

Vec3 Body::Velocity() const { return IsMoving() ? FromBullet(moving->getLinearVelocity()) : Vec3(0); }

Vec3 Body::Spin() const { return IsMoving() ? glm::degrees(FromBullet(moving->getAngularVelocity())) : Vec3(0); }

void Body::SetVelocity(Vec3 value) {
    if (IsMoving()) moving->setLinearVelocity(ToBullet(value));
}

void Body::SetSpin(Vec3 value) {
    if (IsMoving()) moving->setAngularVelocity(ToBullet(glm::radians(value)));
}

void Body::AddImpulse(Vec3 value) {
    if (IsMoving()) moving->applyCentralImpulse(ToBullet(value));
}

}
