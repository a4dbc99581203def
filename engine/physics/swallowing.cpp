/*
 * Leaves it to physics what falls into a hole. At each step the near volume reports kinematic
 * bodies close by, and the swallower makes them dynamic until they rest out of reach. What drops
 * into the eating volume loses its tag and collider, falls, and is switched off once it is far
 * enough away.
 */
#include "engine/physics/swallowing.h"

#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"

namespace engine {

namespace {

bool IsNear(const Object& hole, const Object& thing) {
    // Height counts, too, so what drops gets out of reach. At a local x scale of 1.5 the limit is
    // 2 * 1.5 = 3.
    const float distance = glm::distance(hole.transform.Position(), thing.transform.Position());
    return distance < NearVolume::looseDistance * hole.transform.LocalScale().x;
}

}

bool NearVolume::IsLoose(const Object& hole, const Object& thing) {
    return IsNear(hole, thing) || !thing.Get<Body>()->IsAtRest();
}

void NearVolume::OnPhysicsStep() {
    std::erase(inside, nullptr);
    for (std::size_t i = 0; i < inside.size(); ++i) {  // listeners may switch things off, which then leave
        const Collider* const collider = inside[i].Get();
        if (!collider || !collider->IsActive()) continue;  // eaten a moment ago, for example
        const Body* const body = collider->object.Get<Body>();
        // Loosen makes the body dynamic, so it isn't reported again until OnPhysicsStep has made
        // it kinematic.
        if (body && body->IsKinematic() && IsLoose(object, body->object)) reached(body->object);
    }
}

void NearVolume::OnTriggerEnter(Collider& other) { inside.push_back(&other); }

void NearVolume::OnTriggerExit(Collider& other) { std::erase(inside, &other); }

void EatingVolume::OnTriggerEnter(Collider& other) {
    if (other.object.tag == "obj") swallowed(other.object);
}

void Swallower::OnCreated() {
    if (NearVolume* const around = object.Get<NearVolume>()) around->reached.Add(this, &Swallower::Loosen);
    if (EatingVolume* const below = object.GetBelow<EatingVolume>(true)) below->swallowed.Add(this, &Swallower::Swallow);
}

void Swallower::OnPhysicsStep() {
    std::erase_if(loose, [this](const Ref<Object>& thing) {
        if (!thing) return true;
        const bool isSwallowed = thing->tag != "obj";
        // A swallowed thing is still falling, so IsLoose would hold on to it as not at rest: here
        // distance alone decides.
        if (isSwallowed ? IsNear(object, *thing) : NearVolume::IsLoose(object, *thing)) return false;
        thing->Get<Body>()->SetKinematic(true);
        if (isSwallowed) thing->SetActive(false);
        return true;
    });
}

void Swallower::Loosen(Object& thing) {
    thing.Get<Body>()->SetKinematic(false);
    loose.push_back(&thing);
}

void Swallower::Swallow(Object& thing) {
    // OnPhysicsStep knows swallowed things by the changed tag, and the eating volume won't report
    // them again.
    thing.tag = "Untagged";
    thing.Get<Collider>()->SetEnabled(false);
    thing.Get<Body>()->SetVelocity({0, -90, 0});
}

}
