#include "game/start/show_level_pregame.h"

#include "game/progress/map_navigation_prefs.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::start {

using progress::MapNavigationPrefs;

void ShowLevelPregame::Describe(engine::Fields<ShowLevelPregame>& fields) {
    fields.Operation("DoOpenPregame", &ShowLevelPregame::DoOpenPregame);
}

void ShowLevelPregame::DoOpenPregame() {
    if (shell::TutorialController::IsPlayed()) return screens::PregameWindow::OpenWithCurrentLevel();
    if (MapNavigationPrefs::LoadIsClosedMap()) return;
    screens::PregameWindow::OpenSelectedLevel(MapNavigationPrefs::LoadSelectedPlayerMap(), MapNavigationPrefs::LoadSelectedPlayerLevel());
}

}
