#include "game/powers/hole_rain_booster.h"

#include "engine/maths/random.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::powers {

namespace {

const boosters::HoleRain& Data() { return engine::Resources::Load<boosters::BoostersParameters>()->holeRain; }

}

HoleRainBooster::HoleRainBooster(const boosters::BosterConfig& numbers) : BoosterWith(numbers), holes(Data()) {}

bool HoleRainBooster::CanActivate() const {
    const auto& player = rounds::LocalInformation::player;
    return player && player->isLive() && player->object.IsActive();
}

void HoleRainBooster::Start() { holes.CreateHoles(config.radius, engine::Random::Int(config.count, Data().holesCountMax)); }

void HoleRainBooster::Stop() {
    constexpr float longestDelay = 2;
    holes.RemoveHoles(longestDelay);
}

}
