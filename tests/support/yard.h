/*
 * Builds the two sides of a swallowing test: a hole with one volume around ground level and
 * another below it, and boxes to be swallowed. A box counts as eaten once its tag is no longer the
 * one it was given.
 */
#pragma once

#include "engine/objects/object.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/opening.h"
#include "engine/physics/physics.h"
#include "engine/physics/solid_ground.h"
#include "engine/physics/swallowing.h"

// Things on the ground, and a hole that swallows them.
namespace yard {

using namespace engine;

// With the figures that the game's hole has: opening 0.9, near volume 1.25 and eating volume 0.4 below, times the scale.
inline Object& MakeHole(float scale, Vec3 position = Vec3(0)) {
    Object& hole = Object::Create("hole");
    hole.transform.SetPosition(position);
    hole.transform.SetLocalScale(scale);
    hole.Add<Opening>();
    hole.Add<SolidGround>();
    // Turns the two ends of a cylinder into height and centre: 10 and -1 give a height of 11
    // around 4.5, and -0.4 and -40 give 39.6 around -20.2.
    const auto addVolume = [&](Object& owner, float top, float bottom) {
        CylinderCollider& volume = owner.Add<CylinderCollider>();
        volume.SetTrigger(true);
        volume.SetRadius(1.25f);
        volume.SetHeight(top - bottom);
        volume.SetCenter({0, (top + bottom) / 2, 0});
    };
    addVolume(hole, 10, -1);
    hole.Add<NearVolume>();
    Object& below = Object::Create("below", &hole);
    addVolume(below, -0.4f, -40);
    below.Add<EatingVolume>();
    hole.Add<Swallower>();
    return hole;
}

// The position is the middle of the underside, because the box's centre is raised by half its
// height.
inline Object& Put(std::string name, Vec3 size, Vec3 position, float yaw = 0) {
    Object& thing = Object::Create(std::move(name));
    thing.tag = "obj";
    thing.transform.SetPosition(position);
    thing.transform.SetAngles({0, yaw, 0});
    BoxCollider& box = thing.Add<BoxCollider>();
    box.SetSize(size);
    box.SetCenter({0, size.y / 2, 0});
    thing.Add<Body>();
    return thing;
}

inline bool IsEaten(const Object& thing) { return thing.tag != "obj"; }

}
