#include "game/rounds/start_game.h"

#include "engine/scenes/scenes.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_extension.h"
#include "game/shell/application_controller.h"
#include "game/shell/load_screen_link.h"

namespace game::rounds {

using shell::ApplicationController;

void StartGame::LoadFirstGameAndStart(engine::Routine initialization) {
    engine::StartPersistentRoutine(LoadFirstGameProcess(std::move(initialization)));
}

engine::Routine StartGame::LoadFirstGameProcess(engine::Routine initialization) {
    co_await shell::LoadScreenLink::ShowCommand();
    co_await std::move(initialization);
    ApplicationController::isLargeLocation = IsLargeLocation(ApplicationController::gameController->location);
    const int scene = progress::MapsDataBase::GetCurrentMap().sceneId;
    engine::SceneLoad load = engine::Scenes::Load(scene);
    co_await load;
    if (!load.HasFailed()) onSceneLoaded(scene);
}

}
