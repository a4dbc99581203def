#pragma once

#include "engine/flow/routine.h"
#include "engine/maths/vectors.h"

namespace engine {
class Body;
class BoxCollider;
}

namespace game::rounds {

class ObjScore;

// How a thing stands and falls: by itself while the player's hole is near, otherwise it costs nothing.
class FoodPhysics {
public:
    explicit FoodPhysics(ObjScore& food) : food(food) {}
    void Begin();  // when the thing has its box and body

    void EnablePhysics();             // the hole is near: until it has gone
    void SetActivePhysics(bool value);
    void SetSolid(bool value);        // can be touched at all
    void DisableCollision();          // nothing holds it any more
    void EnableCollision();
    void Slim();                      // it slips through where it would only just fit
    bool IsLoose() const;             // it stands and falls by itself now
    engine::Vec3 Size() const;        // of its box, without its scale
    engine::Vec3 Middle() const;      // what has toppled lies beside its foot
    bool Stands() const;              // upright, or askew on a rim that holds it: not what tips, nor what has toppled
    // Radius of the smallest pit that gets it as it stands: below its middle, where all its corners hang over, or below one end,
    // where half of it does and the rest follows.
    float PitBelowMiddle() const;
    float PitBelowEnd() const;

    // Downwards for ever; units and degrees a second.
    engine::Routine Fall(engine::Vec3 eaterPosition, float fallSpeed, float spinSpeed);

private:
    engine::Vec2 HalfFootprint() const;  // the longer side first
    engine::Routine WatchHole();

    ObjScore& food;
    engine::Body* body = nullptr;
    engine::BoxCollider* box = nullptr;
    engine::Vec3 ownSize{1};
    engine::RoutineHandle watch;
};

}
