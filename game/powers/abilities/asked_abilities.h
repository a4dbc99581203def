#pragma once

#include "game/powers/abilities/ability.h"

// Answers to questions of the round.
namespace game::powers {

// Grows twice.
struct X2LvlUpAbilityConfig final : AbilityConfigOf<X2LvlUpAbilityConfig> {
    class Level;
    ByLevel chance;

    static void Describe(engine::Fields<X2LvlUpAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// Finds boosters in what it eats. Each further one of a round is harder to find.
struct BoosterSeekerAbilityConfig final : AbilityConfigOf<BoosterSeekerAbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel secondChance;
    ByLevel thirdChance;

    std::vector<float> GetChances(int level) const;  // of each one that a round may give

    static void Describe(engine::Fields<BoosterSeekerAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// Back at once.
struct RespawnAbilityConfig final : AbilityConfigOf<RespawnAbilityConfig> {
    class Level;
    ByLevel chance;

    static void Describe(engine::Fields<RespawnAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// Sees more of the map.
struct EagleEyeAbilityConfig final : AbilityConfigOf<EagleEyeAbilityConfig> {
    class Level;
    ByLevel modifier;          // times the view, on a wide screen
    ByLevel portraitModifier;  // the same upright

    static void Describe(engine::Fields<EagleEyeAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

class X2LvlUpAbilityConfig::Level final : public LevelOf<X2LvlUpAbilityConfig, skins::RarityType::Rare>, public skins::IDoubleLevelUpSkinAbility {
public:
    using LevelOf::LevelOf;
    bool TryDoubleLevelUp() override;
};

class BoosterSeekerAbilityConfig::Level final : public LevelOf<BoosterSeekerAbilityConfig, skins::RarityType::Rare>,
                                                public skins::IFindBoosterSkinAbility {
public:
    using LevelOf::LevelOf;
    bool IsGotBooster(int foundBefore) override;
};

class RespawnAbilityConfig::Level final : public LevelOf<RespawnAbilityConfig, skins::RarityType::Rare>, public skins::IQuickRespawnSkinAbility {
public:
    using LevelOf::LevelOf;
    bool TryRespawnAtOnce() override;
};

class EagleEyeAbilityConfig::Level final : public LevelOf<EagleEyeAbilityConfig, skins::RarityType::Frequent>, public skins::ICameraSkinAbility {
public:
    using LevelOf::LevelOf;
    float GetNewCameraSize(float current) override;
};

}
