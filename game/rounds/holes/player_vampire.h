#pragma once

#include <functional>

#include "engine/flow/routine.h"

namespace game::rounds {

class PlayerControl;

// The player's hole gets points from every rival that is near: a booster's work, and an ability's.
class PlayerVampire {
public:
    explicit PlayerVampire(PlayerControl& hole) : hole(hole) {}

    void FindVampireEnemy();  // for the booster
    void StartDraining(float score, float radius, std::function<void()> onDrained);
    void StopFindVampireEnemy();
    void OnRespawn();

private:
    engine::Routine DrainRivals(float score, float radius, std::function<void()> onDrained);

    PlayerControl& hole;
    engine::RoutineHandle findVampireEnemy;
    bool isDeleyVampire = false;  // the booster's goes on whenever the hole is back
};

}
