/*
 * Prepares the shared state of a round twice over: when the level wakes, and again at each reset.
 * Both ways go through BeginRound, which empties that state, and then ShareParts, which enters the
 * level's parts into it; Initialize must have supplied the display and the joysticks before. A
 * reset clears the old round's objects first, as they are found through the state that is about to
 * be emptied. Scenery and camera follow in the second phase of the reset, the camera with the
 * values remembered at the end of its first frame.
 */
#include "game/rounds/set_start_params.h"

#include "engine/drawing/camera.h"
#include "engine/interface/joystick.h"
#include "engine/log/crash_report.h"
#include "engine/maths/random.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/back_button.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/display/restart_controller.h"
#include "game/rounds/game_controller_instance.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/services/rs_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::rounds {

using engine::Ref;
using shell::ApplicationController;

namespace {

// Ends the whole object that carries the component, not the component alone; an empty reference is
// passed over.
template<class T>
void Destroy(const Ref<T>& component) {
    if (component) engine::Destroy(&component->object);
}

}

void SetStartParams::Describe(engine::Fields<SetStartParams>& fields) {
    fields("spawnPoints", &SetStartParams::spawnPoints).Required();
    fields("easySpawnPoints", &SetStartParams::easySpawnPoints);
    fields("addScoreParentGO", &SetStartParams::addScoreParentGO);
    fields("locationGO", &SetStartParams::locationGO).Required();
    fields("rotationsVariants", &SetStartParams::_rotationsVariants).Range(0, 360);
}

void SetStartParams::Initialize(GameActionUI& display, JoystickCanvas& joysticks) {
    actionUI = &display;
    joystickCanvas = &joysticks;
}

void SetStartParams::AwakeActor() {
    BeginRound();
    LocalInformation::spawnPoints.clear();  // those of the level before
    LocalInformation::easySpawnPoints.clear();
    // Children without a SpawnPoint get one here; the easy places below must already have theirs.
    for (engine::Object* place : spawnPoints->Children()) {
        LocalInformation::spawnPoints.push_back(&place->GetOrAdd<SpawnPoint>());
    }
    for (const Ref<engine::Object>& place : easySpawnPoints) {
        LocalInformation::easySpawnPoints.push_back(place->Get<SpawnPoint>());
    }
    ShareParts();
    RotateLocation();
}

// Resets the old state before the controller is set up anew with this object's camera. The seed
// goes into the crash notes, so that a round's random choices can be traced.
void SetStartParams::BeginRound() {
    if (services::RSController::RSGetFirebaseInt("interMode") == 1) shell::GameADSUtility::TryShowInterstitial();
    engine::CrashReport::Note("Seed of the round", std::to_string(engine::Random::Seed()));
    GameControllerInstance::Reset();
    LocalInformation::Reset();
    GameControllerInstance::Init(*object.Get<engine::Camera>());
    ApplicationController::run.backButtonStatus = shell::SystemButtonStatus::Game;
}

// Needed after each BeginRound, since that resets LocalInformation. The rules of the round must be
// there already, because the restart button depends on them.
void SetStartParams::ShareParts() {
    RoundDisplay& display = LocalInformation::display;
    display.mainCanvas = actionUI;
    display.addScoreParentGO = addScoreParentGO;
    display.UIbackButton = &actionUI->pauseButton->object;
    display.UIreloadButton = actionUI->reloadbutton;
    if (display.UIreloadButton) {
        // Restarting is offered for rounds with story tasks while a restart is left, and not in
        // the player's first game.
        const bool isOffered = LocalInformation::round.rules->isHaveStoryTasks() && RestartController::IsHaveRestart();
        display.UIreloadButton->SetActive(isOffered && !shell::UserStatsPrefs::IsFirstGame());
    }
    display.additionalZubos = actionUI->additionalZubos;
    display.joystick = joystickCanvas->joystick;
    LocalInformation::round.gameTaskController = object.Get<GameTaskController>();
    display.levelProgressBarController = actionUI->progressBar;
    LocalInformation::locationGO = locationGO;
}

// Leaves the scenery at its present angle if the place isn't turned, no angles are given or the
// tutorial is played.
void SetStartParams::RotateLocation() {
    const bool isTurned = LocalInformation::round.place->isTurned;
    if (!isTurned || _rotationsVariants.empty() || shell::TutorialController::IsPlayed()) return;
    // The first game begins in the garden that was laid out for it.
    const int degrees = shell::UserStatsPrefs::IsFirstGame() ? _rotationsVariants.front() : engine::Random::Pick(_rotationsVariants);
    locationGO->transform.SetAngles({0, degrees, 0});
}

void SetStartParams::StartActor() { StartRoutine(RememberStart()); }

// Waits for the end of the frame, so that the values include what other parts do to the camera
// while the level starts. PostResetActor puts them back.
engine::Routine SetStartParams::RememberStart() {
    co_await engine::EndOfFrame();
    _startFieldOfView = object.Get<engine::Camera>()->fieldOfView;
    _startCameraPosition = transform.Position();
}

// The order matters: the old objects are destroyed while LocalInformation still lists them, then
// the lists are reset, then the parts are entered again.
void SetStartParams::ResetActor() {
    ClearLastRound();
    BeginRound();
    SpawnPoint::SetEnableState(LocalInformation::spawnPoints, true);
    ShareParts();
    // Either of the two may be missing.
    for (const Ref<engine::Object>& part : {addScoreParentGO, actionUI->labels}) {
        if (part) part->SetActive(true);
    }
}

void SetStartParams::ClearLastRound() {
    // Whoever ends may still write to the lists.
    const std::vector<Ref<engine::Object>> displays = LocalInformation::display.displays;
    const std::vector<Ref<Enemy>> enemies = LocalInformation::round.enemies;
    for (const Ref<engine::Object>& display : displays) engine::Destroy(display.Get());
    Destroy(LocalInformation::player);
    for (const Ref<Enemy>& enemy : enemies) Destroy(enemy);
    if (addScoreParentGO) {
        for (engine::Object* score : addScoreParentGO->Children()) engine::Destroy(score);
    }
}

// Runs after ResetActor, so the turn is decided by the state of the new round. A random angle is
// picked anew each time.
void SetStartParams::PostResetActor() {
    RotateLocation();
    object.Get<engine::Camera>()->fieldOfView = _startFieldOfView;
    transform.SetPosition(_startCameraPosition);
}

}
