#pragma once

#include "game/powers/timed_boosters.h"

namespace game::powers {

// Those that come by during a round: their twins' effect, longer and at full strength. `BoostersParameters::super` says how
// they are offered.

class SuperMagnetBooster final : public MagnetoBooster {
public:
    using MagnetoBooster::MagnetoBooster;
    float duration() const override { return seconds; }

protected:
    float partOnSmallLocations() const override { return 1; }

private:
    float seconds = Seconds();  // a present lasts as long as it said when it came
    static float Seconds();
};

class SuperSpeedUpBooster final : public SpeedBooster {
public:
    using SpeedBooster::SpeedBooster;
    float duration() const override;

protected:
    void Start() override;
};

class SuperAutoPlayBooster final : public AutoplayBooster {
public:
    using AutoplayBooster::AutoplayBooster;
    float duration() const override;
};

// The skin at its finest, three levels up. It stays for the rest of the round.
class SuperMaxSkinBooster final : public Booster {
public:
    using Booster::Booster;
    float duration() const override { return 0; }
    bool CanActivate() const override { return IsHoleOnMap(); }

protected:
    void Start() override;
    void Stop() override;
};

}
