#include "game/rounds/local_information.h"

#include "engine/time/time.h"
#include "game/boosters/active_boosters.h"
#include "game/rounds/display/ability_activation_ui.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/scenery/lights.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

engine::Object* RoundInformation::Show(const engine::Ref<engine::Object>& entry) {
    engine::Object* const shown = shell::MakeFrom(entry, mainCanvas ? &mainCanvas->object : nullptr);
    if (shown) displays.push_back(shown);
    return shown;
}

int RoundInformation::playerLevel() const {
    const auto& player = LocalInformation::player;
    return player ? enemiesLevels.Get(*player) : 0;
}

void RoundInformation::BeginSecond() {
    collectedObjectsPerLastSecondAmount = 0;
    secondBegan = engine::Time::Game();
}

void LocalInformation::Reset() {
    round = {};
    if (lightColor) lightColor->ResetColor();
    if (abilityActivationUI) abilityActivationUI->ResetView();
    boosters::ActiveBoosters::Reset();
}

float LocalInformation::CalculatePercent() {
    if (round.foodModels.empty()) return round.highestPercent;
    const float eaten = static_cast<float>(round.deadFood) / static_cast<float>(round.foodModels.size()) * 100;
    round.highestPercent = std::max(round.highestPercent, eaten);
    // Whole only when the mode says that the place is complete.
    if (round.highestPercent == 100) round.highestPercent = 99.9f;
    return round.highestPercent;
}

}
