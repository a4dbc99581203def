/*
 * Three abilities that fire on an event: food is eaten, a rival is swallowed, or the player is
 * swallowed. Describe ties the config fields to named, bounded values, and GetRows turns those of
 * one level into rows. In a round, the hook of the Level asks IsLucky first and returns false at
 * once if that fails. Otherwise it applies its effect and then reports through Activated or
 * ActivatedAt.
 */
#include "game/powers/abilities/contact_abilities.h"

#include <cmath>

#include "game/rounds/holes/enemy.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/mode_handler.h"

namespace game::powers {

using rounds::LocalInformation;

void HungerAbilityConfig::Describe(engine::Fields<HungerAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &HungerAbilityConfig::chance).Range(0, 1);
    fields("modifier", &HungerAbilityConfig::modifier).Range(0, 100);
}
std::vector<Row> HungerAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::timesThePoints, At(modifier, level)}};
}

bool HungerAbilityConfig::Level::GetNewScoreAmount(int& amount) {
    if (!IsLucky()) return false;
    amount = static_cast<int>(std::nearbyint(Now(config.modifier) * static_cast<float>(amount)));
    Activated();
    return true;
}

void HunterAbilityConfig::Describe(engine::Fields<HunterAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &HunterAbilityConfig::chance).Range(0, 1);
    fields("amount", &HunterAbilityConfig::amount).Range(0, 1000);
}
std::vector<Row> HunterAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::coins, At(amount, level)}};
}

bool HunterAbilityConfig::Level::Activate(rounds::Enemy& enemy) {
    if (!IsLucky()) return false;
    // The coins are added before the rules are told, so that OnCreateAdditionalZubo already finds
    // the new total.
    LocalInformation::round.tempAdditionalZubos += NowWhole(config.amount);
    LocalInformation::round.rules->OnCreateAdditionalZubo();
    ActivatedAt(enemy.object);
    return true;
}

void CursedAbilityConfig::Describe(engine::Fields<CursedAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &CursedAbilityConfig::chance).Range(0, 1);
    fields("levelsAmount", &CursedAbilityConfig::levelsAmount).Range(0, 20);
}
std::vector<Row> CursedAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::sizes, At(levelsAmount, level)}};
}

// The unnamed flag is ignored: the killer shrinks whether or not the game is over.
bool CursedAbilityConfig::Level::Activate(rounds::Enemy& killer, bool) {
    if (!IsLucky()) return false;
    // One LevelDown for each level to lose, so an amount of 3 makes three calls. With 0 nothing
    // shrinks, but the activation is still reported.
    for (int i = 0; i < NowWhole(config.levelsAmount); ++i) killer.LevelDown();
    ActivatedAt(killer.object);
    return false;  // the player is swallowed all the same
}

}
