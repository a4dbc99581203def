/*
 * Makes the assets and components of a round known to the engine by name, and connects the round
 * to code outside it. Names go to two registries, one for asset types and one for component types.
 * The energy and roulette code get functions to call, so they can ask about the current level
 * without including anything from here. One more function clears the played round when the
 * application stops.
 */
#include "game/rounds/food/set_add_booster_gravity.h"
#include "game/rounds/register_rounds.h"

#include "engine/application/application.h"
#include "game/money/game_energy.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/roulette/roulette_controller.h"
#include "game/rounds/action_scene_context.h"
#include "game/rounds/display/register_display.h"
#include "game/rounds/food/foods_system.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/food/obj_score_sound_player.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/check_eat_food.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_camera.h"
#include "game/rounds/holes/hole_label.h"
#include "game/rounds/holes/hole_labels.h"
#include "game/rounds/holes/king_controller.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/player_speed_up.h"
#include "game/rounds/holes/rival_mouth.h"
#include "game/rounds/holes/short_effect.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/holes/too_large.h"
#include "game/rounds/load_menu.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_data.h"
#include "game/rounds/scene_reset_context.h"
#include "game/rounds/scenery/camera_ray.h"
#include "game/rounds/scenery/register_scenery.h"
#include "game/rounds/set_start_params.h"
#include "game/rounds/start_game.h"
#include "game/rounds/tasks/active_task_ui.h"
#include "game/rounds/tasks/game_task_controller.h"

namespace game::rounds {

namespace {

// Outside the story nothing is lost for the level that is chosen on the map.
bool IsNewestLevelPlayed() { return LocalInformation::round.isLevel() && progress::MapsDataBase::IsNewestLevelPlayed(); }

}

// Has to run before the first scene or asset that uses one of these names is read. The order among
// the names themselves carries no meaning.
void RegisterRounds() {
    using engine::ComponentTypes;
    // The round is a static object. Without this its references and its rules would stay until the
    // program destroys its statics, after the application has stopped. What remains is a round
    // without place, parameters or rules.
    engine::Application::onStop.AddFunction(&LocalInformation::round, [] { LocalInformation::round = {}; });
    engine::AssetTypes::Add<DifficultyBase>("DifficultyBase");
    engine::AssetTypes::Add<EventModesContainer>("EventModesContainer");
    engine::AssetTypes::Add<FoodsParameters>("FoodsParameters");
    engine::AssetTypes::Add<GameController>("GameController");
    engine::AssetTypes::Add<LocationsDataContainersContainer>("LocationsDataContainersContainer");
    // The string is what data uses, as in a button's call of "LoadMenu.GoLoadMenu". When a class
    // is renamed its string has to stay, or the data that uses it must change too.
    ComponentTypes::Add<ActionSceneContextOld>("ActionSceneContextOld");
    ComponentTypes::Add<ActiveTaskUI>("ActiveTaskUI");
    ComponentTypes::Add<CameraRay>("CameraRay");
    ComponentTypes::Add<CheckEatFood>("CheckEatFood");
    ComponentTypes::Add<Enemy>("Enemy");
    ComponentTypes::Add<GameManager>("GameManager");
    ComponentTypes::Add<GameTaskController>("GameTaskController");
    ComponentTypes::Add<HoleCamera>("HoleCamera");
    ComponentTypes::Add<HoleLabel>("HoleLabel");
    ComponentTypes::Add<HoleLabels>("HoleLabels");
    ComponentTypes::Add<KingController>("KingController");
    ComponentTypes::Add<LoadMenu>("LoadMenu");
    ComponentTypes::Add<MarkerArrow>("MarkerArrow");
    ComponentTypes::Add<Name>("Name");
    ComponentTypes::Add<ObjScore>("ObjScore");
    ComponentTypes::Add<ObjScoreSoundPlayer>("ObjScoreSoundPlayer");
    ComponentTypes::Add<PlayerClone>("PlayerClone");
    ComponentTypes::Add<PlayerControl>("PlayerControl");
    ComponentTypes::Add<PlayerSpeedUp>("PlayerSpeedUp");
    ComponentTypes::Add<SceneResetContext>("SceneResetContext");
    ComponentTypes::Add<SetAddBoosterGravity>("SetAddBoosterGravity");
    ComponentTypes::Add<SetStartParams>("SetStartParams");
    ComponentTypes::Add<ShortEffect>("ShortEffect");
    ComponentTypes::Add<SpawnPoint>("SpawnPoint");
    ComponentTypes::Add<StartGameOld>("StartGameOld");
    ComponentTypes::Add<SwallowedHole>("SwallowedHole");
    ComponentTypes::Add<TaskView>("TaskView");
    ComponentTypes::Add<RivalMouth>("RivalMouth");
    ComponentTypes::Add<TooLarge>("TooLarge");
    RegisterDisplay();
    RegisterScenery();
    // Only the function's address is stored, so the answer is worked out at each question. With no
    // round, or a free one, isLevel is false and the maps database isn't asked.
    money::GameEnergy::isNewestLevelPlayed = &IsNewestLevelPlayed;
    // Read anew at each call, because the row depends on the current level and on how the player
    // has done there; a number taken here would stay as it was at registration. The question can
    // also write: on a level other than the stored one it sets the personal offset back to 0 and
    // saves it.
    rewards::RouletteController::rewardsMultiplier = [] { return GameDifficulty::GetCurrentGlobalParameters().rewardsMultiplier; };
}

}
