#include "game/start/show_level_pregame.h"

#include "game/progress/map_navigation_prefs.h"
#include "game/rounds/start_game.h"
#include "game/shell/application_controller.h"
#include "game/shell/audio_system.h"

namespace game::start {

void ShowLevelPregame::Describe(engine::Fields<ShowLevelPregame>& fields) {
    fields.Operation("DoOpenPregame", &ShowLevelPregame::DoOpenPregame);
}

void ShowLevelPregame::DoOpenPregame() {
    if (progress::MapNavigationPrefs::LoadIsClosedMap()) return;
    shell::AudioSystemExtension::Play(shell::ApplicationController::soundsController->uiSounds.moveInfoBack);
    progress::MapNavigationPrefs::SaveIsLastPlay(true);
    rounds::StartGame::PlayMatch(false);
}

}
