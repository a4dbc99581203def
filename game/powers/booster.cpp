#include "game/powers/booster.h"

#include "game/boosters/boosters_controller.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/services/analytics_controller.h"
#include "game/shell/prefabs_container.h"
#include "utilities/types/enum_name.h"

namespace game::powers {

using boosters::BoosterParameters;
using boosters::BoostersController;

std::unique_ptr<Booster> Booster::Make(BoosterType type) {
    const auto maker = makers.find(type);
    const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(type);
    if (maker == makers.end() || !parameters) return nullptr;
    std::unique_ptr<Booster> booster = maker->second(*parameters->configs.at(BoostersController::GetBoosterLevelIndex(type)));
    booster->type = type;
    return booster;
}

bool Booster::IsHoleOnMap() {
    const auto& player = rounds::LocalInformation::player;
    return player && player->isLive() && player->object.IsActive();
}

void Booster::Activate() {
    isActive = true;
    if (const auto& player = rounds::LocalInformation::player) {
        effect = shell::MakeFrom(BoosterParameters::LoadFromResources(type)->effect, &player->object);
    }
    Start();
    services::AnalyticsController::Send("BoostersInfo", "Use", utilities::types::EnumName(type).ToString());
}

void Booster::Deactivate() {
    if (!isActive) return;
    isActive = false;
    if (effect) engine::Destroy(effect.Get());
    Stop();
}

}
