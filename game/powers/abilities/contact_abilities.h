/*
 * Declares three abilities as pairs: a config with values by level, and a Level that acts on them
 * in a round. Level is only named inside its config and defined further down, because its base is
 * a template over that config. The second base of a Level decides which event reaches it.
 */
#pragma once

#include "game/powers/abilities/ability.h"

// Fire with some luck when holes and food, or holes and holes, meet.
namespace game::powers {

// What is eaten counts for more.
struct HungerAbilityConfig final : AbilityConfigOf<HungerAbilityConfig> {
    class Level;
    ByLevel chance;
    ByLevel modifier;  // times the points

    static void Describe(engine::Fields<HungerAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// Rivals carry coins.
struct HunterAbilityConfig final : AbilityConfigOf<HunterAbilityConfig> {
    class Level;
    ByLevel chance;
    // Coins that one lucky kill adds to the round's additional ones.
    ByLevel amount;

    static void Describe(engine::Fields<HunterAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// Whoever swallows the player shrinks.
struct CursedAbilityConfig final : AbilityConfigOf<CursedAbilityConfig> {
    class Level;
    ByLevel chance;
    // How many times the killer is made to go down a level.
    ByLevel levelsAmount;

    static void Describe(engine::Fields<CursedAbilityConfig>& fields);
    std::vector<Row> GetRows(int level) const override;
};

// The only one of the three with the Frequent rarity; the other two are Rare.
class HungerAbilityConfig::Level final : public LevelOf<HungerAbilityConfig, skins::RarityType::Frequent>, public skins::IOnEatSkinAbility {
public:
    using LevelOf::LevelOf;
    bool GetNewScoreAmount(int& amount) override;
};

class HunterAbilityConfig::Level final : public LevelOf<HunterAbilityConfig, skins::RarityType::Rare>, public skins::IOnKillSkinAbility {
public:
    using LevelOf::LevelOf;
    bool Activate(rounds::Enemy& enemy) override;
};

// Shrinks the killer but never returns true, so its result can't tell whether it fired.
class CursedAbilityConfig::Level final : public LevelOf<CursedAbilityConfig, skins::RarityType::Rare>, public skins::IOnKilledSkinAbility {
public:
    using LevelOf::LevelOf;
    bool Activate(rounds::Enemy& killer, bool isGameOver) override;
};

}
