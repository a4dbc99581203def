#pragma once

#include "engine/flow/routine.h"
#include "game/powers/booster.h"

namespace game::powers {

// Faster.
class SpeedBooster : public BoosterWith<boosters::SpeedBoosterConfig> {
public:
    using BoosterWith::BoosterWith;

protected:
    void Start() override;
    void Stop() override;
};

// Rivals get slow.
class FreezeBooster final : public BoosterWith<boosters::FreezeBoosterConfig> {
public:
    using BoosterWith::BoosterWith;

protected:
    bool SkinDoesIt() const override;
    void Start() override;
    void Stop() override;
};

// Small things come to the hole.
class MagnetoBooster : public BoosterWith<boosters::MagnetoBoosterConfig> {
public:
    using BoosterWith::BoosterWith;
    ~MagnetoBooster() override { pulses.Stop(); }

    // One pull at everything that the hole can eat. `radius` counts in scales of the hole.
    static void MagnetoEffect(float radius, float speed);

protected:
    virtual float partOnSmallLocations() const { return 0.75f; }  // of reach and pull
    void Start() override;
    void Stop() override;

private:
    static engine::Routine Pulse(float radius, float speed);

    engine::RoutineHandle pulses;
};

// More coins in what is eaten.
class RewardUpBooster final : public BoosterWith<boosters::RewardUpBoosterConfig> {
public:
    using BoosterWith::BoosterWith;

protected:
    void Start() override;
    void Stop() override;
};

// Nobody swallows the player.
class ImmortalBooster final : public Booster {
public:
    using Booster::Booster;

protected:
    void Start() override;
    void Stop() override;
};

// Drains rivals nearby.
class VampireBooster final : public BoosterWith<boosters::VampireBoosterConfig> {
public:
    using BoosterWith::BoosterWith;

protected:
    bool SkinDoesIt() const override;
    void Start() override;
    void Stop() override;
};

// The hole steers itself.
class AutoplayBooster : public Booster {
public:
    using Booster::Booster;
    bool CanActivate() const override;  // a spirit steers itself already

protected:
    void Start() override;
    void Stop() override;
};

}
