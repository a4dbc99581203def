/*
 * Fills two tables at the start: one from names to component classes, one from booster types to
 * the classes that carry them out. Nothing here runs an effect; it only makes the classes known,
 * so that they can later be made by name or by type. A new component or booster needs its line
 * here as well.
 */
#include "game/powers/register_powers.h"

#include "game/powers/abilities/register_abilities.h"
#include "game/powers/activate_booster_button.h"
#include "game/powers/click_hint.h"
#include "game/powers/clone_booster.h"
#include "game/powers/create_boosters.h"
#include "game/powers/enemy_radar_booster.h"
#include "game/powers/hole_rain_booster.h"
#include "game/powers/look_effects.h"
#include "game/powers/magic_beam_deceleration.h"
#include "game/powers/super_booster_button.h"
#include "game/powers/super_boosters.h"
#include "game/powers/super_offer_panel.h"
#include "game/powers/timed_boosters.h"

namespace game::powers {

void RegisterPowers() {
    // The string is the key, apart from the class's name in code: if the class is renamed, data
    // that uses the old string needs the string left as it is.
    engine::ComponentTypes::Add<ActivateBoosterButton>("ActivateBoosterButton");
    engine::ComponentTypes::Add<ActivateSuperBoosterButton>("ActivateSuperBoosterButton");
    engine::ComponentTypes::Add<BoostersTutorialArrow>("BoostersTutorialArrow");
    engine::ComponentTypes::Add<ClickHint>("ClickHint");
    engine::ComponentTypes::Add<CreateBoosters>("CreateBoosters");
    engine::ComponentTypes::Add<CreateFire>("CreateFire");
    engine::ComponentTypes::Add<LavaFireballsVelocityCorrection>("LavaFireballsVelocityCorrection");
    engine::ComponentTypes::Add<WornOnEyes>("WornOnEyes");
    engine::ComponentTypes::Add<RotateToObject>("RotateToObject");
    engine::ComponentTypes::Add<SuperOfferPanel>("SuperOfferPanel");
    engine::ComponentTypes::Add<MagicBeamDeceleration>("MagicBeamDeceleration");
    RegisterAbilities();

    // Each type stands for one class. Two types swapped here would still compile, and each would
    // start the other's effect.
    Booster::Add<SpeedBooster>(BoosterType::Speed);
    Booster::Add<FreezeBooster>(BoosterType::Freeze);
    Booster::Add<MagnetoBooster>(BoosterType::Magneto);
    Booster::Add<RewardUpBooster>(BoosterType::RewardUp);
    Booster::Add<ImmortalBooster>(BoosterType::Immortal);
    Booster::Add<VampireBooster>(BoosterType::Vampire);
    Booster::Add<AutoplayBooster>(BoosterType::Autoplay);
    Booster::Add<EnemyRadarBooster>(BoosterType::EnemyRadar);
    Booster::Add<HoleRainBooster>(BoosterType::HoleRain);
    Booster::Add<CloneBooster>(BoosterType::Clone);

    // Three of these inherit from a plain booster above and change its length or strength;
    // SuperMaxSkinBooster has no such twin and derives from Booster itself.
    Booster::Add<SuperMaxSkinBooster>(BoosterType::MaxSkin);
    Booster::Add<SuperAutoPlayBooster>(BoosterType::SuperAutoPlay);
    Booster::Add<SuperMagnetBooster>(BoosterType::SuperMagnet);
    Booster::Add<SuperSpeedUpBooster>(BoosterType::SuperSpeedUp);
}

}
