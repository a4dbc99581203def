/*
 * Brings up a level's parts in a fixed order. OnStarted runs AwakeContext at once, which gathers
 * the food and wakes the parts, and then starts StartContext, which waits for the end of the frame
 * before it starts them. So a part may rely in its StartActor on the others having been woken.
 */
#include "game/rounds/action_scene_context.h"

#include "engine/drawing/camera.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/back_button.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_speed_up.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scene_reset_context.h"
#include "game/rounds/scenery/camera_ray.h"
#include "game/rounds/set_start_params.h"
#include "game/services/analytics_tutorial.h"

namespace game::rounds {

void ActionSceneContextOld::Describe(engine::Fields<ActionSceneContextOld>& fields) {
    fields("gameManager", &ActionSceneContextOld::_gameManager).Required();
    // May be left empty in the scene, so StartContext checks it.
    fields("cameraRay", &ActionSceneContextOld::_cameraRay);
    fields("mainCamera", &ActionSceneContextOld::_mainCamera).Required();
    fields("setStartParams", &ActionSceneContextOld::_setStartParams).Required();
    fields("sceneResetContext", &ActionSceneContextOld::_sceneResetContext).Required();
    fields("actionUIInitializer", &ActionSceneContextOld::_actionUIInitializer).Required();
}

void ActionSceneContextOld::OnStarted() {
    AwakeContext();
    StartRoutine(StartContext());
}

void ActionSceneContextOld::AwakeContext() {
    std::vector<ObjScore*> food = _sceneResetContext->object.GetAllBelow<ObjScore>(true);
    BaseGameModeHandler* const mode = LocalInformation::round.rules.get();
    // A mode that implements the command may change the list before the handler is built from it.
    // For other modes the cast gives null and the list stays as it was.
    if (auto* command = dynamic_cast<IFoodPreInitCommand*>(mode)) food = command->FoodPreInitCommand(std::move(food));
    _foodHandler.emplace(food);
    // Wakes before the AddParent calls, which ask it for its canvases.
    _actionUIInitializer->AwakeActor();
    _sceneResetContext->AwakeActor();
    _sceneResetContext->AddParent(_actionUIInitializer->joystickCanvasInstance().object);
    _sceneResetContext->AddParent(_actionUIInitializer->gameActionUIInstance().object);

    _gameManager->SetMainCamera(*_mainCamera);
    _gameManager->AwakeActor();
    _setStartParams->AwakeActor();  // begins the round's state: whatever is in there comes later
    _foodHandler->AwakeActor();

    _actionUIInitializer->gameActionUIInstance().pauseButton->ConnectManager(*_gameManager);
}

engine::Routine ActionSceneContextOld::StartContext() {
    // Until here the parts are awake but not started, so code that runs earlier in this frame
    // can't count on anything from StartActor.
    co_await engine::EndOfFrame();
    _gameManager->StartActor();
    if (_cameraRay) _cameraRay->StartActor();
    _setStartParams->StartActor();
    _foodHandler->StartActor();
    _actionUIInitializer->joystickCanvasInstance().playerSpeedUp->StartActor();
    _sceneResetContext->StartActor();
    _actionUIInitializer->gameActionUIInstance().pauseButton->StartActor();
    services::AnalyticsTutorial::Send("Location_load_complete_tutorial");
}

}
