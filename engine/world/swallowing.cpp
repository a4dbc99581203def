/*
 * Lets a hole loosen what is near and swallow what drops in. NearVolume hands the hole to
 * Standing, which frees the body and watches the distance until it can be kinematic again;
 * EatingVolume goes by the tag alone.
 */
#include "engine/world/swallowing.h"

#include "engine/flow/routine.h"
#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"

namespace engine {

void Standing::Loosen(Object& hole) {
    Body* const body = object.Get<Body>();
    // A loosened body isn't kinematic, so entering again starts no second watcher.
    if (!body || !body->IsKinematic()) return;
    body->SetKinematic(false);
    StartRoutine(WatchHole(&hole));
}

Routine Standing::WatchHole(Ref<Object> hole) {
    const auto isNear = [&] {
        // A destroyed hole counts as far. At x scale 1.5 the limit is 3 units.
        return hole && glm::distance(hole->transform.Position(), transform.Position()) < 2 * hole->transform.LocalScale().x;
    };
    do co_await NextPhysicsStep();
    while (isNear());
    if (Body* const body = object.Get<Body>()) body->SetKinematic(true);
}

void NearVolume::OnTriggerEnter(Collider& other) {
    if (Standing* const thing = other.object.Get<Standing>()) thing->Loosen(object);
}

void EatingVolume::OnTriggerEnter(Collider& other) {
    if (other.object.tag != "obj") return;
    other.object.tag = "Untagged";
    swallowed(other.object);
    other.object.SetActive(false);
}

}
