/*
 * Turns each wish to go somewhere into a journey between scenes. A call first takes the scene turn
 * and gives up if it gets none, so a second tap changes nothing; then it hands the turn to one of
 * the Journey constants, together with a preparation that returns the scene to load. Preparations
 * for rounds select the level, build the Round and put it into LocalInformation through Begin.
 * What must not happen for a refused call therefore stands after the check of the turn or inside
 * the preparation.
 */
#include "game/rounds/start_game.h"

#include "engine/log/log.h"
#include "engine/maps/map.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/game_energy.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/free_play.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_data.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using engine::Routine;
using progress::MapNavigationPrefs;
using progress::MapsDataBase;
using services::VarloADS;
using shell::ApplicationController;
using shell::BuildScenes;

namespace {

constexpr Journey toMenu{.waitsForConsent = true, .savesBackup = true};
constexpr Journey toOtherMap{};
// The event carries the map's index, although LoadStart loads the start scene.
constexpr Journey toStart{.eventValue = static_cast<int>(BuildScenes::Map)};
constexpr Journey toFirstGame{.waitsAfterwards = true};
constexpr Journey toLevel{.mayAskConsent = false, .isIntoLevel = true, .savesBackup = true};
// Like toLevel, but without the backup.
constexpr Journey toTutorialLevel{.mayAskConsent = false, .isIntoLevel = true};
constexpr Journey fromComicsToLevel{.isNeedAdvice = false, .mayAskConsent = false, .isIntoLevel = true};

// A preparation for scenes that need nothing but their index.
Journey::Preparation Scene(BuildScenes scene) {
    return [scene] { return static_cast<int>(scene); };
}

// Goes to map 0 whatever map was played last, at the level saved as the last one.
int PrepareFirstLevel() { return StartGame::PrepareLevel(0, MapNavigationPrefs::LoadLastPlayerLevel()); }

// Makes the selected level the last one played and clears the mark that led here. Until something
// sets it again, PlayMatch goes to StartLastLevel and so repeats this level.
int StartSelectedLevel() {
    const int map = MapNavigationPrefs::LoadSelectedPlayerMap();
    const int level = MapNavigationPrefs::LoadSelectedPlayerLevel();
    const int scene = StartGame::PrepareLevel(map, level);
    MapNavigationPrefs::SaveLastPlayerMap(map);
    MapNavigationPrefs::SaveLastPlayerLevel(level);
    MapNavigationPrefs::SaveIsLastPlay(false);
    return scene;
}

int StartLastLevel() { return StartGame::PrepareLevel(MapNavigationPrefs::LoadLastPlayerMap(), MapNavigationPrefs::LoadLastPlayerLevel()); }

// Replaces the round that was there. Looks and location come after the move, because both work on
// the round in its final place.
void Begin(Round round) {
    LocalInformation::round = std::move(round);
    LocalInformation::round.ChooseLooks();
    ApplicationController::run.currentLocation = LocalInformation::round.place->location;
    boosters::BoostersController::ResetActiveSkinBoosts();
}

// Plays the selected map with the level number that is current, in the mode last chosen for that
// location. The story's saved level stays as it is, since nothing is written to
// MapNavigationPrefs.
int PrepareFreeRound() {
    services::AnalyticsController::Send("energy_playZenNoEnergy", "Value", std::int64_t(1));
    MapsDataBase::SelectLevel(MapNavigationPrefs::LoadSelectedPlayerMap(), MapsDataBase::currentLevel);
    const GameController& place = GetCurrentController();
    Begin(Round(place, place.GetStoryMode(DzenMenuPrefs::LoadLastGameMode(place.location)), true));
    return MapsDataBase::GetCurrentMap().sceneId;
}

void SendDzenAnalytics() {
    const std::string mode = utilities::types::EnumName(DzenMenuPrefs::LoadLastGameMode(GetCurrentController().location)).ToString();
    services::AnalyticsTutorial::Send(fmt::format("Zen_play_{}_tutorial", mode), "Use",
                                      fmt::format("Boosters_{}_AutoPlayAds_{}_Dzen", boosters::BoostersController::ChosenForReports(),
                                                  ApplicationController::run.isBonusMagnet));
}

// Changes only the location noted for the run; the selected map is read, not altered. During the
// tutorial its own location takes precedence.
void ShowSelectedLocation() {
    ApplicationController::run.currentLocation = shell::TutorialController::IsPlayed()
                                                 ? shell::Locations::Tutorial
                                                 : MapsDataBase::GetMap(MapNavigationPrefs::LoadSelectedPlayerMap()).locationType;
}

}

// Returns when the consent is no longer in process or after eight seconds, without telling which.
// It counts real time, so a halted or slowed game clock can't prolong it: at half a second a frame
// it gives up after 16 frames.
Routine StartGame::WaitForConsent() {
    constexpr double _MAX_CONSENT_DELAY = 8;  // seconds
    double left = _MAX_CONSENT_DELAY;
    while (VarloADS::consentState() == services::ConsentState::Process && left > 0) {
        co_await engine::EndOfFrame();
        left -= engine::Time::FrameTime(engine::Clock::Real);
    }
}

// The level is selected first, because its game modes and its scene are read from the selection
// afterwards.
int StartGame::PrepareLevel(int map, int level) {
    MapsDataBase::SelectLevel(map, level);
    const GameController& place = GetCurrentController();
    Begin(Round(place, place.GetStoryMode(MapsDataBase::GetCurrentLevel().gameModes)));
    return MapsDataBase::GetCurrentMap().sceneId;
}

void StartGame::ShowStartInstead() { Journey::EndAtStart(); }

// The start scene's shapes are made alongside the caller's steps. A refused call starts neither.
void StartGame::LoadStart(Routine subInitialization) {
    if (SceneTurn turn = TakeSceneTurn("to the title")) {
        engine::StartPersistentRoutine(engine::GetPlaceReady(static_cast<int>(BuildScenes::Start)));
        toStart.Begin(std::move(turn), Scene(BuildScenes::Start), std::move(subInitialization));
    }
}

void StartGame::ReloadStart() {
    if (SceneTurn turn = TakeSceneTurn("back to the title")) toMenu.Begin(std::move(turn), Scene(BuildScenes::Start));
}

void StartGame::GetReady(int map) {
    engine::StartPersistentRoutine(engine::GetPlaceReady(MapsDataBase::GetMap(map).sceneId));
}

void StartGame::LoadFirstGameAndStart(Routine subInitialization) {
    if (SceneTurn turn = TakeSceneTurn("into the first game")) {
        toFirstGame.Begin(std::move(turn), PrepareFirstLevel, std::move(subInitialization));
    }
}

void StartGame::LoadFirstScene() { LoadMapWithLocation(); }

void StartGame::LoadMapWithLocation() {
    if (SceneTurn turn = TakeSceneTurn("to the map")) toMenu.Begin(std::move(turn), Scene(BuildScenes::Map));
}

// The map is selected in the preparation, not here, so a refused call leaves the old selection.
// The lambda holds its own copy of the id, as it runs after this call has returned.
void StartGame::ChangeActiveMap(int newMapId, Routine subInitialization) {
    SceneTurn turn = TakeSceneTurn("to another map");
    if (!turn) return;
    const auto select = [newMapId] {
        // Behind the tutorial's place the story keeps its own.
        if (shell::TutorialController::IsPlayed()) ShowSelectedLocation();
        else MapsDataBase::SelectMap(newMapId);
        return static_cast<int>(BuildScenes::Map);
    };
    toOtherMap.Begin(std::move(turn), select, std::move(subInitialization));
}

// Progress of unfinished tasks is dropped, except in the tutorial. Leaving a round also ends the
// player's first game, which changes how later rounds begin, such as the turn of the scenery.
void StartGame::UnloadLocation() {
    SceneTurn turn = TakeSceneTurn("from the round to the map");
    if (!turn) return;
    ShowSelectedLocation();
    if (!shell::TutorialController::IsPlayed()) MapsDataBase::ResetUncompletedTasksProgress();
    shell::UserStatsPrefs::SetIsFirstGame(false);
    shell::GameADSUtility::StartFirstAds();
    toMenu.Begin(std::move(turn), Scene(BuildScenes::Map));
}

void StartGame::NextLocation() {
    SceneTurn turn = TakeSceneTurn("from the round to the next map");
    if (!turn) return;
    MapsDataBase::ResetUncompletedTasksProgress();
    shell::GameADSUtility::StartFirstAds();
    // Reads the selection when the journey prepares, so it takes up the map and level that are
    // saved by then.
    const auto select = [] {
        MapsDataBase::SelectLevel(MapNavigationPrefs::LoadSelectedPlayerMap(), MapNavigationPrefs::LoadSelectedPlayerLevel());
        return static_cast<int>(BuildScenes::Map);
    };
    toMenu.Begin(std::move(turn), select);
}

void StartGame::UnloadEventMode() {
    SceneTurn turn = TakeSceneTurn("from the event to the map");
    if (!turn) return;
    services::AnalyticsTutorial::Send("Event_exit_tutorial");
    ShowSelectedLocation();
    toMenu.Begin(std::move(turn), Scene(BuildScenes::Map));
}

// Energy is only checked here, and only without a reward. If it is lacking, the turn ends with
// this call and no journey begins.
void StartGame::PlayMatch(bool isReward) {
    SceneTurn turn = TakeSceneTurn("into a level");
    if (!turn || (!isReward && !money::GameEnergy::IsHaveEnoughtEnergy())) return;
    GetReady(MapNavigationPrefs::LoadSelectedPlayerMap());
    const auto prepare = [] {
        // Whole division, five levels to a step: 4 gives 0, 5 gives 1, 12 gives 2. It goes by the
        // level that is current before the next line selects one.
        MapNavigationPrefs::SaveLevelDifficulty(MapsDataBase::currentLevel / 5);
        return MapNavigationPrefs::LoadIsLastPlay() ? StartSelectedLevel() : StartLastLevel();
    };
    toLevel.Begin(std::move(turn), prepare);
}

namespace {

// Common way into rounds that leave the story's saved map and level alone. `begin` runs only in
// the preparation, so a refused call makes no round. True means that the journey has begun, not
// that the round is there; that is for `then` to hear.
bool PlayOutsideStory(const Journey& way, std::function<Round()> begin, int sceneId, Journey::Outcome then = {}) {
    SceneTurn turn = TakeSceneTurn("into a special level");
    if (!turn) return false;
    engine::StartPersistentRoutine(engine::GetPlaceReady(sceneId));
    const auto prepare = [begin = std::move(begin), sceneId] {
        Begin(begin());
        return sceneId;
    };
    way.Begin(std::move(turn), prepare, Journey::NoSteps(), std::move(then));
    return true;
}

// Null if nothing is known of the place.
const GameController* PlaceOf(const BaseEventModeParameters& event) {
    const GameController* const place = engine::Resources::Load<LocationsDataContainersContainer>()->ForEvent(event.eventType, event.location);
    if (!place) engine::Log::Error("{} can't be played there: the location has no settings for it", event.Name());
    return place;
}

}

bool StartGame::PlaySpecialLevel(std::function<Round()> begin, int sceneId, Journey::Outcome then) {
    return PlayOutsideStory(toLevel, std::move(begin), sceneId, std::move(then));
}

bool StartGame::StartTutorialMode(std::function<Round()> begin, int sceneId) {
    return PlayOutsideStory(toTutorialLevel, std::move(begin), sceneId);
}

// The event is captured by reference and read again when the journey prepares, so it must live
// until then. Without settings for the place the answer is false, no turn is taken and `then`
// isn't called.
bool StartGame::PlayEvent(const BaseEventModeParameters& event, Journey::Outcome then) {
    const GameController* const place = PlaceOf(event);
    return place && PlaySpecialLevel([place, &event] { return Round(*place, event); }, event.sceneId, std::move(then));
}

// As in PlayEvent, the event must outlive the preparation. The lambda may be made with a null
// place, since it is only passed on once the place is known to exist.
bool StartGame::StartVIPMode(const BaseEventModeParameters& event, Journey::Outcome then) {
    const GameController* const place = PlaceOf(event);
    const auto begin = [place, &event] { return Round(*place, event, event.GetVIPModeHandler()); };
    return place && PlaySpecialLevel(begin, event.sceneId, std::move(then));
}

void StartGame::PlayDzen() {
    SceneTurn turn = TakeSceneTurn("into a free round");
    if (!turn) return;
    // Sent before the preparation selects a level, so the mode is that of the place current until
    // now.
    engine::Guarded("Analytics", SendDzenAnalytics);
    GetReady(MapNavigationPrefs::LoadSelectedPlayerMap());
    toLevel.Begin(std::move(turn), PrepareFreeRound);
}

void StartGame::PlayDzenWithAuto() {
    // Only tries whether a change is possible: the turn is a temporary that ends with this
    // condition and isn't held while the film runs. The callback has to take a new one, and may
    // fail to.
    if (!TakeSceneTurn("into a free round with a magnet")) return;
    shell::GameADSUtility::TryShowReward([] {
        ApplicationController::BonusMagnetEnable();  // also if the player has begun a round meanwhile
        if (SceneTurn turn = TakeSceneTurn("into a free round with a magnet")) toLevel.Begin(std::move(turn), PrepareFreeRound);
    });
}

void StartGame::LoadComics() {
    if (SceneTurn turn = TakeSceneTurn("to the comics")) toMenu.Begin(std::move(turn), Scene(BuildScenes::Comics));
}

void StartGame::UnloadComics() {
    if (SceneTurn turn = TakeSceneTurn("from the comics")) toMenu.Begin(std::move(turn), Scene(BuildScenes::Start));
}

// Uses the same preparation as the very first game, but as a journey into a level.
void StartGame::UnloadComicsAndActivateLocation() {
    if (SceneTurn turn = TakeSceneTurn("from the comics into the first level")) {
        fromComicsToLevel.Begin(std::move(turn), PrepareFirstLevel);
    }
}

// Buttons call these operations by name from the layout, so a changed name has to be changed there
// too.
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
