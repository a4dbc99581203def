/*
 * Finds out after a step what has entered or left each trigger and which solid things have begun
 * to touch, and tells their components. Both comparisons work alike: the present state is gathered
 * in a list, sorted by number and held against the sorted list of the last time. Changes in
 * triggers are first queued as meetings and told when all triggers have been looked into, so calls
 * can't disturb the search. Switching a collider off takes it out of the lists at once, but its
 * exits wait in the same queue.
 */
#include "engine/physics/triggers.h"

#include <algorithm>

#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/simulation.h"

namespace engine {

namespace {

template<class Call>
void TellComponents(Object& object, Call call) {
    // The reference below is to the component itself, not to its place in the list, so it holds
    // when a call makes the list grow.
    for (std::size_t i = 0; i < object.Components().size(); ++i) {  // calls may add components
        Component& component = *object.Components()[i];
        if (component.Type().calls.touch && component.IsActive()) Guarded(object.name, [&] { call(component); });
    }
}

// Asks only for the types, so a component that is switched off counts as well: the trigger's
// visitors stay up to date for when it is on again. TellComponents leaves it out of the calls.
bool HearsTouches(const Object& object) {
    return std::ranges::any_of(object.Components(), [](const auto& component) { return component->Type().calls.touch; });
}

// Some triggers are there only to be met by others, as rivals are: who is inside of them is of no interest.
bool TellsAnybody(const Collider& trigger) {
    const Body* const body = trigger.GetBody();
    return HearsTouches(trigger.object) || (body && HearsTouches(body->object));
}

// Two boxes meet if their ranges do on all three axes. Mere contact is enough: 0 to 2 and 2 to 3
// meet.
bool Meet(const Vec3& fromA, const Vec3& toA, const Vec3& fromB, const Vec3& toB) {
    return glm::all(glm::lessThanEqual(fromA, toB)) && glm::all(glm::lessThanEqual(fromB, toA));
}

// False for other shapes, too.
bool IsInRoundShape(const btVector3& point, const btCollisionObject& object) {
    const btCollisionShape& shape = *object.getCollisionShape();
    const btVector3 way = point - object.getWorldTransform().getOrigin();
    if (shape.getShapeType() == SPHERE_SHAPE_PROXYTYPE) {
        const btScalar radius = static_cast<const btSphereShape&>(shape).getRadius();
        return way.length2() <= radius * radius;
    }
    if (shape.getShapeType() != CYLINDER_SHAPE_PROXYTYPE) return false;
    const btVector3 half = static_cast<const btCylinderShape&>(shape).getHalfExtentsWithMargin();
    // A vector times the matrix is turned backwards, into the axes of the cylinder, where y runs
    // along it. With half extents of (2, 0.5, 2) the point (1, 0.4, 1) is inside: 0.4 <= 0.5 and 1
    // + 1 <= 2 * 2.
    const btVector3 inside = way * object.getWorldTransform().getBasis();
    return std::abs(inside.y()) <= half.y() && inside.x() * inside.x() + inside.z() * inside.z() <= half.x() * half.x();
}

// The core of a shape lies its margin below the surface.
bool Overlap(const btCollisionObject& a, const btCollisionObject& b) {
    // Triggers are large: the middle of most that they meet lies in them, which is soon seen.
    if (IsInRoundShape(b.getWorldTransform().getOrigin(), a)) return true;
    // The casts are not checked: both shapes have to be convex.
    const auto* const shapeA = static_cast<const btConvexShape*>(a.getCollisionShape());
    const auto* const shapeB = static_cast<const btConvexShape*>(b.getCollisionShape());
    const btTransform& placeA = a.getWorldTransform();
    const btTransform& placeB = b.getWorldTransform();
    btGjkEpaSolver2::sResults cores;
    const btVector3 guess = placeB.getOrigin() - placeA.getOrigin();
    const bool areApart = btGjkEpaSolver2::Distance(shapeA, placeA, shapeB, placeB, guess, cores);
    // Distance returns false when the cores themselves overlap, and then there is no gap to
    // compare. Otherwise the margins have to bridge it: with 0.04 each, a gap of 0.07 is an
    // overlap, one of 0.1 is not. A sphere's core is its centre, and its margin the radius.
    return !areApart || cores.distance <= shapeA->getMargin() + shapeB->getMargin();
}

// The body or the collider; none for the ground around an opening.
Component* OwnerOf(const btCollisionObject* object) {
    void* const owner = object->getUserPointer();
    // A void pointer has to be cast to the very type that was stored before it can become a
    // Component, hence the two cases.
    if (object->getInternalType() == btCollisionObject::CO_RIGID_BODY) return static_cast<Body*>(owner);
    return static_cast<Collider*>(owner);
}

void TellTouch(const Ref<Component>& toucher, const Ref<Component>& touched) {
    // An earlier call of the same round may have ended one of the two.
    if (!toucher || !touched) return;
    // Listeners get a collider even when the touched thing is a body, so one is looked up from its
    // object. If there is none, nothing is told.
    Collider* const other = touched->object.GetBelow<Collider>();
    if (other) TellComponents(toucher->object, [&](Component& component) { component.OnTouched(*other); });
}

}

void Triggers::Compare(Simulation& simulation) {
    for (Collider* trigger : simulation.triggers) {
        const auto isNear = [&](const Collider* moved) {
            return Meet(moved->sweptFrom, moved->sweptTo, trigger->boundsFrom, trigger->boundsTo);
        };
        // What has moved is taken with its swept bounds. A trigger that was itself marked is
        // looked into whatever is near.
        const bool mayDiffer = trigger->isUnchecked || std::any_of(simulation.unchecked.begin(), simulation.unchecked.end(), isNear);
        if (mayDiffer && TellsAnybody(*trigger)) LookInside(simulation, *trigger);
    }
    // Only now, as every trigger had to be held against the whole list of what is unchecked.
    for (Collider* collider : simulation.unchecked) collider->isUnchecked = false;
    simulation.unchecked.clear();

    // Calls may move, end and make colliders; what they cause is told after the next step.
    std::swap(simulation.meetings, simulation.toldMeetings);
    for (const Meeting& meeting : simulation.toldMeetings) Tell(meeting);
    simulation.toldMeetings.clear();
}

void Triggers::LookInside(Simulation& simulation, Collider& trigger) {
    RecycledVector<TriggerVisitor>& now = simulation.foundVisitors;
    now.clear();
    const Body* const body = trigger.GetBody();
    const auto note = [&](Collider& other) {
        // The parts of one body don't meet each other. Without the test for a body, all colliders
        // that have none would pass for parts of the same one.
        const bool isOwn = &other.object == &trigger.object || (body && other.GetBody() == body);
        // The bounds have only sorted out what is far away; Overlap looks at the shapes. The
        // presence is noted along with the collider, so that Tell can see whether it is still the
        // same one.
        if (!isOwn && Overlap(*trigger.place, *other.place)) now.push_back({&other, other.presence});
    };
    for (Collider* other : simulation.triggers) {
        if (Meet(other->boundsFrom, other->boundsTo, trigger.boundsFrom, trigger.boundsTo)) note(*other);
    }
    struct Search : btBroadphaseAabbCallback {
        decltype(note)& visit;
        explicit Search(decltype(note)& visit) : visit(visit) {}
        bool process(const btBroadphaseProxy* place) override {
            Simulation::VisitColliders(*place, visit);
            return true;
        }
    } search(note);
    simulation.broadphase.aabbTest(ToBullet(trigger.boundsFrom), ToBullet(trigger.boundsTo), search);
    std::sort(now.begin(), now.end(), [](const TriggerVisitor& a, const TriggerVisitor& b) { return a.presence < b.presence; });

    // Both lists are sorted by presence, so one walk through them finds the changes. With 3, 5, 8
    // before and 5, 9 now, 3 leaves, 5 stays and isn't told, 8 leaves and 9 enters.
    auto before = trigger.visitors.begin();
    const auto leaveUntil = [&](int presence) {
        for (; before != trigger.visitors.end() && before->presence < presence; ++before) {
            // Counts how many triggers list the collider as a visitor. It has to change with each
            // entry and exit, as Forget relies on it.
            --before->collider->visits;
            simulation.meetings.push_back({&trigger, before->collider, before->presence, false});
        }
    };
    for (const TriggerVisitor& visitor : now) {
        leaveUntil(visitor.presence);
        if (before != trigger.visitors.end() && before->presence == visitor.presence) {
            ++before;
            continue;
        }
        ++visitor.collider->visits;
        simulation.meetings.push_back({&trigger, visitor.collider, visitor.presence, true});
    }
    // What is left of the old list comes after the last of the new one, so all of it has gone.
    leaveUntil(std::numeric_limits<int>::max());
    // The old list becomes the scratch list of the next search, which clears it first.
    std::swap(trigger.visitors, now);
}

// Has to leave no trace of the collider in any list of visitors. Those that were inside it only
// lose a visit, and no exit is queued for them.
void Triggers::Forget(Simulation& simulation, Collider& collider) {
    for (const TriggerVisitor& visitor : collider.visitors) --visitor.collider->visits;
    collider.visitors.clear();
    // No trigger lists it, which saves the walk through all of them.
    if (collider.visits == 0) return;
    for (Collider* trigger : simulation.triggers) {
        const auto isLeaving = [&](const TriggerVisitor& visitor) { return visitor.collider == &collider; };
        if (std::erase_if(trigger->visitors, isLeaving) == 0) continue;
        simulation.meetings.push_back({trigger, &collider, collider.presence, false});
    }
    collider.visits = 0;
}

void Triggers::Tell(const Meeting& meeting) {
    Collider* const trigger = meeting.trigger.Get();
    Collider* const other = meeting.other.Get();
    if (!trigger || !other || trigger->presence == 0) return;
    // Exits are told whatever the presence is now, since a collider that was switched off has to
    // be reported as gone, too.
    if (meeting.isEntry && other->presence != meeting.presence) return;  // an earlier call has switched it off

    const auto call = [&](Component& component) {
        if (meeting.isEntry) component.OnTriggerEnter(*other);
        else component.OnTriggerExit(*other);
    };
    // Looked up before the calls, which may end the trigger or its body. The body's object hears
    // of it as well, but not twice if the trigger lies on it.
    Object* const bodyObject = trigger->GetBody() ? &trigger->GetBody()->object : nullptr;
    TellComponents(trigger->object, call);
    if (bodyObject && bodyObject != &trigger->object && bodyObject->IsAlive()) TellComponents(*bodyObject, call);
}

void Contacts::Compare(Simulation& simulation) {
    std::vector<Contact>& now = simulation.foundContacts;
    now.clear();
    for (int i = 0; i < simulation.dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& manifold = *simulation.dispatcher.getManifoldByIndexInternal(i);
        // Bullet keeps a manifold while two things are merely close; without points they don't
        // touch.
        if (manifold.getNumContacts() == 0) continue;
        Component* const a = OwnerOf(manifold.getBody0());
        Component* const b = OwnerOf(manifold.getBody1());
        // The lower id comes first, so that a pair is the same whichever way round Bullet gives
        // it.
        if (a && b) now.push_back(a->Id() < b->Id() ? Contact{a, b} : Contact{b, a});
    }
    const auto precedes = [](const Contact& x, const Contact& y) {
        return std::pair(x.first.Id(), x.second.Id()) < std::pair(y.first.Id(), y.second.Id());
    };
    std::sort(now.begin(), now.end(), precedes);
    // Two things may share several manifolds, for example through several colliders of a body. In
    // a sorted list, a neighbour that doesn't come before the next one equals it.
    now.erase(std::unique(now.begin(), now.end(), [&](const Contact& x, const Contact& y) { return !precedes(x, y); }), now.end());

    std::vector<Contact>& fresh = simulation.freshContacts;
    fresh.clear();
    // Needs both lists in the same order, which the last one has from its own turn here. With
    // (1,2), (2,5) before and (1,2), (3,4) now, only (3,4) is fresh. That (2,5) has parted is told
    // to nobody, but it will be fresh when they touch again.
    std::set_difference(now.begin(), now.end(), simulation.contacts.begin(), simulation.contacts.end(),
                        std::back_inserter(fresh), precedes);
    std::swap(simulation.contacts, now);
    for (const Contact& contact : fresh) {
        TellTouch(contact.first, contact.second);
        TellTouch(contact.second, contact.first);
    }
}

}
