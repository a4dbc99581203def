#pragma once

#include "game/powers/booster.h"
#include "game/powers/falling_holes.h"

namespace game::powers {

// Holes fall around the player's. The ground that they burst stays until the booster ends.
class HoleRainBooster final : public BoosterWith<boosters::HoleRainConfig> {
public:
    explicit HoleRainBooster(const boosters::BosterConfig& numbers);

    bool CanActivate() const override { return IsHoleOnMap(); }

protected:
    bool SkinDoesIt() const override;
    void Start() override;
    void Stop() override;

private:
    FallingHoles holes;
};

}
