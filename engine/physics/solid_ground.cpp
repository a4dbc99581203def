#include "engine/physics/solid_ground.h"

#include <numbers>

#include "engine/objects/object.h"
#include "engine/physics/simulation.h"
#include "engine/world/opening.h"

namespace engine {

namespace {
constexpr int wedgeCount = 32;
constexpr float thickness = 6;  // more than twice what the fastest thing falls in a step, so that it's pushed up again
}

// A slice of the ring, from the opening outwards. It looks along its own x axis.
struct SolidGround::Wedge {
    btConvexHullShape shape;
    btCollisionObject place;
};

SolidGround::SolidGround() = default;
SolidGround::~SolidGround() = default;

void SolidGround::OnEnabled() { Simulation::Get().grounds.push_back(this); }

void SolidGround::OnDisabled() {
    Simulation& simulation = Simulation::Get();
    std::erase(simulation.grounds, this);
    for (const auto& wedge : wedges) simulation.broadphase.destroyProxy(wedge->place.getBroadphaseHandle(), &simulation.dispatcher);
    wedges.clear();
    radius = 0;
}

void SolidGround::FollowOpening() {
    const Opening* const opening = object.Get<Opening>();
    if (!opening) return;
    Simulation& simulation = Simulation::Get();
    const Vec3 center = transform.Position();
    const bool hasGrown = opening->Radius() != radius;
    radius = opening->Radius();
    const float outer = 2 * transform.LocalScale().x + reach;
    const float halfAngle = std::numbers::pi_v<float> / wedgeCount;

    if (wedges.empty()) {
        for (int i = 0; i < wedgeCount; ++i) {
            Wedge& wedge = *wedges.emplace_back(std::make_unique<Wedge>());
            for (int k = 0; k < 8; ++k) wedge.shape.addPoint({0, 0, 0}, false);
            wedge.shape.setMargin(0);
            wedge.place.setCollisionShape(&wedge.shape);
            wedge.place.setFriction(1);
            wedge.place.forceActivationState(ISLAND_SLEEPING);
        }
    }
    for (int i = 0; i < wedgeCount; ++i) {
        Wedge& wedge = *wedges[i];
        if (hasGrown) {
            btVector3* corner = wedge.shape.getUnscaledPoints();
            for (const float distance : {radius, outer}) {
                for (const float side : {-1.0f, 1.0f}) {
                    const btVector3 top(distance * std::cos(halfAngle), 0, side * distance * std::sin(halfAngle));
                    *corner++ = top;
                    *corner++ = top - btVector3(0, thickness, 0);
                }
            }
            wedge.shape.recalcLocalAabb();
        }
        const btQuaternion turn({0, 1, 0}, 2 * halfAngle * static_cast<float>(i));
        wedge.place.setWorldTransform(btTransform(turn, btVector3(center.x, 0, center.z)));
        btVector3 from, to;
        wedge.shape.getAabb(wedge.place.getWorldTransform(), from, to);
        if (btBroadphaseProxy* proxy = wedge.place.getBroadphaseHandle()) {
            simulation.broadphase.setAabb(proxy, from, to, &simulation.dispatcher);
        } else {
            wedge.place.setBroadphaseHandle(simulation.broadphase.createProxy(from, to, wedge.shape.getShapeType(), &wedge.place,
                                                                              place::ground, place::moving, &simulation.dispatcher));
        }
    }
}

}
