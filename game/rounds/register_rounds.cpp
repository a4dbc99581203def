#include "game/rounds/register_rounds.h"

#include "game/rounds/action_scene_context.h"
#include "game/rounds/add_score_view.h"
#include "game/rounds/camera_ray.h"
#include "game/rounds/deathmatch_timer.h"
#include "game/rounds/difficulty.h"
#include "game/rounds/enemy.h"
#include "game/rounds/game_controller.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/hole_camera.h"
#include "game/rounds/king_controller.h"
#include "game/rounds/leaderboard_scores.h"
#include "game/rounds/level_progress_bar_controller.h"
#include "game/rounds/next_level_disabler.h"
#include "game/rounds/name.h"
#include "game/rounds/obj_score.h"
#include "game/rounds/player_control.h"
#include "game/rounds/player_speed_up.h"
#include "game/rounds/pvp_points_bar_controller.h"
#include "game/rounds/scene_reset_context.h"
#include "game/rounds/scenery/register_scenery.h"
#include "game/rounds/set_royal_battle_kills.h"
#include "game/rounds/set_start_params.h"
#include "game/rounds/set_task_information.h"
#include "game/rounds/short_effect.h"
#include "game/rounds/shield_timer_view.h"
#include "game/rounds/spawn_point.h"
#include "game/rounds/world_text.h"

namespace game::rounds {

void RegisterRounds() {
    using engine::ComponentTypes;
    engine::AssetTypes::Add<DifficultyBase>("DifficultyBase");
    engine::AssetTypes::Add<GameController>("GameController");
    ComponentTypes::Add<ActionSceneContextOld>("ActionSceneContextOld");
    ComponentTypes::Add<AddScoreView>("AddScoreView");
    ComponentTypes::Add<ChangeLevelProgressBar>("ChangeLevelProgressBar");
    ComponentTypes::Add<CameraCopyFieldOfView>("CameraCopyFieldOfView");
    ComponentTypes::Add<CameraRay>("CameraRay");
    ComponentTypes::Add<CheckEatFood>("CheckEatFood");
    ComponentTypes::Add<DeathmatchTimer>("DeathmatchTimer");
    ComponentTypes::Add<DestroyParticle>("DestroyParticle");
    ComponentTypes::Add<Enemy>("Enemy");
    ComponentTypes::Add<GameManager>("GameManager");
    ComponentTypes::Add<HoleCamera>("HoleCamera");
    ComponentTypes::Add<KingController>("KingController");
    ComponentTypes::Add<LeaderboardScoreLine>("LeaderboardScoreLine");
    ComponentTypes::Add<LeaderboardScores>("LeaderboardScores");
    ComponentTypes::Add<LevelProgressBarController>("LevelProgressBarController");
    ComponentTypes::Add<NextLevelDisabler>("NextLevelDisabler");
    ComponentTypes::Add<Name>("Name");
    ComponentTypes::Add<ObjScore>("ObjScore");
    ComponentTypes::Add<PlayerControl>("PlayerControl");
    ComponentTypes::Add<PlayerSpeedUp>("PlayerSpeedUp");
    ComponentTypes::Add<PvpPointsBarController>("PvpPointsBarController");
    ComponentTypes::Add<ResettableActor>("ResettableActor");
    ComponentTypes::Add<SceneResetContext>("SceneResetContext");
    ComponentTypes::Add<SetRoyalBattleKills>("SetRoyalBattleKills");
    ComponentTypes::Add<SetStartParams>("SetStartParams");
    ComponentTypes::Add<SetTaskInformation>("SetTaskInformation");
    ComponentTypes::Add<ShortEffect>("ShortEffect");
    ComponentTypes::Add<ShieldTimerView>("ShieldTimerView");
    ComponentTypes::Add<SpawnPoint>("SpawnPoint");
    ComponentTypes::Add<WorldText>("WorldText");
    RegisterScenery();
}

}
