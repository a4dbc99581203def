#include "game/saving/register_saving.h"

#include "engine/scenes/scenes.h"
#include "engine/services/games_platform_local.h"
#include "game/saving/save_service.h"

namespace game::saving {

void RegisterSaving() {
    engine::AssetTypes::Add<SaveParameters>("SaveParameters");
    engine::AssetTypes::Add<engine::LocalGamesPlatform::Settings>("LocalGamesPlatform");
    engine::Scenes::AfterFirstScene(SaveService::StartSaving);
}

}
