/*
 * Finds the colliders along a ray, triggers included. The public casts end in Search, which brings
 * the broad phase up to date, tests the triggers one by one, then lets the broad phase hand over
 * what the ray may cross. Both ways meet in Test, which writes straight into the given list: at
 * most one hit with onlyNearest, otherwise all, unsorted.
 */
#include <algorithm>

#include "engine/objects/object.h"
#include "engine/physics/physics.h"
#include "engine/physics/simulation.h"

namespace engine {

// Lets Bullet say where a ray hits the colliders along it.
class RaySearch : public btBroadphaseRayCallback {
public:
    RaySearch(Vec3 from, Vec3 to, int mask, bool onlyNearest, std::vector<RayHit>& hits)
        : from(btQuaternion::getIdentity(), ToBullet(from)), to(btQuaternion::getIdentity(), ToBullet(to)),
          length(glm::distance(from, to)), mask(mask), onlyNearest(onlyNearest), hits(hits) {
        // The direction has length 1, so m_lambda_max counts in world units. An axis along which
        // the ray doesn't move gets a huge inverse instead of a division by zero.
        const btVector3 direction = ToBullet(Normalized(to - from));
        for (int axis = 0; axis < 3; ++axis) {
            m_rayDirectionInverse[axis] = direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / direction[axis];
            m_signs[axis] = m_rayDirectionInverse[axis] < 0;
        }
        m_lambda_max = length;
    }

    bool process(const btBroadphaseProxy* place) override {
        // A moving body has one place for all its parts, so each is tested by itself. The ground's
        // group matches neither case there, so rays pass through it.
        Simulation::VisitColliders(*place, [this](Collider& collider) { Test(collider); });
        return true;
    }

    void Test(Collider& collider) {
        if (!Layers::Contains(mask, collider.object.layer)) return;
        struct Nearest : btCollisionWorld::RayResultCallback {
            btVector3 normal;
            btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool) override {
                normal = result.m_hitNormalLocal;
                return m_closestHitFraction = result.m_hitFraction;
            }
        } hit;
        // After a hit at 5 on a ray of 20 the limit is 0.25, and only something nearer replaces
        // it. Without an earlier hit it is 1, so a touch at the very end doesn't count.
        if (onlyNearest && !hits.empty()) hit.m_closestHitFraction = hits[0].distance / length;
        const btScalar limit = hit.m_closestHitFraction;
        btCollisionObject& place = *collider.place;
        btCollisionWorld::rayTestSingle(from, to, &place, place.getCollisionShape(), place.getWorldTransform(), hit);
        if (hit.m_closestHitFraction >= limit) return;
        if (onlyNearest) hits.clear();
        const btVector3 point = from.getOrigin().lerp(to.getOrigin(), hit.m_closestHitFraction);
        hits.push_back({&collider, FromBullet(point), FromBullet(hit.normal), hit.m_closestHitFraction * length});
    }

private:
    btTransform from, to;
    float length;
    int mask;
    bool onlyNearest;
    std::vector<RayHit>& hits;
};

namespace {

void Search(Vec3 from, Vec3 to, int mask, bool onlyNearest, std::vector<RayHit>& hits) {
    hits.clear();
    // Without length there is no direction, and Test divides by the length.
    if (from == to) return;
    Simulation& simulation = Simulation::Get();
    simulation.PlaceWhatMoved();
    RaySearch search(from, to, mask, onlyNearest, hits);
    for (Collider* trigger : simulation.triggers) search.Test(*trigger);
    simulation.broadphase.rayTest(ToBullet(from), ToBullet(to), search);
}

}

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

}
