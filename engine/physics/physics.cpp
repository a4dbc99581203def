#include "engine/physics/physics.h"

#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/opening.h"
#include "engine/physics/simulation.h"
#include "engine/physics/solid_ground.h"
#include "engine/physics/swallowing.h"
#include "engine/physics/triggers.h"
#include "engine/time/time.h"

namespace engine {

namespace {

std::unique_ptr<Simulation> current;

}

Simulation::Simulation() {
    const PhysicsSettings* const settings = Resources::Load<PhysicsSettings>("Physics");
    world.setGravity(ToBullet(settings ? settings->gravity : PhysicsSettings().gravity));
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
    for (std::size_t i = 0; i < unplaced.size(); ++i) unplaced[i]->Place(*this);  // which may find further ones
    constexpr std::size_t wholePlace = 500;
    const bool isPlaceNew = unplaced.size() > wholePlace;
    unplaced.clear();
    if (!isPlaceNew) return;
    // The broad phase sorts what stands still into a tree of its own when it searches for the second time. Behind the cover
    // nobody waits for that; it would fall into the round's first touch.
    for (int i = 0; i < btDbvtBroadphase::STAGECOUNT; ++i) broadphase.calculateOverlappingPairs(&dispatcher);
}

void Simulation::OpenGround() {
    if (grounds.empty()) {
        ground.Remove();
        return;
    }
    shafts.clear();
    for (const SolidGround* each : grounds) {
        const Opening* const opening = each->object.Get<Opening>();
        if (opening) shafts.push_back({ToBullet(each->transform.Position()), opening->Radius()});
    }
    ground.Lay(shafts);
}

void Physics::Step() {
    if (!current) return;  // no collider so far
    Simulation& simulation = *current;
    simulation.PlaceWhatMoved();
    simulation.OpenGround();
    for (Body* body : simulation.bodies) {
        if (body->isMovedByScript) body->FollowObject();
        body->moving->applyCentralForce(ToBullet(body->pull * body->mass));
    }
    simulation.world.stepSimulation(Time::physicsStep, 0);
    for (Body* body : simulation.bodies) body->MoveObject();
    simulation.PlaceWhatMoved();
    Triggers::Compare(simulation);
    Contacts::Compare(simulation);
}

void Physics::ShowAhead(double sinceLastStep) {
    if (!current || sinceLastStep <= 0) return;
    for (Body* body : current->bodies) {
        if (!body->isMovedByScript) body->MoveObjectAhead(static_cast<float>(sinceLastStep));
    }
}

void Physics::Reset() { Simulation::Reset(); }

Vec3 Physics::Gravity() { return FromBullet(Simulation::Get().world.getGravity()); }

int Physics::MovingBodies() { return static_cast<int>(Simulation::Get().bodies.size()); }

void RegisterPhysics() {
    AssetTypes::Add<PhysicsSettings>("PhysicsSettings");
    ComponentTypes::Add<BoxCollider>("BoxCollider");
    ComponentTypes::Add<SphereCollider>("SphereCollider");
    ComponentTypes::Add<CylinderCollider>("CylinderCollider");
    ComponentTypes::Add<Body>("Body");
    ComponentTypes::Add<SolidGround>("SolidGround");
    ComponentTypes::Add<Opening>("Opening");
    ComponentTypes::Add<NearVolume>("NearVolume");
    ComponentTypes::Add<EatingVolume>("EatingVolume");
    ComponentTypes::Add<Swallower>("Swallower");
}

}
