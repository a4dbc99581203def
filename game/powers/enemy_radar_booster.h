#pragma once

#include <unordered_map>

#include "engine/flow/routine.h"
#include "game/powers/booster.h"

namespace game::rounds {
class Enemy;
}

namespace game::powers {

// Lines from the player's hole to rivals nearby: red ones to larger, green ones to smaller holes.
class EnemyRadarBooster final : public BoosterWith<boosters::EnemyRadarConfig> {
public:
    using BoosterWith::BoosterWith;
    ~EnemyRadarBooster() override { looking.Stop(); }

protected:
    void Start() override;
    void Stop() override;

private:
    engine::Routine Look();
    void LookAround();

    engine::RoutineHandle looking;
    std::unordered_map<engine::Ref<rounds::Enemy>, engine::Ref<engine::Object>> lines;
};

}
