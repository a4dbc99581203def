#include "game/start/show_level_pregame.h"

#include "game/screens/pregame/pregame_window.h"

namespace game::start {

void ShowLevelPregame::Describe(engine::Fields<ShowLevelPregame>& fields) {
    fields.Operation("DoOpenPregame", &ShowLevelPregame::DoOpenPregame);
}

void ShowLevelPregame::DoOpenPregame() { screens::PregameWindow::OpenWithCurrentLevel(); }

}
