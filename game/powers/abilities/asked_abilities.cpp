/*
 * Answers when the round asks an ability something. Three abilities draw against the chance of
 * their level and announce a success, though the booster one keeps quiet about early finds. The
 * view ability returns a changed camera size and stays shown. `GetRows` reads the same authored
 * numbers as `Level`, so the screen and the round follow the same data.
 */
#include "game/powers/abilities/asked_abilities.h"

#include "game/rounds/local_information.h"
#include "game/shell/screen/screen_orientation.h"

namespace game::powers {

using rounds::LocalInformation;

void X2LvlUpAbilityConfig::Describe(engine::Fields<X2LvlUpAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &X2LvlUpAbilityConfig::chance).Range(0, 1);
}
std::vector<Row> X2LvlUpAbilityConfig::GetRows(int level) const { return {{rows::chance, At(chance, level)}}; }

bool X2LvlUpAbilityConfig::Level::TryDoubleLevelUp() {
    if (!IsLucky()) return false;
    Activated();
    return true;
}

void BoosterSeekerAbilityConfig::Describe(engine::Fields<BoosterSeekerAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &BoosterSeekerAbilityConfig::chance).Range(0, 1);
    fields("secondChance", &BoosterSeekerAbilityConfig::secondChance).Range(0, 1);
    fields("thirdChance", &BoosterSeekerAbilityConfig::thirdChance).Range(0, 1);
}
std::vector<Row> BoosterSeekerAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::boosters, static_cast<float>(GetChances(level).size())}};
}
std::vector<float> BoosterSeekerAbilityConfig::GetChances(int level) const {
    std::vector<float> chances{At(chance, level), At(secondChance, level), At(thirdChance, level)};
    // A 0 means that the level does not have this booster. With 0.5, 0.25 and 0 two chances are
    // left, and the row on the screen says 2. An empty list reads as 0 and falls out too.
    std::erase(chances, 0);
    return chances;
}

bool BoosterSeekerAbilityConfig::Level::IsGotBooster(int foundBefore) {
    const std::vector<float> chances = config.GetChances(level);
    // With chances 0.5 and 0.25, the first find needs a draw of at most 0.5, the second of at most
    // 0.25. After two finds the size check says no before the index could leave the list.
    if (foundBefore >= static_cast<int>(chances.size()) || engine::Random::Unit() > chances[foundBefore]) return false;
    // Before that, it may as well have been luck.
    constexpr int usual = 3;
    const rounds::Round& round = LocalInformation::round;
    // Counts of 2 and 1 stay silent, 2 and 2 show the sign. The answer is yes either way.
    if (round.additionalBoostersCount + round.additionalBoostersAbilityCount > usual) Activated();
    return true;
}

void RespawnAbilityConfig::Describe(engine::Fields<RespawnAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &RespawnAbilityConfig::chance).Range(0, 1);
}
std::vector<Row> RespawnAbilityConfig::GetRows(int level) const { return {{rows::chance, At(chance, level)}}; }

bool RespawnAbilityConfig::Level::TryRespawnAtOnce() {
    if (!IsLucky()) return false;
    Activated();
    return true;
}

void EagleEyeAbilityConfig::Describe(engine::Fields<EagleEyeAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("modifier", &EagleEyeAbilityConfig::modifier).Range(0.5, 2);
    fields("portraitModifier", &EagleEyeAbilityConfig::portraitModifier).Range(0.5, 2);
}
// Shows the wide-screen modifier, also while the phone is upright.
std::vector<Row> EagleEyeAbilityConfig::GetRows(int level) const { return {{rows::view, At(modifier, level)}}; }

float EagleEyeAbilityConfig::Level::GetNewCameraSize(float current) {
    Activated(true);
    // A size of 10 becomes 12 at 1.2. Both lists need numbers, since an empty one reads as 0 and
    // would make the size 0.
    return current * Now(shell::ScreenOrientation::IsPortrait() ? config.portraitModifier : config.modifier);
}

}
