/*
 * Sets up a round, closes it and starts it over on the same scene. StartActor and PostResetActor
 * both lead to Init, which makes the holes, lets the mode build its displays and listens for
 * GameOver and Winner. Either event leads to EndRound, which saves the results, hides the displays
 * and hands over to the mode. ReplyGame leaves the round and broadcasts the restart, and
 * ResetActor and PostResetActor bring the manager back to Init. The state of the round itself is
 * shared through LocalInformation.
 */
#include "game/rounds/game_manager.h"

#include "engine/drawing/camera.h"
#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/game_energy.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/maps_data_loader.h"
#include "game/rewards/unlocks/opened_content_stack.h"
#include "game/rounds/action_analytics.h"
#include "game/rounds/display/ability_activation_ui.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/display/map_progress_bar.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/local_information.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"
#include "game/shell/sound/menu_music.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using engine::EventBus;
using engine::Ref;
using progress::MapsDataBase;
using services::AnalyticsTutorial;
using shell::ApplicationController;
using shell::AudioSystemExtension;
using shell::Feedback;
using shell::GameEvents;
using shell::MakeFrom;
using shell::MenuMusic;
using shell::PlayerPrefsController;
using shell::TutorialController;
using shell::UserStatsPrefs;

namespace {

Round& round = LocalInformation::round;
RoundDisplay& Display() { return LocalInformation::display; }

void Hide(const Ref<engine::Object>& object) {
    if (object) object->SetActive(false);
}

void KeepBestScore() {
    const int scores = round.scores.Get(*LocalInformation::player);
    // Only a strictly higher score is written; an equal one leaves the stored value alone.
    if (scores > engine::Preferences::GetInt(PlayerPrefsController::SuperBestScores)) {
        engine::Preferences::SetInt(PlayerPrefsController::SuperBestScores, scores);
    }
}

void CountKills() {
    constexpr engine::Preference<int> allKills{PlayerPrefsController::TotalKillsCount, 0, 0, UserStatsPrefs::mostCounted};
    allKills.Set(allKills.Get() + round.enemiesKills.Get(*LocalInformation::player));
}

// What happens at the end of a round. Each step stands for itself: one that fails costs nobody the others.
struct Steps {
    const char* where;

    template<class Step>
    void operator()(const Step& step) const { engine::Guarded(where, step); }
};

void KeepWin(const Steps& then) {
    then([] { Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.levelWin); });
    then([] { UserStatsPrefs::WinsCount.Set(UserStatsPrefs::WinsCount.Get() + 1); });
}

void KeepLoss(const Steps& then) {
    then([] { shell::rateUs->SetRateUsScore(0); });
    then([] {
        // Energy is taken only on levels that cost it, so a loss elsewhere is free.
        if (money::GameEnergy::HaveToLoseEnergyOnThisLevel()) money::GameEnergy::LoseEnergy();
    });
}

// Runs for every ending, won, lost or neither. The steps are separate so that a failure while
// completing tasks, say, still leaves the kills counted.
void KeepProgress(const Steps& then) {
    then([] {
        if (!TutorialController::IsPlayed() && progress::MapsDataLoader::HasSave()) MapsDataBase::CompleteCurrentTasks();
    });
    then([] { UserStatsPrefs::SetIsFirstGame(false); });
    then([] { CountKills(); });
    then([] {
        // A round that ended without a win or a loss can still set the best score; a lost or free
        // one can't.
        if (!round.isFree && !round.end->isLost()) KeepBestScore();
    });
    then([] {
        const auto& tasks = round.gameTaskController;
        if (round.rules->isHaveStoryTasks() && tasks) tasks->RefreshCompleteTasks(false);
    });
}

void PlayEnding(const Steps& then) {
    then([] {
        const shell::ActionSounds& sounds = round.place->soundsContainer->actionSounds;
        // Leaves this step only: free play has no result sound, but the volume and music steps
        // below still run for it.
        if (round.isFree) return;
        if (round.end->isWon()) AudioSystemExtension::Play(sounds.win);
        if (round.end->isLost()) AudioSystemExtension::Play(sounds.lose);
    });
    then([] { AudioSystemExtension::ActionVolumeOff(); });
    then([] { AudioSystemExtension::ActionMusicOff(); });
}

void SendResult() {
    if (!round.end->isWon() && !round.end->isLost()) return;
    const std::string scene = services::SmallReportName(MapsDataBase::GetCurrentMap().sceneLocalizeName);
    // The level is counted from 0 inside and from 1 in the report: a win with currentLevel 0 is
    // sent as "Win_", the scene's name and "_1_tutorial".
    AnalyticsTutorial::Send(fmt::format("{}_{}_{}_tutorial", round.end->isWon() ? "Win" : "Lose", scene, MapsDataBase::currentLevel + 1));
}

}

void GameManager::SetMainCamera(engine::Camera& camera) { _mainCamera = &camera; }

void GameManager::AwakeActor() { MenuMusic::FadeMusic(); }

void GameManager::StartActor() {
    AudioSystemExtension::Play(round.place->soundsContainer->actionSounds.startLevel);
    // Added here and not in Init, because Init runs again for each retry while ResetActor leaves
    // this subscription in place.
    EventBus::Add(GameEvents::StartTimer, this, &GameManager::DoStartTimer);
    Init();
}

void GameManager::Init() {
    round.gameManagerComp = this;
    _standstill.reset();  // the start screen holds time from here on
    Display().pvpPointsBar = Display().Show<PvpPointsBarController>(round.place->prefabsContainer->pvpPointsBarExample);
    if (const auto& bar = Display().pvpPointsBar) bar->Inactivate();
    lineUp = LineUp(ApplicationController::run.settingsContainer->enemiesName);
    lineUp.CreatePlayer(*_mainCamera);
    // Looked up before the mode sets up the round and enabled only after that, so the point stays
    // as it was during the whole setup.
    SpawnPoint* const playersPoint = LocalInformation::player->object.GetInParents<SpawnPoint>();
    InitMainObjects();
    ShowProgress();
    playersPoint->SetEnableState(true);  // it was kept free of rivals

    // Added anew for each round. EndRound and ResetActor both take them away, so a round doesn't
    // start with those of the last one.
    EventBus::Add(GameEvents::GameOver, this, &GameManager::EndRound);
    EventBus::Add(GameEvents::Winner, this, &GameManager::EndRound);
    AudioSystemExtension::ActionVolumeOff();
    AudioSystemExtension::ActionMusicOff();
    AudioSystemExtension::PauseActionOn();
    AudioSystemExtension::PauseMusicOn();
    Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.levelStart);
    // Remembered now, to be compared at the end of the round. In the tutorial it counts as
    // complete, so EndRound then doesn't raise nextLevelOpened.
    _wasFirstTaskComplete = TutorialController::IsPlayed() || MapsDataBase::IsFirstTaskComplete();
    gameInited();
}

void GameManager::InitMainObjects() {
    if (_mainCamera->object.ChildCount() > 0) _mainCamera->object.Child(0).SetActive(true);
    BaseGameModeHandler& mode = *round.rules;
    mode.InitMainObjects(*this);
    Display().gameOver = mode.CreateGameOverObject(*this, *_mainCamera);
    // A mode may have no such object. One that exists joins the displays, so HideActionDisplay
    // hides it with the others when the round ends.
    if (Display().gameOver) {
        Display().gameOver->SetIndex(1);
        Display().displays.push_back(Display().gameOver);
    }
    Display().startTimer = Display().Show<StartTimer>(round.place->prefabsContainer->startTimer);
    if (auto* const tutorial = shell::ContextHUB<TutorialController>::TryGet()) tutorial->OnMainObjectsInitialized();
}

// The way to the next level; or player against rival, where the mode is about these two.
void GameManager::ShowProgress() {
    const bool isForTwo = round.rules->isNeedPvpLevelBar();
    if (const auto& levels = Display().levelProgressBarController) isForTwo ? levels->Inactivate() : levels->Activate();
    const auto& bar = Display().pvpPointsBar;
    // Init has already inactivated the bar, so leaving here keeps it hidden in modes that are not
    // about two.
    if (!bar || !isForTwo) return;
    bar->Activate();
    bar->SetScores(round.scores);
}

void GameManager::InitTimeObject() {
    ShowClock();
    Display().Show(round.place->prefabsContainer->timeLastExample);
}

void GameManager::ShowClock() {
    Display().actionTimer = Display().Show<ActionTimerUI>(round.place->prefabsContainer->timerExample);
    if (const auto& timer = Display().actionTimer) timer->Init(*this);
}

void GameManager::InitScoresParentObject() {
    Display().scoresParent = Display().Show<LeaderboardScores>(round.place->prefabsContainer->scoresExample);
}

void GameManager::InitPercentObject() { Display().percentGO = Display().Show<MapProgressBar>(round.place->prefabsContainer->percentGo); }

void GameManager::InitActiveTask() {
    // Calling it again while the task is shown makes no second one.
    if (round.isFree || Display().activeTaskUI) return;
    Display().activeTaskUI = Display().Show(round.place->prefabsContainer->activeTaskUI);
}

// Turns false once CreateAdditionalTimer has made the display, so the extra time is offered once
// as long as that display is there.
bool GameManager::IsNeedAdditionalTime() const {
    return ApplicationController::run.prefabs->additionalTime && !Display().additionalTime && !round.isFree;
}

void GameManager::CreateAdditionalTimer() {
    Display().additionalTime = Display().Show(ApplicationController::run.prefabs->additionalTime);
    if (const auto& timer = Display().actionTimer) {
        // Bound to the clock that exists now, so the clock has to be made before this is called;
        // without one, AddTime is not connected here.
        EventBus::Add(GameEvents::AddTime, timer.Get(), &ActionTimerUI::AddTime);
    }
}

void GameManager::EndGameElimination() {
    // A clock that runs out after the round has been decided changes nothing.
    if (!round.end) round.rules->OnTimerEnd(*this);
}

void GameManager::DeclineAdditionalTime() {
    if (!round.end) round.rules->OnTimeDeclined(*this);
}

// The clock of modes that begin without one.
void GameManager::DoStartTimer() {
    // The parameters tell whether the mode is timed: those that don't implement IHaveRoundTime, or
    // are null, give null here and the round gets no clock.
    const auto* timed = dynamic_cast<const IHaveRoundTime*>(round.parameters);
    if (!timed) return;
    ShowClock();
    if (const auto& timer = Display().actionTimer) timer->StartTimer(timed->getRoundTime(), false);
}

void GameManager::OpenWhatStarsOpen() {
    const Steps then{"GameManager.OpenWhatStarsOpen"};
    // The stack is emptied before the checks, so that it doesn't lose what they open.
    then([] { rewards::OpenedContentStack::ResetStack(); });
    then([] { MapsDataBase::CheckStarsForNextMaps(); });
    then([] { skins::SkinsDataBase::LoadFromResources().CheckStarsToUnlockSkins(); });
    then([] { boosters::BoostersController::UnlockBoosters(); });
}

void GameManager::EndRound() {
    // Both go before anything else, so that a second event, such as Winner after GameOver, can't
    // close the same round twice and count its result again.
    EventBus::Remove(GameEvents::GameOver, this, &GameManager::EndRound);
    EventBus::Remove(GameEvents::Winner, this, &GameManager::EndRound);

    const Steps then{"GameManager.EndRound"};
    if (round.end->isWon()) KeepWin(then);
    if (round.end->isLost()) KeepLoss(then);
    KeepProgress(then);
    // Comes after KeepProgress, because completing the tasks there can change the stars that these
    // checks go by.
    OpenWhatStarsOpen();

    // Holds time until Init releases it for the next round.
    _standstill.emplace();
    // The order of these three matters. Hiding comes first, as it also hides the game over object,
    // which the mode's reaction may then show. The confetti comes last: it depends on whether that
    // object is active, and it would be hidden itself if it joined the displays earlier.
    then([this] { HideActionDisplay(); });
    then([this] { round.rules->OnStopGameReaction(*this); });
    if (round.end->isWon()) then([this] { ThrowConfetti(); });
    PlayEnding(then);

    // Raised only in the round that completes the first task: false before, true now.
    if (!_wasFirstTaskComplete && MapsDataBase::IsFirstTaskComplete()) nextLevelOpened();
    then([] { ActionAnalytics::SendOnStopGameAnalytics(false); });
    gameEnd();
    // Cleared after gameEnd, so its listeners can still read the ability.
    round.ability = nullptr;
    then([] { SendResult(); });
}

// A result that is there at once dims this world, and has its own.
void GameManager::ThrowConfetti() {
    if (Display().gameOver && Display().gameOver->IsActive()) return;
    // Without a UI canvas the confetti goes below the root of the round's own display.
    engine::Object* const above = ApplicationController::run.uiCanvas ? ApplicationController::run.uiCanvas.Get() : Display().Root();
    Display().displays.push_back(MakeFrom(ApplicationController::run.prefabs->winConfetti, above));
}

void GameManager::HideActionDisplay() {
    // Opened in the round's last moment, before it could stop the clock.
    if (const auto& pause = Display().pauseForm) engine::Destroy(&pause->object);
    if (const auto& timer = Display().actionTimer) timer->StopTimer();
    for (const Ref<engine::Object>& display : Display().displays) Hide(display);
    if (const auto& levels = Display().levelProgressBarController) levels->object.SetActive(false);
    if (const auto& ability = LocalInformation::abilityActivationUI) ability->object.SetActive(false);
    for (const Ref<engine::Object>& part :
         {Display().mainCanvas->labels, Display().addScoreParentGO, Display().UIbackButton, Display().UIreloadButton}) {
        // Parts that this mode never made are null, and Hide passes over them.
        Hide(part);
    }
}

void GameManager::ReplyGame() {
    // Without the turn nothing happens, so a second press during a restart has no effect. The turn
    // is kept until PostResetActor gives it back.
    _restart = TakeSceneTurn("a new round on the same scene");
    if (!_restart) return;
    round.Leave();
    round.ChooseLooks();
    const bool isDue = !round.isFree && !shell::TutorialController::IsPlayed();
    // Shown only outside free play and the tutorial, and only while the remote value "interMode"
    // is 0.
    if (isDue && services::RSController::RSGetFirebaseInt("interMode") == 0) shell::GameADSUtility::TryShowInterstitial();
    MapsDataBase::ResetUncompletedTasksProgress();
    StartRoutine(Restart());
    gameRetry();
    round.ability = nullptr;
}

engine::Routine GameManager::Restart() {
    // The load screen is awaited first, so the scene is reset behind it and not in view.
    co_await shell::LoadScreenLink::ShowCommand();
    EventBus::Broadcast(GameEvents::ToNextLevelOnCurrentScene);
    EventBus::Broadcast(GameEvents::CloseExitForm);
}

void GameManager::ResetActor() {
    StopAllRoutines();
    // Needed for a retry in the middle of a round, where EndRound has not removed them. Init adds
    // them again.
    EventBus::Remove(GameEvents::GameOver, this, &GameManager::EndRound);
    EventBus::Remove(GameEvents::Winner, this, &GameManager::EndRound);
    MenuMusic::FadeMusic();
}

void GameManager::PostResetActor() {
    RoundMusic::FadeBackMusic(false);
    AudioSystemExtension::Play(round.place->soundsContainer->actionSounds.startLevel);
    Init();
    // HideActionDisplay switched it off at the end of the last round.
    if (Display().UIbackButton) Display().UIbackButton->SetActive(true);
    // Given back last, once the new round is set up; from here on ReplyGame can take it again.
    _restart = nullptr;
}

}
