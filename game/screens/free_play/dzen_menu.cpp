/*
 * Lets the player pick a mode for free play and remembers the pick for the current location. A
 * tapped card calls ChangeMode, which leaves the work to ChooseMode and reports to analytics only
 * if the mode has changed. Show calls ChooseMode directly with the saved mode, so opening the menu
 * isn't counted as a pick.
 */
#include "game/screens/free_play/dzen_menu.h"

#include "engine/interface/button.h"
#include "engine/objects/object.h"
#include "game/rounds/free_play.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_data.h"
#include "game/services/analytics_tutorial.h"
#include "utilities/types/enum_name.h"

namespace game::screens {

using services::AnalyticsTutorial;
using rounds::DzenMenuPrefs;
using shell::GameModeTypes;
using utilities::types::EnumName;

void ChooseMode::Describe(engine::Fields<ChooseMode>& fields) {
    fields("activeOutline", &ChooseMode::_activeOutline).Required();
    fields("button", &ChooseMode::_button).Required();
}

void ChooseMode::Init(std::function<void()> onClick) { _button->clicked.AddFunction(this, std::move(onClick)); }

void ChooseMode::ToActiveState() { _activeOutline->SetActive(true); }
void ChooseMode::ToInactiveState() { _activeOutline->SetActive(false); }

void DzenMenu::Describe(engine::Fields<DzenMenu>& fields) {
    fields("modes", &DzenMenu::_modes).Required();
    fields.Operation("Hide", &DzenMenu::Hide);
}

void DzenMenu::OnStarted() {
    // The mode is captured by value, so each card keeps its own after the loop has ended.
    for (const auto& [mode, card] : _modes) card->Init([this, mode] { ChangeMode(mode); });
}

void DzenMenu::Show() {
    object.SetActive(true);
    // ChooseMode returns early for the mode that is already current; without this reset the
    // outlines might not be set anew.
    _currentMode = GameModeTypes::Empty;  // another place may have another one
    ChooseMode(DzenMenuPrefs::LoadLastGameMode(rounds::GetCurrentController().location));
    AnalyticsTutorial::Send("Zen_open_tutorial");
}

void DzenMenu::Hide() {
    object.SetActive(false);
    AnalyticsTutorial::Send("Zen_close_tutorial");
}

// Inside DzenMenu this name hides the card class, which is why the header writes
// screens::ChooseMode for it.
bool DzenMenu::ChooseMode(GameModeTypes mode) {
    if (mode == _currentMode) return false;
    // Goes through all cards, so the former choice loses its outline without being looked up.
    for (const auto& [each, card] : _modes) each == mode ? card->ToActiveState() : card->ToInactiveState();
    DzenMenuPrefs::SaveLastGameMode(rounds::GetCurrentController().location, mode);
    _currentMode = mode;
    return true;
}

void DzenMenu::ChangeMode(GameModeTypes mode) {
    if (ChooseMode(mode)) AnalyticsTutorial::Send("Zen_selectMode_tutorial", "Use", EnumName(mode).ToString());
}

void OpenDzenMenu::Describe(engine::Fields<OpenDzenMenu>& fields) {
    fields("dzenMenuLink", &OpenDzenMenu::_dzenMenuLink).Required();
}

}
