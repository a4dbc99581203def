/*
 * Starts the shared state of the played round over and works out the eaten share of its food.
 */
#include "game/rounds/local_information.h"

#include "game/boosters/active_boosters.h"
#include "game/rounds/display/ability_activation_ui.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/scenery/lights.h"

namespace game::rounds {

void LocalInformation::Reset() {
    // Again moves the rules out of the old round, so its result has to take that round's place at
    // once.
    round = std::move(round).Again();
    display = {};
    if (lightColor) lightColor->ResetColor();
    if (abilityActivationUI) abilityActivationUI->ResetView();
    boosters::ActiveBoosters::Reset();
}

float LocalInformation::CalculatePercent() {
    // Without food the division would be by zero.
    if (round.foodModels.empty()) return round.highestPercent;
    // 30 eaten of 40 gives 75.
    const float eaten = static_cast<float>(round.deadFood) / static_cast<float>(round.foodModels.size()) * 100;
    round.highestPercent = std::max(round.highestPercent, eaten);
    // Whole only when the mode says that the place is complete.
    if (round.highestPercent == 100) round.highestPercent = 99.9f;
    return round.highestPercent;
}

}
