#include "engine/physics/physics.h"

#include <algorithm>

#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/simulation.h"
#include "engine/physics/solid_ground.h"
#include "engine/physics/triggers.h"
#include "engine/time/time.h"
#include "engine/world/opening.h"

namespace engine {

namespace {

std::unique_ptr<Simulation> current;

// Finds the colliders along a ray and lets Bullet say where it hits each.
class RaySearch : public btBroadphaseRayCallback {
public:
    RaySearch(Vec3 from, Vec3 to, int mask, bool onlyNearest, std::vector<RayHit>& hits)
        : from(btQuaternion::getIdentity(), ToBullet(from)), to(btQuaternion::getIdentity(), ToBullet(to)),
          length(glm::distance(from, to)), mask(mask), onlyNearest(onlyNearest), hits(hits) {
        const btVector3 direction = ToBullet(Normalized(to - from));
        for (int axis = 0; axis < 3; ++axis) {
            m_rayDirectionInverse[axis] = direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / direction[axis];
            m_signs[axis] = m_rayDirectionInverse[axis] < 0;
        }
        m_lambda_max = length;
    }

    bool process(const btBroadphaseProxy* proxy) override {
        if (!(proxy->m_collisionFilterGroup & (group::obstacle | group::sensed))) return true;
        auto* const place = static_cast<btCollisionObject*>(proxy->m_clientObject);
        Collider& collider = *static_cast<Collider*>(place->getUserPointer());
        if (!Layers::Contains(mask, collider.object.layer)) return true;

        struct Nearest : btCollisionWorld::RayResultCallback {
            btVector3 normal;
            btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool) override {
                normal = result.m_hitNormalLocal;
                return m_closestHitFraction = result.m_hitFraction;
            }
        } hit;
        if (onlyNearest && !hits.empty()) hit.m_closestHitFraction = hits[0].distance / length;
        const btScalar limit = hit.m_closestHitFraction;
        btCollisionWorld::rayTestSingle(from, to, place, place->getCollisionShape(), place->getWorldTransform(), hit);
        if (hit.m_closestHitFraction >= limit) return true;
        if (onlyNearest) hits.clear();
        const btVector3 point = from.getOrigin().lerp(to.getOrigin(), hit.m_closestHitFraction);
        hits.push_back({&collider, FromBullet(point), FromBullet(hit.normal), hit.m_closestHitFraction * length});
        return true;
    }

private:
    btTransform from, to;
    float length;
    int mask;
    bool onlyNearest;
    std::vector<RayHit>& hits;
};

void Search(Vec3 from, Vec3 to, int mask, bool onlyNearest, std::vector<RayHit>& hits) {
    hits.clear();
    if (from == to) return;
    Simulation& world = Simulation::Get();
    world.PlaceWhatMoved();
    RaySearch search(from, to, mask, onlyNearest, hits);
    world.broadphase.rayTest(ToBullet(from), ToBullet(to), search);
}

}

Simulation::Simulation() {
    world.setGravity({0, -60, 0});
    // Of how deep things are inside each other, a step takes away this part. What the rim of a fast hole runs over is
    // out of the ground again before the hole is gone and it stands still.
    world.getSolverInfo().m_erp2 = 0.8f;
}

Simulation::~Simulation() = default;

Simulation& Simulation::Get() {
    if (!current) current = std::make_unique<Simulation>();
    return *current;
}

void Simulation::Reset() { current.reset(); }

void Simulation::PlaceWhatMoved() {
    for (Collider* collider : unplaced) collider->Place(*this);
    unplaced.clear();
}

void Simulation::OpenGround() {
    shafts.clear();
    for (const SolidGround* each : grounds) {
        const Opening* const opening = each->object.Get<Opening>();
        shafts.push_back({ToBullet(each->transform.Position()), opening ? opening->Radius() : 0});
    }
    ground.SetShafts(shafts);
}

void Physics::Step() {
    if (!current) return;  // no collider so far
    Simulation& simulation = *current;
    simulation.PlaceWhatMoved();
    simulation.OpenGround();
    for (Body* body : simulation.bodies) {
        if (body->isMovedByScript) body->FollowObject();
        if (body->isPulled) body->moving->applyCentralForce(ToBullet(body->pull * body->mass));
    }
    simulation.world.stepSimulation(Time::physicsStep, 0);
    for (Body* body : simulation.bodies) body->MoveObject();
    simulation.PlaceWhatMoved();
    Triggers::Compare(simulation);
    Contacts::Compare(simulation);
}

void Physics::Reset() { Simulation::Reset(); }

Vec3 Physics::Gravity() { return FromBullet(Simulation::Get().world.getGravity()); }

void Physics::SetGravity(Vec3 value) { Simulation::Get().world.setGravity(ToBullet(value)); }

int Physics::MovingBodies() { return static_cast<int>(Simulation::Get().bodies.size()); }

std::optional<RayHit> Physics::RayCast(Vec3 origin, Vec3 direction, float length, int mask) {
    return LineCast(origin, origin + Normalized(direction) * length, mask);
}

std::optional<RayHit> Physics::LineCast(Vec3 from, Vec3 to, int mask) {
    static std::vector<RayHit> nearest;
    Search(from, to, mask, true, nearest);
    if (nearest.empty()) return {};
    return nearest[0];
}

void Physics::RayCastAll(Vec3 origin, Vec3 direction, float length, std::vector<RayHit>& hits, int mask) {
    Search(origin, origin + Normalized(direction) * length, mask, false, hits);
    std::sort(hits.begin(), hits.end(), [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
}

void RegisterPhysics() {
    ComponentTypes::Add<BoxCollider>("BoxCollider");
    ComponentTypes::Add<SphereCollider>("SphereCollider");
    ComponentTypes::Add<CylinderCollider>("CylinderCollider");
    ComponentTypes::Add<Body>("Body");
    ComponentTypes::Add<SolidGround>("SolidGround");
}

}
