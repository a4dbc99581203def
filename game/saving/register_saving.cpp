/*
 * Makes the save parameters loadable as an asset and starts periodic saving after the first scene.
 */
#include "game/saving/register_saving.h"

#include "engine/scenes/scenes.h"
#include "game/saving/save_service.h"

namespace game::saving {

void RegisterSaving() {
    engine::AssetTypes::Add<SaveParameters>("SaveParameters");
    engine::Scenes::AfterFirstScene(SaveService::StartSaving);
}

}
