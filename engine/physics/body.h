#pragma once

#include <memory>

#include "engine/flow/recycled.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

class btCompoundShape;
class btRigidBody;
class btTransform;

namespace engine {

class Collider;
struct Simulation;

// Moves its object, with all solid colliders on it and below it. Kinematic, it stands still or goes where scripts put
// it, and costs nothing. Dynamic, it falls, tips and slides; scripts may move it by transform then, too.
class Body : public Component {
public:
    Body();
    ~Body() override;

    bool IsKinematic() const { return isKinematic; }
    void SetKinematic(bool value);  // a body that turns dynamic starts at rest

    void SetPull(Vec3 value) { pull = value; }  // units/s², on top of gravity

    // Units and degrees a second. A kinematic body has none and takes none.
    Vec3 Velocity() const;
    Vec3 Spin() const;
    void SetVelocity(Vec3 value);
    void AddImpulse(Vec3 value);  // mass times change of velocity
    // It has been lying still for a while. What stands on its edge isn't at rest, however slowly it begins to fall.
    bool IsAtRest() const;

    void SetMass(float value) { mass = value; }  // counts from the next time that it turns dynamic

    static void Describe(Fields<Body>& fields) {
        fields("isKinematic", &Body::isKinematic);
        fields("mass", &Body::mass).Range(0.001, 100000);
        fields("friction", &Body::friction).Range(0, 10);
    }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override;

private:
    friend class Collider;
    friend class Physics;
    friend struct Simulation;

    bool IsMoving() const;  // as a rigid body of the simulation
    void Join();
    void Leave();
    void Rebuild();  // after its colliders have changed
    void Assemble();
    void ReleaseParts();
    template<class Visit> void ForEachCollider(Visit visit) const;
    void FollowObject();
    void MoveObject();  // to where the last step has left the body
    void MoveObjectAhead(float seconds);
    void MoveObjectTo(const btTransform& now);

    bool isKinematic = true;
    float mass = 1;
    float friction = 0.4f;
    Vec3 pull{0};

    float hasRested = 0;  // seconds
    bool isMovedByScript = false;
    bool isMovingObject = false;
    // From the object to the centre of what it consists of, in world units.
    Vec3 centerOffset{0};
    Quat centerTurn{1, 0, 0, 0};
    RecycledVector<Collider*> parts;           // the solid colliders, while it moves
    std::unique_ptr<btRigidBody> moving;      // made when the body is dynamic for the first time
    std::unique_ptr<btCompoundShape> joined;  // if it consists of more than one collider
};

}
