/*
 * Opens the window before a round, for a story level or a tutorial one, and starts that round. The
 * static functions pick the level, show the window through WindowsService and then fill it.
 * Filling stores the level and whether it is a tutorial, and PlayLevel later goes by these fields,
 * so a level must be filled in before play is pressed. Boosters, skin, headers and tasks are drawn
 * by their own views, which get what they need from here.
 */
#include "game/screens/pregame/pregame_window.h"

#include <fmt/format.h>

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/boosters/boosters_controller.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/task_info_tab.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/start_game.h"
#include "game/screens/pregame/booster_view.h"
#include "game/screens/pregame/pregame_parameters.h"
#include "game/screens/pregame/skin_info_view.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using game::progress::MapData;
using game::progress::MapNavigationPrefs;
using game::progress::MapsDataBase;
using game::rounds::PregameHeaderInfo;
using game::rounds::TaskInfoTab;
using game::shell::ApplicationController;
using utilities::windows::WindowsService;

namespace game::screens {

Event<> PregameWindow::onHidden;

void PregameWindow::Describe(Fields<PregameWindow>& fields) {
    fields("playText", &PregameWindow::playText).Required();
    fields("modeName", &PregameWindow::_modeName).Required();
    fields("modeDescription", &PregameWindow::_modeDescription).Required();
    fields("modeIcon", &PregameWindow::_modeIcon).Required();
    fields("pattern", &PregameWindow::pattern).Required();
    fields("shine", &PregameWindow::shine).Required();
    fields("skinInfoView", &PregameWindow::_skinInfoView).Required();
    fields("boosterPreview", &PregameWindow::_boosterPreview).Required();
    fields("headers", &PregameWindow::_headers).Required();
    fields("tasks", &PregameWindow::_tasks).Required();
    fields.Operation("Play", &PregameWindow::Play);
    fields.Operation("PlayLevelWithReward", &PregameWindow::PlayLevelWithReward);
}

// Announces only after the base has hidden the window, so listeners run when that is done.
void PregameWindow::Hide() {
    WindowBehavior::Hide();
    onHidden();
}

void PregameWindow::OpenWithCurrentLevel() {
    // There may be no tutorial for the player; then, as when its place is not selected, the story
    // level opens.
    const modes::TutorialLevels* const tutorial = modes::TutorialLevels::OfPlayer();
    if (tutorial && tutorial->IsSelected()) OpenWithTutorialLevel(tutorial->GetLastUnlocked());
    else OpenCurrentStoryLevel();
}

void PregameWindow::OpenCurrentStoryLevel() {
    // While the map is noted as closed, no story level opens by itself. A level that the player
    // points at clears that note in OpenSelectedLevel.
    if (MapNavigationPrefs::LoadIsClosedMap()) return;
    const int map = MapsDataBase::GetMapToPlay();
    OpenSelectedLevel(map, MapsDataBase::GetLevelToPlay(map));
}

void PregameWindow::OpenSelectedLevel(int mapId, int levelId) {
    shell::AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.moveInfoBack);
    MapNavigationPrefs::SaveIsClosedMap(false);
    MapNavigationPrefs::SaveSelectedPlayerMap(mapId);
    MapNavigationPrefs::SaveSelectedPlayerLevel(levelId);
    MapNavigationPrefs::SaveIsLastPlay(true);  // from now on the start plays this one, and not the last one again
    // The choice is saved before the window is asked for, so it holds even if none comes back;
    // only the filling is skipped.
    if (auto* const window = WindowsService::Show<PregameWindow>()) window->OpenMenuWithStoryLevel(mapId, levelId, false);
}

void PregameWindow::OpenMenuWithStoryLevel(int newMapId, int newLevelId, bool showTasksProgressBar) {
    mapId = newMapId;
    levelId = newLevelId;
    isTutorial = false;
    MapData& map = MapsDataBase::GetMap(mapId);
    ShowMode(map.GetLevel(levelId).gameModes, map.locationType);
    _skinInfoView->UpdateUI();
    // The row of boosters must know the mode's rivals, since some boosters are of no use without
    // them.
    _boosterPreview->OnOpen(shell::GameModeExtension::HasRivals(map.GetLevel(levelId).gameModes));
    PregameHeaderInfo::ShowLevel(_headers, mapId, levelId);
    TaskInfoTab::ShowLevel(_tasks, mapId, levelId, showTasksProgressBar);
    // Has to follow ShowLevel, which has just set all the tabs, or the first would be overwritten
    // again.
    if (showTasksProgressBar) _tasks.front()->SetTaskData(mapId, levelId, 0, false);  // the first one has words instead
    // Once every star slot of the level is filled, the button offers to play it again.
    playText->SetTerm(map.GetLevel(levelId).StarsCount() == progress::LevelData::slots ? "UI/OnceMore" : "UI/Play");
}

void PregameWindow::ShowMode(shell::GameModeTypes mode, shell::Locations place) {
    const shell::GameModeExtension::Terms terms = shell::GameModeExtension::GetModeTerm(mode);
    _modeName->SetTerm(terms.name);
    _modeDescription->SetTerm(terms.description);
    _modeIcon->SetSprite(ApplicationController::run.prefabs->GetModeIcon(mode));
    const auto& colors = *Resources::Load<PregameParameters>();
    pattern->SetTint(colors.PatternColor(place));
    shine->SetTint(colors.ShineColor(place));
}

void PregameWindow::OpenWithTutorialLevel(int levelId) {
    // Sent before the window is asked for, so listeners hear of it even if none is shown.
    onOpenedWithTutorialLevel(levelId);
    if (auto* const window = WindowsService::Show<PregameWindow>()) window->ShowTutorialLevel(levelId);
}

void PregameWindow::ShowTutorialLevel(int newLevelId) {
    // The map of an earlier story level stays in mapId. That does no harm, because the tutorial
    // branch of PlayLevel leaves before reading it.
    levelId = newLevelId;
    isTutorial = true;
    modes::TutorialLevels& tutorial = *modes::TutorialLevels::OfPlayer();
    ShowMode(tutorial.GetMode(levelId).mode, tutorial.GetLocation().controller->location);
    playText->SetTerm("UI/Play");
    _skinInfoView->UpdateUI();
    _boosterPreview->OnOpen(shell::GameModeExtension::HasRivals(tutorial.GetMode(levelId).mode));
    PregameHeaderInfo::ShowTutorial(_headers, levelId, tutorial.Count());
    TaskInfoTab::ShowTutorial(_tasks, tutorial.ShowTasks(levelId));
}

void PregameWindow::Play() { PlayLevel(false); }

void PregameWindow::PlayLevelWithReward() {
    // The answer may come after this window is gone. It therefore holds a Ref that can be tested,
    // not a bare pointer, and starts the round only if the window still exists.
    shell::GameADSUtility::TryShowReward([self = Ref(this)] {
        ApplicationController::BonusMagnetEnable();  // also if the player has begun a round meanwhile
        if (self) self->PlayLevel(true);
    });
}

void PregameWindow::PlayLevel(bool isReward) const {
    // A tutorial goes its own way: no level is selected on the map, no start is reported from
    // here, and the reward flag is not passed on.
    if (isTutorial) return modes::PlayLevelTutorial(levelId);
    MapsDataBase::SelectLevel(mapId, levelId);  // the start notes its row
    SendSceneStartAnalytics();
    rounds::StartGame::PlayMatch(isReward);
}

void PregameWindow::SendSceneStartAnalytics() const {
    const std::string place = services::SmallReportName(MapsDataBase::GetMap(mapId).sceneLocalizeName);
    // Levels count from 0 inside and from 1 in the report, so a levelId of 4 is sent as 5.
    services::AnalyticsTutorial::Send(fmt::format("Start_{}_{}_tutorial", place, levelId + 1), "Use",
                                      fmt::format("Boosters_{}_AutoPlayAds_{}_SelectedLevel", boosters::BoostersController::ChosenForReports(),
                                                  ApplicationController::run.isBonusMagnet));
}

void AutoPlayTimeBonusText::OnEnabled() {
    // Read each time the text is enabled, so a changed setting appears the next time it is shown.
    // Needs a Text on the same object.
    const int seconds = ApplicationController::run.settingsContainer->BonusMagnetoTimeBonus().Get();
    object.Get<Text>()->SetParameter("$", std::to_string(seconds));
}

}
