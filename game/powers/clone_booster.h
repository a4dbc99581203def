#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "game/powers/booster.h"

namespace game::rounds {
class PlayerClone;
}

namespace game::powers {

// Small holes hop out of the player's and eat for him. It is over when none is left.
class CloneBooster final : public BoosterWith<boosters::CloneBoosterConfig> {
public:
    using BoosterWith::BoosterWith;
    ~CloneBooster() override { arrival.Stop(); }

    bool CanActivate() const override { return IsHoleOnMap(); }
    bool IsOver() const override;

protected:
    void Start() override;
    void Stop() override;

private:
    engine::Routine Arrive();

    engine::RoutineHandle arrival;
    std::vector<engine::Ref<rounds::PlayerClone>> clones;
};

}
