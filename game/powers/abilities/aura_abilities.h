#pragma once

#include "game/powers/abilities/ability.h"
#include "game/powers/falling_holes.h"
#include "game/powers/radar_lines.h"

// What surrounds the player's hole from its first second, and again each time that it is back.
namespace game::powers {

template<class Config>
class AuraOf : public LevelOf<Config, skins::RarityType::Frequent>,
               public skins::IOnStartSkinAbility,
               public skins::IOnRespawnSkinAbility {
public:
    using LevelOf<Config, skins::RarityType::Frequent>::LevelOf;
};

// Drains rivals nearby.
struct VampireAbilityConfig final : AbilityConfigOf<VampireAbilityConfig> {
    class Level;
    ByLevel radiusMultiplier;  // reach, in scales of the hole
    ByLevel scoreMultiplier;   // points for each rival at each draught

    static void Describe(engine::Fields<VampireAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};
class VampireAbilityConfig::Level final : public AuraOf<VampireAbilityConfig> {
public:
    using AuraOf::AuraOf;
    ~Level() override;
    void Activate() override;
};

// Rivals nearby get slow.
struct DeceleratorAbilityConfig final : AbilityConfigOf<DeceleratorAbilityConfig> {
    class Level;
    ByLevel radiusMultiplier;
    ByLevel freezeMultiplier;  // share of the speed that is taken away

    static void Describe(engine::Fields<DeceleratorAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};
class DeceleratorAbilityConfig::Level final : public AuraOf<DeceleratorAbilityConfig> {
public:
    using AuraOf::AuraOf;
    void Activate() override;

private:
    engine::Routine LookAround();
    bool SlowRivals() const;  // true: there are any

    engine::RoutineHandle looking;
};

// Lines to rivals nearby.
struct EnemyRadarAbilityConfig final : AbilityConfigOf<EnemyRadarAbilityConfig> {
    class Level;
    ByLevel radius;
    engine::Ref<engine::Object> line;  // template

    static void Describe(engine::Fields<EnemyRadarAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};
class EnemyRadarAbilityConfig::Level final : public AuraOf<EnemyRadarAbilityConfig> {
public:
    Level(const EnemyRadarAbilityConfig& config, int level) : AuraOf(config, level), lines(config.line) {}
    void Activate() override;

private:
    engine::Routine LookAround();

    RadarLines lines;
    engine::RoutineHandle looking;
};

// Small things come to the hole.
struct MagnetoAbilityConfig final : AbilityConfigOf<MagnetoAbilityConfig> {
    class Level;
    ByLevel radiusMultiplier;
    ByLevel speedMultiplier;

    static void Describe(engine::Fields<MagnetoAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};
class MagnetoAbilityConfig::Level final : public AuraOf<MagnetoAbilityConfig> {
public:
    using AuraOf::AuraOf;
    void Activate() override;

private:
    engine::Routine Pulse();

    engine::RoutineHandle pulses;
};

// All rivals are slow, as long as the round lasts: as much as the booster would make them.
struct FreezeAbilityConfig final : AbilityConfigOf<FreezeAbilityConfig> {
    class Level;
    static float GetActualBoosterFreezePower();

    static void Describe(engine::Fields<FreezeAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};
class FreezeAbilityConfig::Level final : public AuraOf<FreezeAbilityConfig> {
public:
    using AuraOf::AuraOf;
    void Activate() override;
};

// Holes fall from the sky, again and again.
struct RiftAbilityConfig final : AbilityConfigOf<RiftAbilityConfig> {
    class Level;
    ByLevel duration{3};      // seconds that the burst ground stays
    ByLevel delayBetween{1};  // seconds to the next ones
    ByLevel radius{1.5f};     // in sizes of the player's hole
    ByLevel amount{2};
    boosters::HoleRain rain;  // what falls

    static void Describe(engine::Fields<RiftAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};
class RiftAbilityConfig::Level final : public AuraOf<RiftAbilityConfig> {
public:
    Level(const RiftAbilityConfig& config, int level) : AuraOf(config, level), holes(config.rain) {}
    void Activate() override;

private:
    engine::Routine DropWaves();

    FallingHoles holes;
    engine::RoutineHandle waves;
};

}
