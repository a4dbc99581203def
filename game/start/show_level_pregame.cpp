/*
 * Opens the window before a level from a button, on the selected level if it can be played and on
 * the current one otherwise.
 */
#include "game/start/show_level_pregame.h"

#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::start {

using progress::MapNavigationPrefs;
using progress::MapsDataBase;

void ShowLevelPregame::Describe(engine::Fields<ShowLevelPregame>& fields) {
    fields.Operation("DoOpenPregame", &ShowLevelPregame::DoOpenPregame);
}

void ShowLevelPregame::DoOpenPregame() {
    const int map = MapNavigationPrefs::LoadSelectedPlayerMap(), level = MapNavigationPrefs::LoadSelectedPlayerLevel();
    progress::MapData& place = MapsDataBase::GetMap(map);
    // The map is asked first, so the level of a closed map isn't looked at.
    const bool isOpen = place.isOpen && place.IsLevelOpen(level);
    // While TutorialController reports that it is played, the selection is passed over even if its
    // level is open.
    if (shell::TutorialController::IsPlayed() || !isOpen) screens::PregameWindow::OpenWithCurrentLevel();
    else screens::PregameWindow::OpenSelectedLevel(map, level);
}

}
