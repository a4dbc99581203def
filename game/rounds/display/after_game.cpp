/*
 * Tells the player how a round ended and leads him out of it. AfterGameFactory makes the menu and
 * adds at most one sub-menu, chosen by the round's rules. The menu gets its texts from SetTaskData
 * or SetTutorialTaskData, and Show then works out outcome and buttons and makes it visible. Nearly
 * all of it is read from the shared LocalInformation, so the round's end must be set before
 * anything here asks for the outcome. The two buttons that lead away both go through Leave.
 */
#include "game/rounds/display/after_game.h"

#include <algorithm>

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"
#include "engine/localisation/grammar.h"
#include "engine/services/device.h"
#include "game/money/stars.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/display/task_info_tab.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/load_menu.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/start_game.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/services/rs_controller.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

using progress::MapsDataBase;
using shell::ApplicationController;

namespace {

// Or nobody was there to be ahead of.
bool IsAheadOfAll() {
    const Round& round = LocalInformation::round;
    // The order matters: the round's end is looked at only when there were enemies.
    return round.enemies.empty() || round.end->place == 1;
}

void ShowPlace(engine::Text& text) {
    const std::string place = LocalInformation::round.rules->GetPlaceText();
    // Rules that give no place return an empty text, and then the whole line is hidden.
    text.object.SetActive(!place.empty());
    text.SetParameter("$", place);
}

}

void AfterGameLeaderBoard::Describe(engine::Fields<AfterGameLeaderBoard>& fields) {
    fields("leaderBoard", &AfterGameLeaderBoard::_leaderBoard).Required();
}

void AfterGameLeaderBoard::Show() {
    AfterGameSubMenu::Show();
    // The ranking is sorted at the moment of showing, not when the sub-menu is made.
    _leaderBoard->Show(LocalInformation::round.rules->ranking().Sorted());
}

void AfterGameTimeClock::Describe(engine::Fields<AfterGameTimeClock>& fields) {
    fields("text", &AfterGameTimeClock::_text).Required();
}

// Runs once, as the sub-menu is added, so the clock gets the timer's words of that moment.
void AfterGameTimeClock::Initialize() { _text->SetText(LocalInformation::display.actionTimer->text()); }

void AfterGameLocationCompletePercentUI::Describe(engine::Fields<AfterGameLocationCompletePercentUI>& fields) {
    fields("text", &AfterGameLocationCompletePercentUI::_text).Required();
    fields("slider", &AfterGameLocationCompletePercentUI::_slider).Required();
}

void AfterGameLocationCompletePercentUI::Initialize() {
    // A completed place counts as 100 whatever the calculation would give. The text takes percent,
    // the slider a share: 45 becomes 0.45.
    const float percent = LocalInformation::round.isLocationCompleted ? 100 : LocalInformation::CalculatePercent();
    _text->SetText(engine::PercentText(percent));
    _slider->SetFill(percent / 100);
}

void AfterGameMenu::Describe(engine::Fields<AfterGameMenu>& fields) {
    fields("subMenusParent", &AfterGameMenu::_subMenusParent).Required();
    fields("win", &AfterGameMenu::_win).Required();
    fields("lose", &AfterGameMenu::_lose).Required();
    fields("wonBefore", &AfterGameMenu::_wonBefore).Required();
    fields("crown", &AfterGameMenu::crown).Required();
    fields("sad", &AfterGameMenu::sad).Required();
    fields("puzzled", &AfterGameMenu::puzzled).Required();
    fields("winWords", &AfterGameMenu::winWords).Required();
    fields("loseWords", &AfterGameMenu::loseWords).Required();
    fields("place", &AfterGameMenu::_place).Required();
    fields("modeName", &AfterGameMenu::_modeName).Required();
    fields("modeDescription", &AfterGameMenu::_modeDescription).Required();
    fields("modeIcon", &AfterGameMenu::_modeIcon).Required();
    fields("headers", &AfterGameMenu::_headers).Required();
    fields("tasksUI", &AfterGameMenu::_tasksUI).Required();
    fields("retryButtons", &AfterGameMenu::_retryButtons).Required();
    fields("mapFirst", &AfterGameMenu::_mapFirst).Required();
    fields("againFirst", &AfterGameMenu::_againFirst).Required();
    fields("placeFirst", &AfterGameMenu::_placeFirst).Required();
    fields("nextMapName", &AfterGameMenu::_nextMapName).Required();
    fields("starsCount", &AfterGameMenu::_starsCount).Required();
    fields("energy", &AfterGameMenu::_energy).Required();
    fields.Operation("LoadMainMenu", &AfterGameMenu::LoadMainMenu);
    fields.Operation("LoadMainMenuWithNextLocation", &AfterGameMenu::LoadMainMenuWithNextLocation);
}

void AfterGameMenu::SetTaskData() {
    PregameHeaderInfo::ShowLevel(_headers, MapsDataBase::currentMap, MapsDataBase::currentLevel);
    ShowMode();
}

void AfterGameMenu::SetTutorialTaskData(TutorialResult result) {
    PregameHeaderInfo::ShowTutorial(_headers, result.level, result.ofLevels);
    TaskInfoTab::ShowTutorial(_tasksUI, std::move(result.tasks));
    // Set only after the tutorial's last level. From then on it also takes away the replay in
    // ShowButtons and gives NextPlace somewhere to go, so it has to be here before Show.
    leaveTutorial = std::move(result.leave);
    ShowMode();
}

void AfterGameMenu::ShowMode() {
    const shell::GameModeTypes mode = LocalInformation::round.mode();
    const shell::GameModeExtension::Terms terms = shell::GameModeExtension::GetModeTerm(mode);
    _modeName->SetTerm(terms.name);
    _modeDescription->SetTerm(terms.description);
    _modeIcon->SetSprite(ApplicationController::run.prefabs->GetModeIcon(mode));
    ShowPlace(*_place);
}

bool AfterGameMenu::IsPassed() const {
    // A lost round still passes its level if the first task is complete. That can change while the
    // menu is open, so ask again instead of keeping the answer.
    return !LocalInformation::round.end->isLost() || (LocalInformation::round.isLevel() && MapsDataBase::IsFirstTaskComplete());
}

void AfterGameMenu::ShowOutcome() {
    const RoundEnd& end = *LocalInformation::round.end;
    // Unlike IsAheadOfAll, this needs enemies: a player who lost alone gets the sad picture and
    // the plain words, not "so close".
    const bool isFirst = !LocalInformation::round.enemies.empty() && end.place == 1;
    const bool isPassed = IsPassed(), isCrowned = end.isWon() && IsAheadOfAll();
    // A lost round whose first task has been completed since shows the winning side, but without
    // the crown and with "Result/Passed", because isWon stays false. First of five with the task
    // undone shows the losing side, puzzled, with "Round/SoClose".
    _win->SetActive(end.isWon() || (isPassed && end.isLost()));
    _lose->SetActive(!isPassed);
    _wonBefore->SetActive(end.goal == RoundEnd::Goal::ReachedBefore);
    crown->SetActive(isCrowned);
    winWords->SetTerm(isCrowned ? "Result/Win" : "Result/Passed");
    sad->SetActive(!isFirst);
    puzzled->SetActive(isFirst);
    loseWords->SetTerm(isFirst ? "Round/SoClose" : "Result/Lose");
}

// The next place leads on, once this one is through and that one is open. Else, after a win, it is the map with the next level,
// and after a loss another try, if there is energy for one.
void AfterGameMenu::ShowButtons() {
    // Replay depends on a remote switch, and is never offered once the tutorial is to be left.
    const bool isReplayOffered = services::RSController::RSGetFirebaseBool("isReplayButton") && !leaveTutorial;
    for (const engine::Ref<RetryButton>& button : _retryButtons) {
        button->Initialize(*LocalInformation::round.gameManagerComp);
        // Comes after Initialize so that it has the last word. Buttons are only switched off here;
        // where replay is offered, they stay as Initialize left them.
        if (!isReplayOffered) button->object.SetActive(false);
    }
    const std::optional<int> next = NextPlace();
    // Another try needs all three: replay is offered, the level isn't passed, and a restart is
    // left.
    const bool isAgainOffered = isReplayOffered && !IsPassed() && RestartController::IsHaveRestart();
    // Follows the offer of another try, not the row that is shown, so it can be on even while the
    // row for the next place is.
    _energy->SetActive(isAgainOffered && RestartController::IsNeedLoseEnergy());
    _placeFirst->SetActive(next.has_value());
    _againFirst->SetActive(!next && isAgainOffered);
    _mapFirst->SetActive(!next && !isAgainOffered);
    if (next) _nextMapName->SetTerm("Locations/" + MapsDataBase::GetMap(*next).sceneLocalizeName);
}

std::optional<int> AfterGameMenu::NextPlace() const {
    // In a tutorial the next place is the map saved as selected, and there is none until the
    // tutorial can be left.
    if (isTutorial) return leaveTutorial ? std::optional(progress::MapNavigationPrefs::LoadSelectedPlayerMap()) : std::nullopt;
    // Only the last level of a map leads on. If it is the last and the next map is still closed,
    // the result is empty and ShowButtons falls back to the other rows.
    const std::optional<int> next = MapsDataBase::IsCurrentLevelLast() ? MapsDataBase::TryGetNextMapId() : std::nullopt;
    return next && MapsDataBase::GetMap(*next).isOpen ? next : std::nullopt;
}

void AfterGameMenu::OnStarted() {
    // ShowProgress runs again after each finished task, so whatever is put into it must bear being
    // repeated.
    for (const engine::Ref<TaskInfoTab>& task : _tasksUI) task->onTaskFinished.Add(this, &AfterGameMenu::ShowProgress);
}

void AfterGameMenu::ShowProgress() {
    // A tutorial's tasks were set by SetTutorialTaskData, and the current level's would overwrite
    // them.
    if (!isTutorial) TaskInfoTab::ShowLevel(_tasksUI, MapsDataBase::currentMap, MapsDataBase::currentLevel, true);
    ShowOutcome();
    ShowButtons();
    _starsCount->SetText(std::to_string(money::Stars::global->count()));
}

void AfterGameMenu::Show(bool isTutorialPlayed) {
    // Must be set first: ShowProgress reads it, and so does NextPlace when it chooses the buttons.
    isTutorial = isTutorialPlayed;
    ShowProgress();
    if (const auto& tasks = LocalInformation::round.gameTaskController) tasks->HideMessage();
    // Everything is filled in before the menu becomes visible, and its sub-menus are shown once
    // their parent is active.
    object.SetActive(true);
    engine::Touches::ScreenChanged();  // the thumb is still steering
    for (const engine::Ref<AfterGameSubMenu>& menu : _subMenus) menu->Show();
    shell::AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.moveAftergame);
    // Play is over, so the device may darken its screen again.
    engine::Device::Current().KeepScreenOn(false);
}

void AfterGameMenu::LoadMainMenu() { Leave(&StartGame::UnloadLocation); }

void AfterGameMenu::LoadMainMenuWithNextLocation() {
    Leave([this] {
        // Asked before leaveTutorial, which makes a choice of its own. SelectMap comes after that
        // call, so the place found here is the one that stays selected for NextLocation.
        const std::optional<int> next = NextPlace();
        if (leaveTutorial) leaveTutorial();
        if (next) MapsDataBase::SelectMap(*next);
        StartGame::NextLocation();
    });
}

// Rewards that still wait can be taken on the map.
void AfterGameMenu::Leave(const std::function<void()>& way) {
    // If the round refuses to be left, there is neither an advertisement nor a change of scene.
    // Otherwise the advertisement comes first, while the way out has not begun.
    if (!LocalInformation::round.Leave()) return;
    LoadMenu::ShowAdvertisement();
    way();
}

void AfterGameFactory::Describe(engine::Fields<AfterGameFactory>& fields) {
    fields("menu", &AfterGameFactory::_menu).Required();
    fields("timeClock", &AfterGameFactory::_timeClock).Required();
    fields("leaderBoard", &AfterGameFactory::_leaderBoard).Required();
    fields("locationCompletePercentUI", &AfterGameFactory::_locationCompletePercentUI).Required();
}

AfterGameMenu& AfterGameFactory::GetAfterGame() const {
    // The menu hangs below the display's root, so the display has to exist by now.
    return *engine::Instantiate(*_menu, LocalInformation::display.Root()).Get<AfterGameMenu>();
}

void AfterGameFactory::TryAddSubMenus(AfterGameMenu& menu) const {
    const auto add = [&](const engine::Ref<engine::Object>& entry) {
        auto& subMenu = *engine::Instantiate(*entry, &menu.subMenusParent()).Get<AfterGameSubMenu>();
        // Initialize fills the sub-menu but doesn't show it. It is shown by the menu's own Show,
        // through the list it is added to next.
        subMenu.Initialize();
        menu.AddSubMenu(subMenu);
    };
    // One of them fills the screen.
    const ResultParts parts = LocalInformation::round.rules->resultParts();
    // The order decides when rules ask for several parts: leader board and time together give only
    // the leader board. Rules that ask for none leave the menu without a sub-menu.
    if (parts.leaderBoard) add(_leaderBoard);
    else if (parts.time) add(_timeClock);
    else if (parts.percent) add(_locationCompletePercentUI);
}

void WinReason::Describe(engine::Fields<WinReason>& fields) {
    fields("wonRound", &WinReason::wonRound).Required();
    fields("doneTask", &WinReason::doneTask).Required();
    fields("place", &WinReason::place).Required();
}

void WinReason::OnCreated() {
    // The two are opposites, so exactly one is on. A round without enemies counts as won, not as a
    // task done.
    wonRound->SetActive(IsAheadOfAll());
    doneTask->SetActive(!IsAheadOfAll());
    ShowPlace(*place);
}

void LossReason::Describe(engine::Fields<LossReason>& fields) {
    fields("timeIsUp", &LossReason::timeIsUp).Required();
    fields("timeWords", &LossReason::timeWords).Required();
    fields("kicked", &LossReason::kicked).Required();
    fields("gulp", &LossReason::gulp).Required();
    fields("gulpWords", &LossReason::gulpWords).Required();
    fields("eaten", &LossReason::eaten).Required();
}

void LossReason::OnCreated() {
    using enum RoundEnd::Cause;
    const RoundEnd::Cause cause = LocalInformation::round.end->cause;
    // If the player was told the reason during the round, only the words are dropped; the pictures
    // still follow the cause.
    const bool isExplained = LocalInformation::display.isLossExplained;
    timeIsUp->SetActive(cause == TimeUp);
    timeWords->SetActive(!isExplained);
    kicked->SetActive(cause == Kicked);
    gulp->SetActive(cause == Swallowed);
    gulpWords->object.SetActive(!isExplained);
    // The name is filled in whatever the cause was, but its picture is on only after being
    // swallowed.
    gulpWords->SetParameter("$", LocalInformation::round.end->swallowedBy);
    eaten->SetActive(cause == Done);
}

void AfterGameEndAnimation::Describe(engine::Fields<AfterGameEndAnimation>& fields) {
    fields("animation", &AfterGameEndAnimation::_animation).Required();
}

void AfterGameEndAnimation::Show(std::function<void()> onAnimationComplete) {
    _animation->Play([this, onAnimationComplete = std::move(onAnimationComplete)] {
        // The callback runs first and the object is destroyed after it, so what follows is already
        // there when the animation goes.
        onAnimationComplete();
        engine::Destroy(&object);
    });
}

}
