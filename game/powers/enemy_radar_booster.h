#pragma once

#include "engine/flow/routine.h"
#include "game/powers/booster.h"
#include "game/powers/radar_lines.h"

namespace game::powers {

// Lines from the player's hole to rivals nearby: red ones to larger, green ones to smaller holes.
class EnemyRadarBooster final : public BoosterWith<boosters::EnemyRadarConfig> {
public:
    explicit EnemyRadarBooster(const boosters::BosterConfig& numbers);
    ~EnemyRadarBooster() override { looking.Stop(); }

protected:
    bool SkinDoesIt() const override;
    void Start() override;
    void Stop() override;

private:
    engine::Routine Look();

    engine::RoutineHandle looking;
    RadarLines lines;
};

}
