#pragma once

#include <memory>

#include "engine/flow/recycled.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

class btCollisionObject;
class btConvexShape;

namespace engine {

class Body;
class Collider;
struct Simulation;

// One who is inside a trigger. The number tells a collider from itself after it was switched off and on.
struct TriggerVisitor {
    Collider* collider;
    int presence;
};

// The solid form of an object, or with `isTrigger` a volume that others pass through and that tells who is inside.
// Without a body above it, it stands like a wall. It follows its object's place, turn and scale.
class Collider : public Component {
public:
    ~Collider() override;

    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool value);
    Vec3 Center() const { return center; }  // in the object's own space
    void SetCenter(Vec3 value);
    Vec3 WorldCenter() const;

    // The body that moves this: on the own object or the nearest above. Null if there is none.
    Body* GetBody() const;

    static void Describe(Fields<Collider>& fields) {
        fields("isTrigger", &Collider::isTrigger);
        fields("center", &Collider::center);
    }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override;

protected:
    Collider();
    // In the memory of the old shape, if there is one.
    virtual void MakeShape(std::unique_ptr<btConvexShape>& shape, Vec3 worldScale) const = 0;
    void ChangeShape();

private:
    friend class Body;
    friend class RaySearch;
    friend class Triggers;
    friend struct Simulation;

    bool NeedsNewShape() const;
    btConvexShape& UpToDateShape();
    void AwaitPlacing();
    void Place(Simulation& simulation);
    void LeavePlace();

    bool isTrigger = false;
    Vec3 center{0};

    int presence = 0;  // another number at each activation, 0 while switched off
    bool isUnplaced = false;
    bool isUnchecked = false;
    bool isShapeStale = true;
    Vec3 shapeScale{0};
    Vec3 boundsFrom{0}, boundsTo{0};
    Vec3 sweptFrom{0}, sweptTo{0};         // all the room it took since the triggers were last compared
    RecycledVector<TriggerVisitor> visitors;  // of a trigger, by presence
    int visits = 0;                        // in how many triggers this is
    Body* mover = nullptr;                 // the moving body that this solid collider is a part of
    std::unique_ptr<btConvexShape> shape;
    std::unique_ptr<btCollisionObject> place;
};

class BoxCollider : public Collider {
public:
    Vec3 Size() const { return size; }
    void SetSize(Vec3 value);

    static void Describe(Fields<BoxCollider>& fields) {
        fields.Include<Collider>();
        fields("size", &BoxCollider::size);
    }

protected:
    void MakeShape(std::unique_ptr<btConvexShape>& shape, Vec3 worldScale) const override;

private:
    Vec3 size{1};  // whole edges, before the object's scale
};

// Scaled by the largest side of its object's scale.
class SphereCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float value);

    static void Describe(Fields<SphereCollider>& fields) {
        fields.Include<Collider>();
        fields("radius", &SphereCollider::radius).Range(0, 1000);
    }

protected:
    void MakeShape(std::unique_ptr<btConvexShape>& shape, Vec3 worldScale) const override;

private:
    float radius = 0.5f;
};

// Stands upright in its object's space.
class CylinderCollider : public Collider {
public:
    float Radius() const { return radius; }
    float Height() const { return height; }
    void SetRadius(float value);
    void SetHeight(float value);

    static void Describe(Fields<CylinderCollider>& fields) {
        fields.Include<Collider>();
        fields("radius", &CylinderCollider::radius).Range(0, 1000);
        fields("height", &CylinderCollider::height).Range(0, 1000);
    }

protected:
    void MakeShape(std::unique_ptr<btConvexShape>& shape, Vec3 worldScale) const override;

private:
    float radius = 0.5f;
    float height = 1;
};

}
