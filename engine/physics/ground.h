#pragma once

#include <span>
#include <vector>

#include <btBulletDynamicsCommon.h>

namespace engine {

// Everything below height 0, except upright shafts. Bodies get contacts with it from their own corners and edges.
//
// Bullet's general collision finds one contact at a time, from which a large thing over a shaft tips the wrong way, and
// a shaft that moves would need many solid pieces around it. This finds all contacts at once, and a shaft may jump.
class Ground {
public:
    struct Shaft {
        btVector3 center;
        btScalar radius;
    };

    Ground(btCollisionDispatcher& dispatcher, btBroadphaseInterface& broadphase);
    ~Ground();
    Ground(const Ground&) = delete;
    Ground& operator=(const Ground&) = delete;

    void Lay(std::span<const Shaft> shafts);
    void Remove();

private:
    class Shape : public btCollisionShape {
    public:
        Shape() { m_shapeType = CUSTOM_CONCAVE_SHAPE_TYPE; }
        void getAabb(const btTransform&, btVector3& from, btVector3& to) const override;
        void setLocalScaling(const btVector3&) override {}
        const btVector3& getLocalScaling() const override { return scaling; }
        void calculateLocalInertia(btScalar, btVector3& inertia) const override { inertia = {0, 0, 0}; }
        const char* getName() const override { return "Ground"; }
        void setMargin(btScalar) override {}
        btScalar getMargin() const override { return 0; }

        std::vector<Shaft> shafts;

    private:
        btVector3 scaling{1, 1, 1};
    };
    class Contacts;
    struct MakeContacts : btCollisionAlgorithmCreateFunc {
        btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                       const btCollisionObjectWrapper*, const btCollisionObjectWrapper*) override;
    };

    btCollisionDispatcher& dispatcher;
    btBroadphaseInterface& broadphase;
    MakeContacts makeContacts;
    Shape shape;
    btCollisionObject place;
};

}
