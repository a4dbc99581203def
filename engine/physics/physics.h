#pragma once

#include <optional>
#include <vector>

#include "engine/data/resources.h"
#include "engine/objects/layers.h"

namespace engine {

class Collider;

struct RayHit {
    Collider* collider;
    Vec3 point;
    Vec3 normal;
    float distance;
};

// data/resources/Physics.xml
struct PhysicsSettings : Asset {
    Vec3 gravity{0, -60, 0};  // units/s²; small things drop into a hole within half a second

    static void Describe(Fields<PhysicsSettings>& fields) { fields("gravity", &PhysicsSettings::gravity); }
};

// Falling, touching and looking along rays.
class Physics {
public:
    // One step of Time::physicsStep: simulation, then trigger and contact calls.
    static void Step();
    // Between two steps, moving things go on as they were, or they would stutter: frames and steps differ in length.
    static void ShowAhead(double sinceLastStep);
    static void Reset();

    static Vec3 Gravity();

    // Rays hit triggers too, but nothing that they begin in. `mask` chooses layers.
    static std::optional<RayHit> RayCast(Vec3 origin, Vec3 direction, float length, int mask = Layers::all);
    static std::optional<RayHit> LineCast(Vec3 from, Vec3 to, int mask = Layers::all);
    // All hits, the nearest first. `hits` is cleared before, so that a caller can keep its memory.
    static void RayCastAll(Vec3 origin, Vec3 direction, float length, std::vector<RayHit>& hits, int mask = Layers::all);

    static int MovingBodies();
};

// Names the components of this room for authored data.
void RegisterPhysics();

}
