/*
 * Makes boosters by type and switches them on and off. Make looks up the maker that was registered
 * with Add, picks the numbers for the current level and fills in what the constructor doesn't get.
 * Activate and Deactivate wrap the Start and Stop of the concrete class with the effect and the
 * active flag.
 */
#include "game/powers/booster.h"

#include "game/boosters/boosters_controller.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/prefabs_container.h"
#include "utilities/types/enum_name.h"

namespace game::powers {

using boosters::BoosterParameters;
using boosters::BoostersController;

std::unique_ptr<Booster> Booster::Make(BoosterType type) {
    // Static because a booster keeps a reference to its config, which has to outlive it.
    static const boosters::BosterConfig none;
    const auto maker = makers.find(type);
    if (maker == makers.end()) return nullptr;
    const boosters::SuperOffer* const offer = engine::Resources::Load<boosters::BoostersParameters>()->super.Find(type);
    // A super booster takes its level and numbers from its base type, but keeps its own type and
    // the effect of its offer.
    const BoosterType numbered = boosters::IsSuper(type) ? boosters::ToBaseType(type) : type;
    const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(numbered);
    const boosters::BosterConfig& level = parameters ? *parameters->configs.at(BoostersController::GetBoosterLevelIndex(numbered)) : none;
    if (parameters && !parameters->CanUse(level)) return nullptr;
    std::unique_ptr<Booster> booster = maker->second(level);
    booster->type = type;
    const bool needsRivals = parameters && parameters->needsRivals;
    booster->isOfUse = !needsRivals || shell::GameModeExtension::HasRivals(rounds::LocalInformation::round.mode());
    if (offer) booster->effectTemplate = offer->effect;
    else if (parameters) booster->effectTemplate = parameters->effect;
    return booster;
}

bool Booster::IsHoleOnMap() {
    const auto& player = rounds::LocalInformation::player;
    return player && player->isLive() && player->object.IsActive();
}

// Without a player there is no effect, but the booster starts all the same.
void Booster::Activate() {
    isActive = true;
    if (const auto& player = rounds::LocalInformation::player) {
        effect = shell::MakeFrom(effectTemplate, &player->object);
    }
    Start();
    const std::string name = (boosters::IsSuper(type) ? "Super" : "") + utilities::types::EnumName(type).ToString();
    services::AnalyticsController::Send("BoostersInfo", "Use", name);
    services::AnalyticsTutorial::Send("Use_booster_tutorial", "Use", name);
}

// The flag makes a second call do nothing, so Stop runs once for an activation.
void Booster::Deactivate() {
    if (!isActive) return;
    isActive = false;
    if (effect) engine::Destroy(effect.Get());
    Stop();
}

}
