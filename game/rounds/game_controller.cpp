/*
 * Binds a place's round settings to named fields, and picks the settings of one story mode out of
 * them. ApplyStoryMode reads storyModes, so the fields have to be filled before it is called. It
 * sets the parameters and the handler together, so the two belong to the same mode.
 */
#include "game/rounds/game_controller.h"

#include "game/shell/prefabs_container.h"
#include "game/shell/sounds_container.h"

namespace game::rounds {

void GameController::Describe(engine::Fields<GameController>& fields) {
    fields("location", &GameController::location).Required();
    fields("soundsContainer", &GameController::soundsContainer);
    fields("prefabsContainer", &GameController::prefabsContainer).Required();
    fields("storyModes", &GameController::storyModes);
    fields("fieldOfViewLandscape", &GameController::fieldOfViewLandscape).Required();
    fields("fieldOfViewPortrait", &GameController::fieldOfViewPortrait).Required();
    fields("playerStartSpeed", &GameController::playerStartSpeed).Range(0, 100);
    fields("holeSizeUpKoef", &GameController::holeSizeUpKoef).Range(0.1, 10);
    fields("holeSpeedUpKoef", &GameController::holeSpeedUpKoef).Range(0.1, 10);
    fields("scoreEatFood", &GameController::scoreEatFood).Required();
    fields("scoreEatEnemy", &GameController::scoreEatEnemy).Required();
    fields("scoreInLevel", &GameController::scoreInLevel).Required();
    fields("levelsLimits", &GameController::levelsLimits).Required();
}

void GameController::ApplyStoryMode(modes::GameModeTypes mode) {
    // A mode that is not listed, or is listed with a null entry, leaves both null, so nothing of a
    // mode applied earlier stays behind.
    const auto found = storyModes.find(mode);
    modeParameters = found == storyModes.end() ? nullptr : found->second.get();
    modeHandler = modeParameters ? modeParameters->GetModeHandler() : nullptr;
}

}
