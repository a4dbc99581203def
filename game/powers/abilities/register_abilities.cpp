/*
 * Ties the config type of each ability to a text name in the table of record types for
 * skins::AbilityConfig.
 */
#include "game/powers/abilities/register_abilities.h"

#include "game/powers/abilities/asked_abilities.h"
#include "game/powers/abilities/aura_abilities.h"
#include "game/powers/abilities/contact_abilities.h"
#include "game/powers/abilities/helper_abilities.h"
#include "game/powers/abilities/timed_abilities.h"

namespace game::powers {

// The names are the type names without their AbilityConfig ending. They are written out as text,
// so renaming a class doesn't change its registered name. A new ability needs its own line here
// and its header included above.
void RegisterAbilities() {
    using Abilities = engine::RecordTypes<skins::AbilityConfig>;
    Abilities::Add<BoosterSeekerAbilityConfig>("BoosterSeeker");
    Abilities::Add<CursedAbilityConfig>("Cursed");
    Abilities::Add<DeceleratorAbilityConfig>("Decelerator");
    Abilities::Add<EagleEyeAbilityConfig>("EagleEye");
    Abilities::Add<EnemyRadarAbilityConfig>("EnemyRadar");
    Abilities::Add<FreezeAbilityConfig>("Freeze");
    Abilities::Add<HungerAbilityConfig>("Hunger");
    Abilities::Add<HunterAbilityConfig>("Hunter");
    Abilities::Add<MagnetoAbilityConfig>("Magneto");
    Abilities::Add<RecruitingAbilityConfig>("Recruiting");
    Abilities::Add<RespawnAbilityConfig>("Respawn");
    Abilities::Add<RevengeSpiritAbilityConfig>("RevengeSpirit");
    Abilities::Add<RiftAbilityConfig>("Rift");
    Abilities::Add<SpeedUpAbilityConfig>("SpeedUp");
    Abilities::Add<SpeedUpLvlUpAbilityConfig>("SpeedUpLvlUp");
    // Team2 is a type of its own and not a further level of Team: it fires when the player grows,
    // Team at the start.
    Abilities::Add<Team2AbilityConfig>("Team2");
    Abilities::Add<TeamAbilityConfig>("Team");
    Abilities::Add<VampireAbilityConfig>("Vampire");
    Abilities::Add<X2LvlUpAbilityConfig>("X2LvlUp");
}

}
