/*
 * Makes the current skin's ability at the first request and keeps it in the round's state; as long
 * as there is none, each call looks again.
 */
#include "game/rounds/skin_ability.h"

#include "game/rounds/local_information.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

skins::ISkinAbility* TryGetAbilityAbstract() {
    std::shared_ptr<skins::ISkinAbility>& ability = LocalInformation::round.ability;
    const skins::BaseSkin& skin = shell::ApplicationController::run.skinsData->currentSkin();
    if (!ability && skin.IsHaveAbility()) ability = skin.ability->GetData(skin.GetCurrentLevel().abilityLevel);
    return ability.get();
}

}
