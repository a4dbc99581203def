#pragma once

#include <vector>

#include <btBulletDynamicsCommon.h>

#include "engine/maths/vectors.h"
#include "engine/objects/ref.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/ground.h"

// How this room uses Bullet; nobody else includes this.
//
// Standing solid colliders are in the broad phase and in no other list of Bullet's, so they cost nothing. A dynamic body
// takes the place of its colliders there. Triggers are few, and kept apart.
namespace engine {

class SolidGround;

namespace group {
inline constexpr int obstacle = 1;  // stands or is moved by scripts
inline constexpr int moving = 2;
inline constexpr int ground = 4;
}

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quat& q) { return {q.x, q.y, q.z, q.w}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quat FromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

// What a trigger has to tell.
struct Meeting {
    Ref<Collider> trigger;
    Ref<Collider> other;
    int presence;
    bool isEntry;
};

// Two bodies or standing colliders that touch, the one with the smaller id first.
struct Contact {
    Ref<Component> first;
    Ref<Component> second;
};

struct Simulation {
    Simulation();
    ~Simulation();

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    Ground ground{dispatcher, broadphase};

    std::vector<Collider*> unplaced;   // moved, changed or switched on since the broad phase was told
    std::vector<Collider*> unchecked;  // placed since the triggers were last compared
    std::vector<Collider*> triggers;
    std::vector<Body*> bodies;  // dynamic ones
    std::vector<const SolidGround*> grounds;
    int lastPresence = 0;

    std::vector<Meeting> meetings;  // to tell
    std::vector<Contact> contacts;  // at the last step, by id

    // Kept between steps for their memory alone.
    std::vector<Meeting> toldMeetings;
    RecycledVector<TriggerVisitor> foundVisitors;
    std::vector<Contact> foundContacts;
    std::vector<Contact> freshContacts;
    std::vector<Ground::Shaft> shafts;

    void PlaceWhatMoved();
    // The solid colliders at a place in the broad phase: an obstacle, or all parts of a moving body.
    template<class Visit>
    static void VisitColliders(const btBroadphaseProxy& place, Visit visit) {
        void* const owner = static_cast<const btCollisionObject*>(place.m_clientObject)->getUserPointer();
        if (place.m_collisionFilterGroup == group::obstacle) visit(*static_cast<Collider*>(owner));
        if (place.m_collisionFilterGroup == group::moving) {
            for (Collider* part : static_cast<Body*>(owner)->parts) visit(*part);
        }
    }
    void OpenGround();

    // Made when it is first needed.
    static Simulation& Get();
    static void Reset();
};

}
