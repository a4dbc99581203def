#pragma once

#include <functional>

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/journey.h"

namespace game::rounds {

class BaseEventModeParameters;
struct Round;

// Takes the game from scene to scene, behind the loading screen: one call for each change. They return at once.
//
// One change at a time. Until the next scene has come, further calls do nothing but a line in the log; while its cover
// still opens, the next change may begin. If a change fails, the log says why and the old scene comes back.
class StartGame {
public:
    inline static engine::Event<int> onSceneLoaded;  // its build index; 2 for the start scene, too

    // From start-up. The steps come first, behind the cover, and may take their time.
    static void LoadStart(engine::Routine subInitialization = Journey::NoSteps());
    static void LoadFirstGameAndStart(engine::Routine subInitialization = Journey::NoSteps());
    static void ReloadStart();

    // To the map.
    static void LoadFirstScene();  // from the title
    static void LoadMapWithLocation();
    static void ReloadMapAndLocationAfterChangeOrientation() { LoadMapWithLocation(); }
    static void LoadMapFromRoulette() { LoadMapWithLocation(); }
    static void ChangeActiveMap(int newMapId, engine::Routine subInitialization = Journey::NoSteps());
    static void UnloadLocation();  // from a round
    static void NextLocation();    // from a round, to the map that was selected in it
    static void UnloadEventMode();

    // Into a round. Without a reward it takes energy to be there.
    static void PlayMatch(bool isReward);
    // Outside the story. `begin` makes the round, once it is its turn. False if another change runs; `then` hears whether the
    // round is there.
    static bool PlaySpecialLevel(std::function<Round()> begin, int sceneId, Journey::Outcome then = {});
    static bool StartTutorialMode(std::function<Round()> begin, int sceneId);  // it isn't backed up
    static bool PlayEvent(const BaseEventModeParameters& event, Journey::Outcome then = {});
    static bool StartVIPMode(const BaseEventModeParameters& event, Journey::Outcome then = {});  // at the event's place
    static void PlayDzen();
    static void PlayDzenWithAuto();  // with a magnet, for a film

    static void LoadComics();
    static void UnloadComics();
    static void UnloadComicsAndActivateLocation();

    // For the steps of the start.
    static void GetReady(int map);                   // makes a place's shapes, while the player waits anyway
    static engine::Routine WaitForConsent();         // a few seconds at most
    static int PrepareLevel(int map, int level);     // makes its round; returns its scene
    static void ShowStartInstead();                  // the change that runs ends there
};

// The same for buttons: <Button> <clicked> <call operation="StartGameOld.LoadFirstScene"/> </clicked> </Button>
class StartGameOld : public engine::Component {
public:
    static void Describe(engine::Fields<StartGameOld>& fields);

    void UnloadLocation() { StartGame::UnloadLocation(); }
    void UnloadEventMode() { StartGame::UnloadEventMode(); }
    void LoadFirstScene() { StartGame::LoadFirstScene(); }
    void PlayDzen() { StartGame::PlayDzen(); }
    void PlayDzenWithAuto() { StartGame::PlayDzenWithAuto(); }
    void LoadMapFromRoulette() { StartGame::LoadMapFromRoulette(); }
    void LoadComics() { StartGame::LoadComics(); }
    void UnloadComics() { StartGame::UnloadComics(); }
};

}
