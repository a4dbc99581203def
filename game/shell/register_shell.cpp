#include "game/shell/register_shell.h"

#include "game/shell/additional_settings.h"
#include "game/shell/audio_system.h"
#include "game/shell/back_button.h"
#include "game/shell/prefabs_container.h"
#include "game/shell/scenes_loader.h"
#include "game/shell/sounds_container.h"

namespace game::shell {

void RegisterShell() {
    engine::AssetTypes::Add<AdditionalSettingsContainer>("AdditionalSettingsContainer");
    engine::AssetTypes::Add<PrefabsContainer>("PrefabsContainer");
    engine::AssetTypes::Add<SoundsContainer>("SoundsContainer");
    engine::ComponentTypes::Add<BackButtonExecutor>("BackButtonExecutor");
    engine::ComponentTypes::Add<BackButtonListener>("BackButtonListener");
    engine::ComponentTypes::Add<BackMusicController>("BackMusicController");
    engine::ComponentTypes::Add<SceneAudioSystem>("SceneAudioSystem");
    engine::ComponentTypes::Add<ScenesLoader>("ScenesLoader");
}

}
