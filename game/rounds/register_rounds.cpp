#include "game/rounds/register_rounds.h"

#include "game/rounds/game_controller.h"
#include "game/rounds/scene_reset_context.h"
#include "game/rounds/spawn_point.h"

namespace game::rounds {

void RegisterRounds() {
    engine::AssetTypes::Add<GameController>("GameController");
    engine::ComponentTypes::Add<ResettableActor>("ResettableActor");
    engine::ComponentTypes::Add<SpawnPoint>("SpawnPoint");
}

}
