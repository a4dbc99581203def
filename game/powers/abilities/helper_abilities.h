#pragma once

#include "game/powers/abilities/ability.h"

namespace game::rounds {
class PlayerClone;
}

// Bring helpers, with some luck.
namespace game::powers {

// Small helpers from the start.
struct TeamAbilityConfig final : AbilityConfigOf<TeamAbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel clonesAmount;
    ByLevel lifetime;  // seconds, from the last one's coming

    static void Describe(engine::Fields<TeamAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// A helper of half the level at a new size.
struct Team2AbilityConfig final : AbilityConfigOf<Team2AbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel lifetime;

    static void Describe(engine::Fields<Team2AbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// A swallowed rival is back as a helper.
struct RecruitingAbilityConfig final : AbilityConfigOf<RecruitingAbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel lifetime;  // seconds

    static void Describe(engine::Fields<RecruitingAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// The player goes on as a spirit where the round would be lost. Where he comes back anyway, a spirit stays behind meanwhile.
struct RevengeSpiritAbilityConfig final : AbilityConfigOf<RevengeSpiritAbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel immortalTime;  // seconds that the one left behind can't be swallowed
    engine::Color lightColor{1};

    static void Describe(engine::Fields<RevengeSpiritAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

class TeamAbilityConfig::Level final : public LevelOf<TeamAbilityConfig, skins::RarityType::Single>, public skins::IOnStartSkinAbility {
public:
    using LevelOf::LevelOf;
    void Activate() override;

private:
    engine::Routine Accompany();
};

class Team2AbilityConfig::Level final : public LevelOf<Team2AbilityConfig, skins::RarityType::Rare>, public skins::IOnLevelUpSkinAbility {
public:
    using LevelOf::LevelOf;
    void Activate() override;

private:
    engine::Routine Accompany(int cloneLevel);
};

class RecruitingAbilityConfig::Level final : public LevelOf<RecruitingAbilityConfig, skins::RarityType::Rare>, public skins::IOnKillSkinAbility {
public:
    using LevelOf::LevelOf;
    bool Activate(rounds::Enemy& enemy) override;

private:
    engine::Routine Serve(engine::Ref<rounds::PlayerClone> recruit);
};

class RevengeSpiritAbilityConfig::Level final : public LevelOf<RevengeSpiritAbilityConfig, skins::RarityType::Rare>,
                                                public skins::IOnKilledSkinAbility {
public:
    using LevelOf::LevelOf;
    bool Activate(rounds::Enemy& killer, bool isGameOver) override;

private:
    void SpawnClone();

    engine::Ref<rounds::PlayerClone> _clone;
};

}
