#include "game/rounds/game_manager.h"

#include "engine/drawing/camera.h"
#include "engine/events/event_bus.h"
#include "engine/log/log.h"
#include "engine/maths/random.h"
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
#include "game/rounds/holes/enemies_skins.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/local_information.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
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
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using engine::EventBus;
using engine::Random;
using engine::Ref;
using engine::Vec3;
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
using skins::SkinLevel;

namespace {

RoundInformation& Round() { return LocalInformation::round; }
engine::Object* Display() { return &Round().mainCanvas->object; }

void Hide(const Ref<engine::Object>& object) {
    if (object) object->SetActive(false);
}

// Every hole begins at the first level, without points.
void EnterRound(IEatable& hole) {
    hole.getTransform().SetLocalScale(HoleGrowth::SizeOfLevel(0));
    Round().scores[hole] = 0;
    Round().enemiesKills[hole] = 0;
    Round().enemiesLevels[hole] = 0;
    Round().enemiesImmortal[hole] = false;
}

// A skin that was lent for one round.
void ReturnLentSkin() {
    skins::SkinsDataBase& skins = *ApplicationController::run.skinsData;
    const std::string lent = ApplicationController::run.currentSkin() + "Once";
    if (engine::Preferences::GetInt(lent) != 1) return;
    engine::Preferences::SetInt(lent, 0);
    const auto own = std::ranges::find(skins.data, "Violet", &skins::BaseSkin::name);
    if (own == skins.data.end()) return;
    skins.selectedSkin = static_cast<int>(own - skins.data.begin());
    skins.SaveData();
    engine::Preferences::SetString(PlayerPrefsController::CurrentSkin, own->name);
}

void KeepBestScore() {
    const int scores = Round().scores.Get(*LocalInformation::player);
    if (scores > engine::Preferences::GetInt(PlayerPrefsController::SuperBestScores)) {
        engine::Preferences::SetInt(PlayerPrefsController::SuperBestScores, scores);
    }
}

void CountKills() {
    constexpr engine::Preference<int> allKills{PlayerPrefsController::TotalKillsCount, 0, 0, UserStatsPrefs::mostCounted};
    allKills.Set(allKills.Get() + Round().enemiesKills.Get(*LocalInformation::player));
}

void SendResult(std::string_view result) {
    const std::string scene = services::SmallReportName(MapsDataBase::GetCurrentMap().sceneLocalizeName);
    AnalyticsTutorial::Send(fmt::format("{}_{}_{}_tutorial", result, scene, MapsDataBase::currentLevel + 1));
}

}

void GameManager::SetMainCamera(engine::Camera& camera) { _mainCamera = &camera; }

void GameManager::AwakeActor() {
    enemyName = ApplicationController::run.settingsContainer->enemiesName;
    MenuMusic::FadeMusic();
}

void GameManager::StartActor() {
    _controller = ApplicationController::run.gameController;
    AudioSystemExtension::Play(_controller->soundsContainer->actionSounds.startLevel);
    EventBus::Add(GameEvents::StartTimer, this, &GameManager::DoStartTimer);
    Init();
}

void GameManager::Init() {
    Round().gameManagerComp = this;
    isOver = false;
    standstill.reset();  // the start screen holds time from here on
    LocalInformation::pvpPointsBar = Round().Show<PvpPointsBarController>(_controller->prefabsContainer->pvpPointsBarExample);
    if (const auto& bar = LocalInformation::pvpPointsBar) bar->Inactivate();
    CreatePlayer();
    SpawnPoint* const playersPoint = LocalInformation::player->object.GetInParents<SpawnPoint>();
    InitMainObjects();
    ShowProgress();
    playersPoint->SetEnableState(true);  // it was kept free of rivals

    EventBus::Add(GameEvents::GameOver, this, &GameManager::GameOver);
    EventBus::Add(GameEvents::Winner, this, &GameManager::Winner);
    AudioSystemExtension::ActionVolumeOff();
    AudioSystemExtension::ActionMusicOff();
    AudioSystemExtension::PauseActionOn();
    AudioSystemExtension::PauseMusicOn();
    Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.levelStart);
    wasFirstTaskComplete = TutorialController::IsPlayed() || MapsDataBase::IsFirstTaskComplete();
    gameInited();
}

void GameManager::InitMainObjects() {
    if (_mainCamera->object.ChildCount() > 0) _mainCamera->object.Child(0).SetActive(true);
    BaseGameModeHandler& mode = *_controller->modeHandler;
    mode.InitMainObjects(*this);
    Round().gameOver = mode.CreateGameOverObject(*this, *_mainCamera);
    if (Round().gameOver) {
        Round().gameOver->SetIndex(1);
        Round().displays.push_back(Round().gameOver);
    }
    Round().startTimer = Round().Show<StartTimer>(_controller->prefabsContainer->startTimer);
    Round().Show(_controller->prefabsContainer->modeCall);
    TutorialController* tutorial = nullptr;
    if (shell::ContextHUB<TutorialController>::TryGet(tutorial)) tutorial->OnMainObjectsInitialized();
}

// The way to the next level; or player against rival, where the mode is about these two.
void GameManager::ShowProgress() {
    const bool isForTwo = _controller->modeHandler->isNeedPvpLevelBar();
    if (const auto& levels = LocalInformation::levelProgressBarController) isForTwo ? levels->Inactivate() : levels->Activate();
    const auto& bar = LocalInformation::pvpPointsBar;
    if (!bar || !isForTwo) return;
    bar->Activate();
    bar->SetScores(Round().scores);
}

SpawnPoint* GameManager::ChoosePlayersPoint() const {
    const auto& all = LocalInformation::spawnPoints;
    constexpr int quiet = 3;  // those that the tutorial begins at come first
    if (TutorialController::IsPlayed() && std::ssize(all) >= quiet) return all[static_cast<std::size_t>(Random::Int(0, quiet))].Get();
    if (UserStatsPrefs::IsFirstGame() && !all.empty()) return all.front().Get();
    const auto& easy = LocalInformation::easySpawnPoints;
    return SpawnPoint::GetRandomEnablePoint(MapsDataBase::IsCurrentLevelEasy() && !easy.empty() ? easy : all);
}

void GameManager::CreatePlayer() {
    SpawnPoint& point = *Ref<SpawnPoint>(ChoosePlayersPoint());
    point.SetEnableState(false);
    engine::Object& hole = *MakeFrom(_controller->prefabsContainer->playerExample, point.transform.Position(), &point.object);
    PlayerControl& player = *hole.Get<PlayerControl>();
    LocalInformation::player = &player;
    player.ConnectDependencies(*_mainCamera);

    const SkinLevel& look = ApplicationController::run.skinsData->currentSkin().GetCurrentLevel();
    player.SetSkin(MakeFrom<skins::SkinView>(look.modelTemplate, &hole));
    if (ApplicationController::run.skinsData->currentSkin().IsHaveAbility()) player.skinView()->ShowAbilityMark();
    ReturnLentSkin();
    hole.name = UserStatsPrefs::PlayerName();
    EnterRound(player);
}

void GameManager::CreateEnemies(int count) {
    CreateEnemies(count, EnemiesSkins(*ApplicationController::run.skinsData).GetSkinsForRegularEnemies(count));
}

void GameManager::CreateBoss(int count, const Ref<engine::Object>& skin) { CreateEnemies(count, {skin}); }

void GameManager::CreateEnemies(int count, const std::vector<Ref<engine::Object>>& skins) {
    const int free = SpawnPoint::GetEnabledPointsCount(LocalInformation::spawnPoints);
    std::vector<Ref<engine::Object>> unworn;
    for (int i = 0; i < std::min(count, free); ++i) {
        if (unworn.empty()) unworn = skins;
        const Ref<engine::Object> skin = Random::Pick(unworn);
        std::erase(unworn, skin);
        CreateEnemy(*SpawnPoint::GetRandomEnablePoint(LocalInformation::spawnPoints), skin);
    }
    if (UserStatsPrefs::IsFirstGame()) BringOneCloser();
    else MoveOneToPlayer();
    Ranking::ResortScores(Round().scores);
}

void GameManager::CreateEnemy(SpawnPoint& point, const Ref<engine::Object>& skin) {
    const Vec3 place = point.transform.Position() + Vec3(0, 0.1f, 0);
    point.SetEnableState(false);
    engine::Object& hole = *MakeFrom(_controller->prefabsContainer->enemyExample, place, &point.object);
    Enemy& enemy = *hole.Get<Enemy>();
    if (engine::Object* look = MakeFrom(skin, &hole)) {
        enemy.SetSkin(*look, skin);
        // Looks of holes that cross don't flicker.
        look->transform.SetLocalPosition({0, Random::Float(0.005f, 0.007f), 0});
    }
    Round().enemies.push_back(&enemy);
    EnterRound(enemy);
    if (!enemyName.empty()) {
        const auto name = enemyName.begin() + Random::Int(0, static_cast<int>(enemyName.size()));
        enemy.ApplyName(*name);
        enemyName.erase(name);
    }
    std::vector<float>& speeds = Round().enemiesSpeed;
    if (!speeds.empty()) {
        enemy.SetSpeed(speeds.front());
        speeds.erase(speeds.begin());
    }
}

// Somebody is there to meet from the first second, beside the player and not on top of him. Where one is swallowed only
// once, it is one of the slower ones, who doesn't outgrow him at his side.
void GameManager::MoveOneToPlayer() {
    if (Round().enemies.empty()) return;
    constexpr int tries = 1000;
    const engine::Transform& player = LocalInformation::player->transform;
    const auto near = [](float place) {
        const int middle = static_cast<int>(place);
        return static_cast<float>(Random::Int(middle - GameController::nextTo, middle + GameController::nextTo));
    };
    const auto rivals = static_cast<int>(Round().enemies.size());  // the list rises by speed
    const int among = _controller->modeHandler->isSwallowedLast() ? (rivals + 1) / 2 : rivals;
    engine::Transform& moved = Round().enemies[Random::Int(0, among)]->transform;
    for (int i = 0; i < tries; ++i) {
        const float x = near(player.Position().x);
        const Vec3 place{x, moved.Position().y, near(player.Position().z)};
        if (glm::distance(place, player.Position()) < GameController::roomBetween * HoleGrowth::SizeOfLevel(0)) continue;
        moved.SetPosition(place);
        return;
    }
}

// A beginner has the first garden for himself, but meets somebody within seconds: one of the slower rivals, an easy prey.
void GameManager::BringOneCloser() {
    constexpr std::size_t slow = 2;  // the list rises by speed
    constexpr float aside = 16, ahead = 13;  // in view of an upright phone, clear of "Tap to play"
    if (Round().enemies.size() <= slow) return;
    engine::Transform& moved = Round().enemies[slow]->transform;
    const Vec3 player = LocalInformation::player->transform.Position();
    const float side = moved.Position().x < player.x ? -1 : 1;
    moved.SetPosition({player.x + side * aside, moved.Position().y, player.z + ahead});
}

void GameManager::InitTimeObject() {
    const shell::PrefabsContainer& prefabs = *_controller->prefabsContainer;
    LocalInformation::actionTimer = Round().Show<ActionTimerUI>(prefabs.timerExample);
    if (const auto& timer = LocalInformation::actionTimer) timer->Init(*this);
    Round().Show(prefabs.timeLastExample);
}

void GameManager::InitScoresParentObject() {
    Round().scoresParent = Round().Show<LeaderboardScores>(_controller->prefabsContainer->scoresExample);
}

void GameManager::InitPercentObject() { Round().percentGO = Round().Show<MapProgressBar>(_controller->prefabsContainer->percentGo); }

void GameManager::InitActiveTask() {
    if (ApplicationController::run.isDzen || Round().activeTaskUI) return;
    Round().activeTaskUI = Round().Show(_controller->prefabsContainer->activeTaskUI);
}

void GameManager::InitContestTasks(bool isTargetImmortalToEnemies) {
    if (!_controller->modeHandler->isHaveStoryTasks()) return;
    const std::vector<std::string>& names = ApplicationController::run.settingsContainer->enemiesName;
    for (const progress::ContestTask& task : MapsDataBase::GetContestTasks()) {
        if (task.enemyNameIndex >= static_cast<int>(names.size())) {
            engine::Log::Error("Task {} is about rival {}, who has no name; nobody can be beaten for it", task.position, task.enemyNameIndex);
            continue;
        }
        const std::string& name = names[task.enemyNameIndex];
        Enemy* const target = ChooseContestTarget(name);
        if (!target) return;
        target->isStartImmortal = isTargetImmortalToEnemies;
        if (target->object.name != name) target->ApplyName(name);
        Round().taskData.AddContestTarget(task.position, *target);
    }
}

// The rival of this name, made as fast as the fastest; or the fastest that no other task is about.
Enemy* GameManager::ChooseContestTarget(const std::string& name) const {
    Enemy* fastest = nullptr;
    Enemy* fastestFree = nullptr;
    Enemy* named = nullptr;
    for (const Ref<Enemy>& enemy : Round().enemies) {
        if (!fastest || enemy->speed() > fastest->speed()) fastest = enemy.Get();
        const bool isFree = !Round().taskData.IsContestTarget(*enemy);
        if (isFree && (!fastestFree || enemy->speed() > fastestFree->speed())) fastestFree = enemy.Get();
        if (enemy->object.name == name) named = enemy.Get();
    }
    if (!named) return fastestFree;
    named->SetSpeed(fastest->speed());
    return named;
}

bool GameManager::IsNeedAdditionalTime() const {
    return ApplicationController::run.prefabs->additionalTime && !Round().additionalTime && !ApplicationController::run.isDzen;
}

void GameManager::CreateAdditionalTimer() {
    Round().additionalTime = Round().Show(ApplicationController::run.prefabs->additionalTime);
    if (const auto& timer = LocalInformation::actionTimer) {
        EventBus::Add(GameEvents::AddTime, timer.Get(), &ActionTimerUI::AddTime);
    }
}

void GameManager::CheckEndGameTie(const HoleTable<int>& table) {
    const int own = table.Get(*LocalInformation::player);
    ApplicationController::run.isTie = std::ranges::all_of(table, [&](const auto& entry) { return entry.value == own; });
}

void GameManager::EndGameElimination() {
    if (!IsDecided()) _controller->modeHandler->OnTimerEnd(*this);
}

void GameManager::DeclineAdditionalTime() {
    if (!IsDecided()) _controller->modeHandler->OnTimeDeclined(*this);
}

// The clock of modes that begin without one.
void GameManager::DoStartTimer() {
    const auto* timed = dynamic_cast<const IHaveRoundTime*>(_controller->modeParameters);
    if (!timed) return;
    InitTimeObject();
    if (const auto& timer = LocalInformation::actionTimer) timer->StartTimer(timed->getRoundTime(), false);
}

bool GameManager::IsDecided() const { return isOver || restart || Round().isLeft; }

void GameManager::Winner() { EndRound(true); }
void GameManager::GameOver() { EndRound(false); }

void GameManager::OpenWhatStarsOpen() {
    const auto then = [](const auto& step) { engine::Guarded("GameManager.OpenWhatStarsOpen", step); };
    then([] { rewards::OpenedContentStack::ResetStack(); });
    then([] { MapsDataBase::CheckStarsForNextMaps(); });
    then([] { skins::SkinsDataBase::LoadFromResources().CheckStarsToUnlockSkins(); });
    then([] { boosters::BoostersController::UnlockBoosters(); });
}

bool GameManager::IsWinEarned() {
    const auto& tasks = Round().gameTaskController;
    return ApplicationController::run.isWin && (!tasks || tasks->IsFirstTaskReached());
}

// Each step stands for itself: one that fails costs nobody the others, and the round ends once.
void GameManager::EndRound(bool isWin) {
    if (IsDecided()) return;
    isOver = true;
    EventBus::Remove(GameEvents::GameOver, this, &GameManager::GameOver);
    EventBus::Remove(GameEvents::Winner, this, &GameManager::Winner);
    ApplicationController::run.isWin = isWin;

    const auto then = [where = isWin ? "GameManager.Winner" : "GameManager.GameOver"](const auto& step) { engine::Guarded(where, step); };
    if (isWin) {
        then([] { Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.levelWin); });
        then([] { UserStatsPrefs::WinsCount.Set(UserStatsPrefs::WinsCount.Get() + 1); });
        then([] { KeepBestScore(); });
    } else {
        then([] { shell::rateUs->SetRateUsScore(0); });
        then([] {
            if (money::GameEnergy::HaveToLoseEnergyOnThisLevel()) money::GameEnergy::LoseEnergy();
        });
    }
    then([] {
        if (!TutorialController::IsPlayed() && progress::MapsDataLoader::HasSave()) MapsDataBase::CompleteCurrentTasks();
    });
    then([] { UserStatsPrefs::SetIsFirstGame(false); });
    then([] { CountKills(); });
    then([this] {
        const auto& tasks = Round().gameTaskController;
        if (_controller->modeHandler->isHaveStoryTasks() && tasks) tasks->RefreshCompleteTasks(false);
    });
    OpenWhatStarsOpen();

    standstill.emplace();
    then([this] { HideActionDisplay(); });
    then([this] { _controller->modeHandler->OnStopGameReaction(*this); });
    if (IsWinEarned() && _controller->modeHandler->isWinCelebrated()) then([this] { ThrowConfetti(); });
    then([&] {
        const shell::ActionSounds& sounds = _controller->soundsContainer->actionSounds;
        if (!ApplicationController::run.isDzen && isWin == IsWinEarned()) AudioSystemExtension::Play(isWin ? sounds.win : sounds.lose);
    });
    then([] { AudioSystemExtension::ActionVolumeOff(); });
    then([] { AudioSystemExtension::ActionMusicOff(); });
    if (!wasFirstTaskComplete && MapsDataBase::IsFirstTaskComplete()) nextLevelOpened();
    then([this] { ActionAnalytics::SendOnStopGameAnalytics(*_controller, false); });
    gameEnd();
    Round().ability = nullptr;
    then([isWin] { SendResult(isWin ? "Win" : "Lose"); });
}

void GameManager::ThrowConfetti() {
    engine::Object* const above = ApplicationController::run.uiCanvas ? ApplicationController::run.uiCanvas.Get() : Display();
    Round().displays.push_back(MakeFrom(ApplicationController::run.prefabs->winConfetti, above));
}

void GameManager::HideActionDisplay() {
    // Opened in the round's last moment, before it could stop the clock.
    if (const auto& pause = Round().pauseForm) engine::Destroy(&pause->object);
    if (const auto& timer = LocalInformation::actionTimer) timer->StopTimer();
    for (const Ref<engine::Object>& display : Round().displays) Hide(display);
    if (const auto& levels = LocalInformation::levelProgressBarController) levels->object.SetActive(false);
    if (const auto& ability = LocalInformation::abilityActivationUI) ability->object.SetActive(false);
    for (const Ref<engine::Object>& part :
         {Round().mainCanvas->labels, Round().addScoreParentGO, Round().UIbackButton, Round().UIreloadButton, Round().additionalZubos}) {
        Hide(part);
    }
}

void GameManager::ReplyGame() {
    restart = TakeSceneTurn("a new round on the same scene");
    if (!restart) return;
    const bool isPlainRound = !TutorialController::IsPlayed() && !ApplicationController::run.isDzen;
    if (isPlainRound && services::RSController::RSGetFirebaseInt("interMode") == 0) shell::GameADSUtility::TryShowInterstitial();
    MapsDataBase::ResetUncompletedTasksProgress();
    StartRoutine(Restart());
    gameRetry();
    Round().ability = nullptr;
}

engine::Routine GameManager::Restart() {
    co_await shell::LoadScreenLink::ShowCommand();
    EventBus::Broadcast(GameEvents::ToNextLevelOnCurrentScene);
    EventBus::Broadcast(GameEvents::CloseExitForm);
}

void GameManager::ResetActor() {
    StopAllRoutines();
    enemyName = ApplicationController::run.settingsContainer->enemiesName;
    EventBus::Remove(GameEvents::GameOver, this, &GameManager::GameOver);
    EventBus::Remove(GameEvents::Winner, this, &GameManager::Winner);
    MenuMusic::FadeMusic();
}

void GameManager::PostResetActor() {
    RoundMusic::FadeBackMusic(false);
    AudioSystemExtension::Play(_controller->soundsContainer->actionSounds.startLevel);
    Init();
    if (Round().UIbackButton) Round().UIbackButton->SetActive(true);
    restart = nullptr;
}

}
