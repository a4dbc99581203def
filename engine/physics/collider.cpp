/*
 * Keeps a collider's Bullet shape, bounds and place in step with its object. Changes queue the
 * collider through AwaitPlacing, and Place later brings the shape up to date and decides whether
 * it stands in the broadphase as an obstacle or not. A presence of 0 means that it is disabled. A
 * collider that is part of a moving body has that body as its mover and no proxy of its own, and
 * the body is rebuilt when the shape changes.
 */
#include "engine/physics/collider.h"

#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/simulation.h"
#include "engine/physics/triggers.h"

namespace engine {

namespace {

constexpr float thinnest = 0.001f;  // a shape without extent has no inside

// Shapes change size in play, so the new one takes the memory of the old one, which has the same class.
template<class Shape, class... Sizes>
void Remake(std::unique_ptr<btConvexShape>& shape, Sizes... sizes) {
    if (!shape) {
        shape = std::make_unique<Shape>(sizes...);
        return;
    }
    Shape* const old = static_cast<Shape*>(shape.release());
    std::destroy_at(old);
    // The new shape has the same address, so Bullet objects that point to it needn't be told. The
    // cast holds as long as a collider class uses one Shape.
    shape.reset(std::construct_at(old, sizes...));
}

}

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::SetTrigger(bool value) {
    if (isTrigger == value) return;
    const bool isPresent = presence != 0;
    if (isPresent) OnDisabled();
    // Changed between the two calls, because OnDisabled leaves the list of triggers by the old
    // value and OnEnabled joins it by the new one.
    isTrigger = value;
    if (isPresent) OnEnabled();
}

void Collider::SetCenter(Vec3 value) {
    center = value;
    ChangeShape();
}

Vec3 Collider::WorldCenter() const { return transform.ToWorld(center); }

// Looked up anew from the tree at each call, while mover is the body that holds the collider at
// present. They differ after a change of parent until Place settles it, or while the body is
// kinematic.
Body* Collider::GetBody() const { return object.GetInParents<Body>(); }

void Collider::ChangeShape() {
    isShapeStale = true;
    if (presence == 0) return;
    AwaitPlacing();
    if (Body* body = GetBody()) body->Rebuild();
}

void Collider::OnEnabled() {
    Simulation& simulation = Simulation::Get();
    presence = ++simulation.lastPresence;
    if (isTrigger) simulation.triggers.push_back(this);
    AwaitPlacing();
    if (Body* body = GetBody()) body->Rebuild();
}

void Collider::OnDisabled() {
    Simulation& simulation = Simulation::Get();
    LeavePlace();
    Triggers::Forget(simulation, *this);
    // Must be 0 before the mover is rebuilt: ReleaseParts would queue the collider again
    // otherwise, and ForEachCollider would take it back as a part.
    presence = 0;
    if (isUnplaced) std::erase(simulation.unplaced, this);
    if (isUnchecked) std::erase(simulation.unchecked, this);
    isUnplaced = isUnchecked = false;
    if (isTrigger) std::erase(simulation.triggers, this);
    if (mover) mover->Rebuild();
}

void Collider::OnMoved() {
    if (presence != 0) AwaitPlacing();
}

void Collider::AwaitPlacing() {
    // The flag stands for membership in the list, so several changes queue the collider once.
    if (isUnplaced) return;
    isUnplaced = true;
    Simulation::Get().unplaced.push_back(this);
}

bool Collider::NeedsNewShape() const {
    // The scale of a thing that turns trembles in its last digits, and a new shape is a new body.
    constexpr float trembling = 1e-5f;
    const Vec3 change = glm::abs(transform.WorldScale() - shapeScale);
    // The tolerance grows with the scale: at a scale of 2, changes up to 0.00002 are ignored.
    return isShapeStale || glm::any(glm::greaterThan(change, glm::abs(shapeScale) * trembling));
}

btConvexShape& Collider::UpToDateShape() {
    if (NeedsNewShape()) {
        shapeScale = transform.WorldScale();
        MakeShape(shape, glm::max(glm::abs(shapeScale), thinnest));
        isShapeStale = false;
    }
    return *shape;
}

void Collider::Place(Simulation& simulation) {
    // Asked before UpToDateShape, after which the answer would be no.
    const bool hasNewShape = NeedsNewShape();
    UpToDateShape();
    if (!place) {
        place = std::make_unique<btCollisionObject>();
        place->setUserPointer(this);
        place->setFriction(1);  // the moving body's own friction decides
        place->forceActivationState(ISLAND_SLEEPING);
    }
    place->setCollisionShape(shape.get());
    place->setWorldTransform(btTransform(ToBullet(transform.Rotation()), ToBullet(WorldCenter())));

    // The first placing since the last check starts the swept box at the old bounds, and further
    // ones widen it. Going from 0..1 to 3..4 and then 6..7 along an axis gives 0..7.
    if (!isUnchecked) {
        simulation.unchecked.push_back(this);
        sweptFrom = boundsFrom;
        sweptTo = boundsTo;
    }
    btVector3 from, to;
    shape->getAabb(place->getWorldTransform(), from, to);
    boundsFrom = FromBullet(from);
    boundsTo = FromBullet(to);
    sweptFrom = glm::min(sweptFrom, boundsFrom);
    sweptTo = glm::max(sweptTo, boundsTo);
    isUnchecked = true;
    // Cleared before the rebuilds below, since these call AwaitPlacing, which does nothing while
    // the flag is set.
    isUnplaced = false;

    Body* const body = GetBody();
    const bool hasNewBody = mover && mover != body;  // its object has another parent now
    // The old body goes first and lets go of the collider. Once the new one had set mover, nothing
    // here would lead to the old one.
    if (mover && (hasNewShape || hasNewBody)) mover->Rebuild();
    if (body && hasNewBody) body->Rebuild();
    // The rebuilds may have changed mover, so it is read again here.
    if (isTrigger || mover) {
        LeavePlace();
    } else if (btBroadphaseProxy* const proxy = place->getBroadphaseHandle()) {
        simulation.broadphase.setAabb(proxy, from, to, &simulation.dispatcher);
    } else {
        place->setBroadphaseHandle(simulation.broadphase.createProxy(from, to, shape->getShapeType(), place.get(), group::obstacle,
                                                                     group::moving, &simulation.dispatcher));
    }
}

void Collider::LeavePlace() {
    if (!place || !place->getBroadphaseHandle()) return;
    Simulation& simulation = Simulation::Get();
    simulation.broadphase.destroyProxy(place->getBroadphaseHandle(), &simulation.dispatcher);
    // Without this, Place would go on using the destroyed proxy.
    place->setBroadphaseHandle(nullptr);
}

void BoxCollider::SetSize(Vec3 value) {
    if (size == value) return;
    size = value;
    ChangeShape();
}

void BoxCollider::MakeShape(std::unique_ptr<btConvexShape>& shape, Vec3 worldScale) const {
    // Bullet takes half the size: 2 at a scale of 3 gives 3. The minimum applies to the full size,
    // before halving.
    Remake<btBoxShape>(shape, ToBullet(glm::max(glm::abs(size) * worldScale, thinnest) / 2.0f));
}

void SphereCollider::SetRadius(float value) {
    if (radius == value) return;
    radius = value;
    ChangeShape();
}

void SphereCollider::MakeShape(std::unique_ptr<btConvexShape>& shape, Vec3 worldScale) const {
    // A sphere can't be stretched, so the largest axis counts: radius 0.5 at a scale of (1, 3, 2)
    // gives 1.5.
    Remake<btSphereShape>(shape, std::max(radius * std::max({worldScale.x, worldScale.y, worldScale.z}), thinnest));
}

void CylinderCollider::SetRadius(float value) {
    if (radius == value) return;
    radius = value;
    ChangeShape();
}

void CylinderCollider::SetHeight(float value) {
    if (height == value) return;
    height = value;
    ChangeShape();
}

void CylinderCollider::MakeShape(std::unique_ptr<btConvexShape>& shape, Vec3 worldScale) const {
    const float across = std::max(radius * std::max(worldScale.x, worldScale.z), thinnest);
    // Half extents around the y axis: radius 0.5 and height 2 at a scale of (2, 3, 1) give 1
    // across and 3 upwards.
    Remake<btCylinderShape>(shape, btVector3(across, std::max(height * worldScale.y / 2, thinnest), across));
}

}
