/*
 * Makes room for a booster and chooses it, with the select sound if wanted, then shows a notice
 * with the translated name of the one that was left out.
 */
#include "game/screens/boosters/take_along.h"

#include "engine/localisation/localisation.h"
#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/windows/notice.h"

namespace game::screens {

void TakeAlong(shell::BoosterType type, bool isHeard) {
    using boosters::BoostersController;
    if (isHeard) shell::AudioSystemExtension::Play(shell::ApplicationController::run.soundsController->uiSounds.selectBooster);
    const auto left = BoostersController::ChooseBooster(type);
    // Empty if nobody had to give way: nothing is loaded then, and no notice appears.
    const auto* const parameters = left ? boosters::BoosterParameters::LoadFromResources(*left) : nullptr;
    if (parameters) shell::Notice::SayAbove("Boosters/LeftAtHome", engine::Localisation::Translate(parameters->nameTerm));
}

}
