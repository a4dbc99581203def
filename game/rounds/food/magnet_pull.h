#pragma once

#include "engine/flow/routine.h"

namespace game::rounds {

class ObjScore;

// Draws a thing towards the player, until it is out of reach or somebody stops it.
class MagnetPull {
public:
    explicit MagnetPull(ObjScore& food) : food(food) {}

    void Magneto(float radius, float speed);
    void StopMagneto();
    bool IsRunning() const { return pull.IsRunning(); }

private:
    void MoveTowardsPlayer(float speed);
    engine::Routine Pull(float radius, float speed);

    ObjScore& food;
    engine::RoutineHandle pull;
};

}
