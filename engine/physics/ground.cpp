#include "engine/physics/ground.h"

#include <cmath>

#include <BulletCollision/CollisionDispatch/btConvexConvexAlgorithm.h>

#include "engine/physics/simulation.h"

namespace engine {

namespace {

constexpr btScalar touching = 0.02f;  // contacts begin a little before the touch, so that what rests doesn't flicker
constexpr btScalar shallow = 0.1f;    // what is sunk less stands on the ground, even right beside a shaft
constexpr btScalar smooth = 0.5f;     // rim and wall have this part of the friction, or leaning things jam in the shaft

const btVector3 upwards(0, 1, 0);

// The level distance from a shaft's wall; negative inside the shaft.
btScalar Outside(const Ground::Shaft& shaft, const btVector3& point) {
    return std::hypot(point.x() - shaft.center.x(), point.z() - shaft.center.z()) - shaft.radius;
}

btVector3 Outwards(const Ground::Shaft& shaft, const btVector3& point) {
    btVector3 way(point.x() - shaft.center.x(), 0, point.z() - shaft.center.z());
    return way.safeNormalize();
}

// The contacts in one manifold, found anew in each step. One with the number of an earlier one goes on from what the
// solver found out about that, so that resting things lie still.
class ContactSet {
public:
    ContactSet(btPersistentManifold& manifold, btScalar friction)
        : manifold(manifold), friction(friction), countBefore(manifold.getNumContacts()) {
        for (int i = 0; i < countBefore; ++i) before[i] = manifold.getContactPoint(i);
        manifold.clearManifold();
    }

    void Add(int number, const btVector3& point, const btVector3& normal, btScalar distance, btScalar roughness = 1) {
        const btVector3 onGround = point - normal * distance;
        btManifoldPoint contact(manifold.getBody0()->getWorldTransform().invXform(point), onGround, normal, distance);
        contact.m_positionWorldOnA = point;
        contact.m_positionWorldOnB = onGround;
        contact.m_combinedFriction = friction * roughness;
        contact.m_index0 = number;
        for (int i = 0; i < countBefore; ++i) {
            if (before[i].m_index0 != number) continue;
            contact.m_appliedImpulse = before[i].m_appliedImpulse;
            contact.m_appliedImpulseLateral1 = before[i].m_appliedImpulseLateral1;
            contact.m_appliedImpulseLateral2 = before[i].m_appliedImpulseLateral2;
        }
        manifold.addManifoldPoint(contact);
    }

private:
    btPersistentManifold& manifold;
    btScalar friction;
    int countBefore;
    btManifoldPoint before[MANIFOLD_CACHE_SIZE];
};

// A corner inside the ground is pushed out the shorter way: up, or into the shaft.
bool LeansOnWall(const btVector3& corner, btScalar outside) { return -corner.y() > std::max(shallow, outside); }

// `reach` is how far above the ground a contact is worth having: the body may get there within the step.
void AddCorner(ContactSet& contacts, int number, const btVector3& corner, btScalar reach,
               std::span<const Ground::Shaft> shafts) {
    if (corner.y() > reach) return;
    const Ground::Shaft* nearest = nullptr;
    btScalar outside = BT_LARGE_FLOAT;
    for (const Ground::Shaft& shaft : shafts) {
        const btScalar distance = Outside(shaft, corner);
        if (distance >= outside) continue;
        outside = distance;
        nearest = &shaft;
    }
    if (outside <= 0) return;
    if (LeansOnWall(corner, outside)) contacts.Add(number, corner, -Outwards(*nearest, corner), -outside, smooth);
    else contacts.Add(number, corner, upwards, corner.y());
}

// Where an edge of the thing crosses the rim of a shaft, the two lean on each other.
void AddEdge(ContactSet& contacts, int number, const btVector3& from, const btVector3& to, btScalar reach,
             const Ground::Shaft& shaft) {
    if (from.y() > reach && to.y() > reach) return;
    // Where the level distance from the centre is the radius: a t² + 2 b t + c = 0, with t from 0 to 1 along the edge.
    const btVector3 way = to - from;
    const btVector3 start = from - shaft.center;
    const btScalar a = way.x() * way.x() + way.z() * way.z();
    const btScalar b = start.x() * way.x() + start.z() * way.z();
    const btScalar c = start.x() * start.x() + start.z() * start.z() - shaft.radius * shaft.radius;
    const btScalar root = b * b - a * c;
    if (a < SIMD_EPSILON || root <= 0) return;
    for (const btScalar side : {-1.0f, 1.0f}) {
        const btScalar t = (-b + side * std::sqrt(root)) / a;
        const btVector3 crossing = from + way * t;
        if (t <= 0 || t >= 1 || crossing.y() > reach) continue;

        const btVector3& outerEnd = side < 0 ? from : to;
        const btVector3 outwards = Outwards(shaft, crossing);
        const btScalar rise = outerEnd.y() - crossing.y();
        btVector3 normal = upwards;
        if (rise > 0) normal = (upwards * (outerEnd - crossing).dot(outwards) - outwards * rise).safeNormalize();
        else if (LeansOnWall(outerEnd, Outside(shaft, outerEnd))) continue;
        contacts.Add(number * 2 + (side > 0), crossing, normal, crossing.y() * normal.y(), smooth);
    }
}

}

// For one body. Corners and edges have a manifold each, as one holds four contacts at most.
class Ground::Contacts : public btCollisionAlgorithm {
public:
    Contacts(const btCollisionAlgorithmConstructionInfo& info, const btCollisionObject* thing, const btCollisionObject* ground)
        : btCollisionAlgorithm(info), corners(m_dispatcher->getNewManifold(thing, ground)),
          edges(m_dispatcher->getNewManifold(thing, ground)) {}
    ~Contacts() override {
        m_dispatcher->releaseManifold(corners);
        m_dispatcher->releaseManifold(edges);
    }

    void processCollision(const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second,
                          const btDispatcherInfo& info, btManifoldResult*) override {
        const bool isGroundFirst = IsGround(*first);
        const btCollisionObjectWrapper& thing = isGroundFirst ? *second : *first;
        const btCollisionObjectWrapper& ground = isGroundFirst ? *first : *second;
        const std::vector<Shaft>& shafts = static_cast<const Shape*>(ground.getCollisionShape())->shafts;

        btVector3 from, to;
        thing.getCollisionShape()->getAabb(btTransform::getIdentity(), from, to);
        btVector3 corner[8];
        for (int i = 0; i < 8; ++i) {
            const btVector3 own(i & 1 ? to.x() : from.x(), i & 2 ? to.y() : from.y(), i & 4 ? to.z() : from.z());
            corner[i] = thing.getWorldTransform()(own);
        }
        const btCollisionObject& body = *thing.getCollisionObject();
        const btScalar speed = body.getInterpolationLinearVelocity().length() +
                               body.getInterpolationAngularVelocity().length() * (to - from).length() / 2;
        const btScalar reach = touching + speed * info.m_timeStep;

        ContactSet cornerContacts(*corners, body.getFriction());
        for (int i = 0; i < 8; ++i) AddCorner(cornerContacts, i, corner[i], reach, shafts);
        ContactSet edgeContacts(*edges, body.getFriction());
        int number = 0;
        for (const Shaft& shaft : shafts) {
            for (int axis = 1; axis < 8; axis *= 2) {
                for (int i = 0; i < 8; ++i) {
                    if (!(i & axis)) AddEdge(edgeContacts, ++number, corner[i], corner[i | axis], reach, shaft);
                }
            }
        }
    }

    btScalar calculateTimeOfImpact(btCollisionObject*, btCollisionObject*, const btDispatcherInfo&, btManifoldResult*) override {
        return 1;
    }
    void getAllContactManifolds(btManifoldArray& manifolds) override {
        manifolds.push_back(corners);
        manifolds.push_back(edges);
    }

    static bool IsGround(const btCollisionObjectWrapper& object) {
        return object.getCollisionShape()->getShapeType() == CUSTOM_CONCAVE_SHAPE_TYPE;
    }

private:
    btPersistentManifold* corners;
    btPersistentManifold* edges;
};

btCollisionAlgorithm* Ground::MakeContacts::CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                                     const btCollisionObjectWrapper* first,
                                                                     const btCollisionObjectWrapper* second) {
    static_assert(sizeof(Contacts) <= sizeof(btConvexConvexAlgorithm));  // which the dispatcher's pool has room for
    if (Contacts::IsGround(*first)) std::swap(first, second);
    void* const room = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(Contacts));
    return new (room) Contacts(info, first->getCollisionObject(), second->getCollisionObject());
}

void Ground::Shape::getAabb(const btTransform&, btVector3& from, btVector3& to) const {
    constexpr btScalar far = 1e4f;
    from = {-far, -far, -far};
    to = {far, 4, far};  // above the ground, for what arrives there within a step
}

Ground::Ground(btCollisionDispatcher& dispatcher, btBroadphaseInterface& broadphase)
    : dispatcher(dispatcher), broadphase(broadphase) {
    for (int type = 0; type < CONCAVE_SHAPES_START_HERE; ++type) {
        dispatcher.registerCollisionCreateFunc(type, CUSTOM_CONCAVE_SHAPE_TYPE, &makeContacts);
        dispatcher.registerCollisionCreateFunc(CUSTOM_CONCAVE_SHAPE_TYPE, type, &makeContacts);
    }
    place.setCollisionShape(&shape);
    place.setWorldTransform(btTransform::getIdentity());
    place.forceActivationState(ISLAND_SLEEPING);
}

Ground::~Ground() { Remove(); }

void Ground::Lay(std::span<const Shaft> shafts) {
    shape.shafts.assign(shafts.begin(), shafts.end());
    if (place.getBroadphaseHandle()) return;
    btVector3 from, to;
    shape.getAabb(btTransform::getIdentity(), from, to);
    place.setBroadphaseHandle(broadphase.createProxy(from, to, shape.getShapeType(), &place, group::ground, group::moving,
                                                     &dispatcher));
}

void Ground::Remove() {
    if (!place.getBroadphaseHandle()) return;
    broadphase.destroyProxy(place.getBroadphaseHandle(), &dispatcher);
    place.setBroadphaseHandle(nullptr);
}

}
