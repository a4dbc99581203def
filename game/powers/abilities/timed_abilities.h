#pragma once

#include "game/powers/abilities/ability.h"

// Fire with some luck, and last for a while.
namespace game::powers {

// Faster from the start.
struct SpeedUpAbilityConfig final : AbilityConfigOf<SpeedUpAbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel speedCoefficient;
    ByLevel duration;  // seconds

    static void Describe(engine::Fields<SpeedUpAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// Faster at a new size. Growing again meanwhile makes it last longer.
struct SpeedUpLvlUpAbilityConfig final : AbilityConfigOf<SpeedUpLvlUpAbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel speedCoefficient;
    ByLevel duration;

    static void Describe(engine::Fields<SpeedUpLvlUpAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

class SpeedUpAbilityConfig::Level final : public LevelOf<SpeedUpAbilityConfig, skins::RarityType::Single>, public skins::IOnStartSkinAbility {
public:
    using LevelOf::LevelOf;
    void Activate() override;

private:
    engine::Routine Run();
};

class SpeedUpLvlUpAbilityConfig::Level final : public LevelOf<SpeedUpLvlUpAbilityConfig, skins::RarityType::Rare>,
                                               public skins::IOnLevelUpSkinAbility {
public:
    using LevelOf::LevelOf;
    void Activate() override;

private:
    engine::Routine Run();

    float timeToEnd = 0;  // seconds
    engine::RoutineHandle running;
};

}
