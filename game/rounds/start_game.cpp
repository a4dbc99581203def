#include "game/rounds/start_game.h"

#include <optional>

#include "engine/log/log.h"
#include "engine/maps/map.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/game_energy.h"
#include "game/money/top_bar_view.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_data.h"
#include "game/rounds/scene_turn.h"
#include "game/saving/cloud_loader.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using engine::Routine;
using progress::MapNavigationPrefs;
using progress::MapsDataBase;
using services::VarloADS;
using shell::ApplicationController;
using shell::BuildScenes;
using shell::LoadScreenLink;

namespace {

// In what the changes differ.
struct Journey {
    bool isNeedAdvice = true;
    bool mayAskConsent = true;      // the form for it may come up from here on, and stays above the next scene
    bool waitsForConsent = false;   // before the old scene goes
    bool waitsAfterwards = false;   // for the same, once the new one is there
    bool isIntoLevel = false;
    bool savesBackup = false;
    std::optional<int> eventValue = {};  // what onSceneLoaded says, if not the scene
};
constexpr Journey toMenu{.waitsForConsent = true, .savesBackup = true};
constexpr Journey toOtherMap{};
constexpr Journey toStart{.eventValue = static_cast<int>(BuildScenes::Map)};
constexpr Journey toFirstGame{.waitsAfterwards = true};
constexpr Journey toLevel{.mayAskConsent = false, .isIntoLevel = true, .savesBackup = true};
constexpr Journey toTutorialLevel{.mayAskConsent = false, .isIntoLevel = true};
constexpr Journey fromComicsToLevel{.isNeedAdvice = false, .mayAskConsent = false, .isIntoLevel = true};

// What is done behind the cover, before the scene loads that it names.
using Preparation = std::function<int()>;

Preparation Scene(BuildScenes scene) {
    return [scene] { return static_cast<int>(scene); };
}

struct State {
    State() { LoadScreenLink::onGivenUp().Add(this, &State::GiveUp); }
    void GiveUp();

    engine::RoutineHandle running;
    bool isRescue = false;  // a change has failed at the start, and this one goes to the map instead
    bool showsStartInstead = false;
    std::function<void()> onFailed;  // whoever began the change may have paid for it
    std::string wayToOpenMenu;  // how a free round was begun
};
engine::SharedState<State> state;

// The next scene says what it wants to show there.
void HideTopBar() {
    money::TopBarView* const bar = money::TopBarView::Current();
    if (!bar) return;
    bar->ChangeDefaultState(money::TopBarState::Nothing);
    bar->SetState(money::TopBarState::Nothing);
}

Routine Load(const Journey& way, Routine steps, Preparation prepare) {
    co_await LoadScreenLink::ShowCommand(way.isNeedAdvice);
    co_await engine::NextFrame();  // who waits for the cover has a last look at the old scene
    VarloADS::SetIsCanShowConsent(way.mayAskConsent);
    if (way.isIntoLevel) VarloADS::LoadInterstitial();
    co_await std::move(steps);
    int scene = prepare();
    if (std::exchange(state->showsStartInstead, false)) scene = static_cast<int>(BuildScenes::Start);
    if (way.waitsForConsent) co_await StartGame::WaitForConsent();
    if (engine::Scenes::ListedName(scene).empty()) throw std::runtime_error(fmt::format("There is no scene {}", scene));
    HideTopBar();
    if (way.waitsAfterwards && VarloADS::consentState() == services::ConsentState::Process) LoadScreenLink::HoldClosed();
    const engine::SceneLoad load = engine::Scenes::Load(scene);
    co_await load;
    if (load.HasFailed()) throw std::runtime_error(fmt::format("Scene {} can't be loaded", scene));
    state->isRescue = false;
    state->onFailed = nullptr;
    if (way.savesBackup) saving::CloudLoader::SaveAsync();
    StartGame::onSceneLoaded(way.eventValue.value_or(scene));
}

// The scenes of the start show nothing by themselves.
bool IsSomethingToSee() {
    const int scene = engine::Scenes::Current().buildIndex;
    return scene != static_cast<int>(BuildScenes::Loading) && scene != static_cast<int>(BuildScenes::StartUp);
}

void Begin(SceneTurn turn, const Journey& way, Preparation prepare, Routine steps);

Routine NoSteps() { co_return; }

void TellFailure() {
    if (const auto onFailed = std::exchange(state->onFailed, nullptr)) engine::Guarded("After a failed change of scenes", onFailed);
}

void GoToMapInstead() {
    if (IsSomethingToSee() || std::exchange(state->isRescue, true)) return;
    if (SceneTurn turn = TakeSceneTurn("to the map, as nothing else can be shown")) {
        Begin(std::move(turn), toOtherMap, Scene(BuildScenes::Map), NoSteps());
    }
}

Routine Change(SceneTurn turn, Journey way, Preparation prepare, Routine steps) {
    bool hasFailed = false;
    try {
        co_await Load(way, std::move(steps), std::move(prepare));
    } catch (...) {
        engine::Log::CurrentException("On the way: " + *turn);
        hasFailed = true;
        TellFailure();
    }
    turn.reset();
    if (hasFailed && !IsSomethingToSee()) {
        GoToMapInstead();
        co_return;
    }
    if (!hasFailed && way.waitsAfterwards) {
        co_await engine::RealSeconds(0.5);
        co_await StartGame::WaitForConsent();
        VarloADS::LoadInterstitial();
        VarloADS::SetIsCanShowConsent(false);
    }
    co_await LoadScreenLink::HideCommand();
}

void Begin(SceneTurn turn, const Journey& way, Preparation prepare, Routine steps) {
    state->running.Stop();  // it could only be opening the cover, which this one takes over
    state->running = engine::StartPersistentRoutine(Change(std::move(turn), way, std::move(prepare), std::move(steps)));
}

void State::GiveUp() {
    running.Stop();
    VarloADS::SetIsCanShowConsent(false);  // a round may begin behind the cover
    TellFailure();
    GoToMapInstead();
}

int PrepareFirstLevel() { return StartGame::PrepareLevel(0, MapNavigationPrefs::LoadLastPlayerLevel()); }

int PrepareSelectedLevel() {
    const int map = MapNavigationPrefs::LoadSelectedPlayerMap();
    const int level = MapNavigationPrefs::LoadSelectedPlayerLevel();
    const int scene = StartGame::PrepareLevel(map, level);
    MapNavigationPrefs::SaveLastPlayerMap(map);
    MapNavigationPrefs::SaveLastPlayerLevel(level);
    MapNavigationPrefs::SaveIsLastPlay(false);
    return scene;
}

int PrepareLastLevel() { return StartGame::PrepareLevel(MapNavigationPrefs::LoadLastPlayerMap(), MapNavigationPrefs::LoadLastPlayerLevel()); }

int PrepareFreeRound() {
    services::AnalyticsController::Send("energy_playZenNoEnergy", "Value", std::int64_t(1));
    ApplicationController::run.isDzen = true;
    boosters::BoostersController::ResetActiveSkinBoosts();
    MapsDataBase::SelectLevel(MapNavigationPrefs::LoadSelectedPlayerMap(), MapsDataBase::currentLevel);
    return MapsDataBase::GetCurrentMap().sceneId;
}

void SendDzenAnalytics() {
    const std::string mode = utilities::types::EnumName(ApplicationController::run.gameController->modeHandler->type()).ToString();
    services::AnalyticsTutorial::Send(fmt::format("Zen_play_{}_tutorial", mode), "Use",
                                      fmt::format("Boosters_{}_AutoPlayAds_{}_{}", boosters::BoostersController::ChosenForReports(),
                                                  ApplicationController::run.isBonusMagnet, state->wayToOpenMenu));
}

void ShowSelectedLocation() {
    ApplicationController::run.currentLocation = shell::TutorialController::IsPlayed()
                                                 ? shell::Locations::Tutorial
                                                 : MapsDataBase::GetMap(MapNavigationPrefs::LoadSelectedPlayerMap()).locationType;
}

}

Routine StartGame::WaitForConsent() {
    constexpr double _MAX_CONSENT_DELAY = 8;  // seconds
    double left = _MAX_CONSENT_DELAY;
    while (VarloADS::consentState() == services::ConsentState::Process && left > 0) {
        co_await engine::EndOfFrame();
        if (!VarloADS::IsConsentAsked()) left -= engine::Time::FrameTime(engine::Clock::Real);  // who reads isn't hurried
    }
}

int StartGame::PrepareLevel(int map, int level) {
    MapsDataBase::SelectLevel(map, level);
    GameController& settings = GetCurrentController();
    ApplicationController::run.gameController = &settings;
    ApplicationController::run.currentLocation = settings.location;
    settings.ApplyStoryMode(MapsDataBase::GetCurrentLevel().gameModes);
    boosters::BoostersController::ResetActiveSkinBoosts();
    return MapsDataBase::GetCurrentMap().sceneId;
}

void StartGame::ShowStartInstead() { state->showsStartInstead = true; }

void StartGame::LoadStart(Routine subInitialization) {
    if (SceneTurn turn = TakeSceneTurn("to the title")) {
        Begin(std::move(turn), toStart, Scene(BuildScenes::Start), std::move(subInitialization));
    }
}

void StartGame::ReloadStart() {
    if (SceneTurn turn = TakeSceneTurn("back to the title")) Begin(std::move(turn), toMenu, Scene(BuildScenes::Start), NoSteps());
}

void StartGame::GetReady(int map) {
    const std::string scene = engine::Scenes::ListedName(MapsDataBase::GetMap(map).sceneId);
    engine::StartPersistentRoutine(engine::GetPlaceReady("locations/" + scene));
}

void StartGame::LoadFirstGameAndStart(Routine subInitialization) {
    if (SceneTurn turn = TakeSceneTurn("into the first game")) {
        Begin(std::move(turn), toFirstGame, PrepareFirstLevel, std::move(subInitialization));
    }
}

void StartGame::LoadFirstScene() { LoadMapWithLocation(); }

void StartGame::LoadMapWithLocation() {
    if (SceneTurn turn = TakeSceneTurn("to the map")) Begin(std::move(turn), toMenu, Scene(BuildScenes::Map), NoSteps());
}

void StartGame::ChangeActiveMap(int newMapId, Routine subInitialization) {
    SceneTurn turn = TakeSceneTurn("to another map");
    if (!turn) return;
    const auto select = [newMapId] {
        // Behind the tutorial's place the story keeps its own.
        if (shell::TutorialController::IsPlayed()) ShowSelectedLocation();
        else MapsDataBase::SelectMap(newMapId);
        return static_cast<int>(BuildScenes::Map);
    };
    Begin(std::move(turn), toOtherMap, select, std::move(subInitialization));
}

void StartGame::UnloadLocation() {
    SceneTurn turn = TakeSceneTurn("from the round to the map");
    if (!turn) return;
    ShowSelectedLocation();
    if (!shell::TutorialController::IsPlayed()) MapsDataBase::ResetUncompletedTasksProgress();
    shell::UserStatsPrefs::SetIsFirstGame(false);
    shell::GameADSUtility::StartFirstAds();
    Begin(std::move(turn), toMenu, Scene(BuildScenes::Map), NoSteps());
}

void StartGame::NextLocation() {
    SceneTurn turn = TakeSceneTurn("from the round to the next map");
    if (!turn) return;
    MapsDataBase::ResetUncompletedTasksProgress();
    shell::GameADSUtility::StartFirstAds();
    const auto select = [] {
        MapsDataBase::SelectLevel(MapNavigationPrefs::LoadSelectedPlayerMap(), MapNavigationPrefs::LoadSelectedPlayerLevel());
        return static_cast<int>(BuildScenes::Map);
    };
    Begin(std::move(turn), toMenu, select, NoSteps());
}

void StartGame::UnloadEventMode() {
    SceneTurn turn = TakeSceneTurn("from the event to the map");
    if (!turn) return;
    services::AnalyticsTutorial::Send("Event_exit_tutorial");
    ShowSelectedLocation();
    Begin(std::move(turn), toMenu, Scene(BuildScenes::Map), NoSteps());
}

void StartGame::PlayMatch(bool isReward) {
    SceneTurn turn = TakeSceneTurn("into a level");
    if (!turn || (!isReward && !money::GameEnergy::IsHaveEnoughtEnergy())) return;
    GetReady(MapNavigationPrefs::LoadSelectedPlayerMap());
    const auto prepare = [] {
        MapNavigationPrefs::SaveLevelDifficulty(MapsDataBase::currentLevel / 5);
        return MapNavigationPrefs::LoadIsLastPlay() ? PrepareSelectedLevel() : PrepareLastLevel();
    };
    Begin(std::move(turn), toLevel, prepare, NoSteps());
}

bool StartGame::PlaySpecialLevel(GameController& settings, std::function<void(GameController&)> applyMode, int sceneId, bool isTutorial,
                                 std::function<void()> onFailed) {
    SceneTurn turn = TakeSceneTurn("into a special level");
    if (!turn) return false;
    const auto prepare = [&settings, applyMode = std::move(applyMode), sceneId] {
        ApplicationController::run.gameController = &settings;
        ApplicationController::run.currentLocation = settings.location;
        applyMode(settings);
        boosters::BoostersController::ResetActiveSkinBoosts();
        return sceneId;
    };
    state->onFailed = std::move(onFailed);
    Begin(std::move(turn), isTutorial ? toTutorialLevel : toLevel, prepare, NoSteps());
    return true;
}

namespace {

bool PlayAtEventsPlace(const BaseEventModeParameters& event, std::function<void(GameController&)> applyMode, std::function<void()> onFailed) {
    GameController* const settings = engine::Resources::Load<LocationsDataContainersContainer>()->ForEvent(event.eventType, event.location);
    if (!settings) {
        engine::Log::Error("{} can't be played there: the location has no settings for it", event.Name());
        return false;
    }
    return StartGame::PlaySpecialLevel(*settings, std::move(applyMode), event.sceneId, false, std::move(onFailed));
}

}

bool StartGame::PlayEvent(const BaseEventModeParameters& event, std::function<void()> onFailed) {
    return PlayAtEventsPlace(event, [type = event.eventType](GameController& place) { place.ApplyEventMode(type); }, std::move(onFailed));
}

bool StartGame::StartVIPMode(BaseEventModeParameters& event, std::function<void()> onFailed) {
    const auto applyMode = [&event](GameController& place) {
        place.modeParameters = &event;
        place.modeHandler = event.GetVIPModeHandler();
    };
    return PlayAtEventsPlace(event, applyMode, std::move(onFailed));
}

void StartGame::PlayDzen() {
    SceneTurn turn = TakeSceneTurn("into a free round");
    if (!turn) return;
    state->wayToOpenMenu = "Dzen";
    engine::Guarded("Analytics", SendDzenAnalytics);
    Begin(std::move(turn), toLevel, PrepareFreeRound, NoSteps());
}

void StartGame::PlayDzenWithAuto() {
    if (!TakeSceneTurn("into a free round with a magnet")) return;
    shell::GameADSUtility::TryShowReward([] {
        SceneTurn turn = TakeSceneTurn("into a free round with a magnet");
        if (!turn) return;
        ApplicationController::BonusMagnetEnable();
        Begin(std::move(turn), toLevel, PrepareFreeRound, NoSteps());
    });
}

void StartGame::LoadComics() {
    if (SceneTurn turn = TakeSceneTurn("to the comics")) Begin(std::move(turn), toMenu, Scene(BuildScenes::Comics), NoSteps());
}

void StartGame::UnloadComics() {
    if (SceneTurn turn = TakeSceneTurn("from the comics")) Begin(std::move(turn), toMenu, Scene(BuildScenes::Start), NoSteps());
}

void StartGame::UnloadComicsAndActivateLocation() {
    if (SceneTurn turn = TakeSceneTurn("from the comics into the first level")) {
        Begin(std::move(turn), fromComicsToLevel, PrepareFirstLevel, NoSteps());
    }
}

void StartGameOld::Describe(engine::Fields<StartGameOld>& fields) {
    fields.Operation("UnloadLocation", &StartGameOld::UnloadLocation);
    fields.Operation("UnloadEventMode", &StartGameOld::UnloadEventMode);
    fields.Operation("LoadFirstScene", &StartGameOld::LoadFirstScene);
    fields.Operation("PlayDzen", &StartGameOld::PlayDzen);
    fields.Operation("PlayDzenWithAuto", &StartGameOld::PlayDzenWithAuto);
    fields.Operation("LoadMapFromRoulette", &StartGameOld::LoadMapFromRoulette);
    fields.Operation("LoadComics", &StartGameOld::LoadComics);
    fields.Operation("UnloadComics", &StartGameOld::UnloadComics);
}

}
