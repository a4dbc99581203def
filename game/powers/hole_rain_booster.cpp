/*
 * Ties the falling holes to the life of a booster: Start lets them fall and Stop removes what they
 * left behind.
 */
#include "game/powers/hole_rain_booster.h"

#include "engine/maths/random.h"
#include "game/powers/abilities/aura_abilities.h"
#include "game/rounds/skin_ability.h"

namespace game::powers {

namespace {

const boosters::HoleRain& Data() { return engine::Resources::Load<boosters::BoostersParameters>()->holeRain; }

}

HoleRainBooster::HoleRainBooster(const boosters::BosterConfig& numbers) : BoosterWith(numbers), holes(Data()) {}

bool HoleRainBooster::SkinDoesIt() const { return rounds::TryGetAbility<RiftAbilityConfig::Level>(); }

// The number is drawn between the config's count and the common maximum; the task runs on
// unawaited.
void HoleRainBooster::Start() { holes.CreateHoles(config.radius, engine::Random::Int(config.count, Data().holesCountMax)); }

void HoleRainBooster::Stop() { holes.RemoveHoles(); }

}
