#include "game/skins/register_skins.h"

#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

namespace game::skins {

void RegisterSkins() {
    engine::AssetTypes::Add<SkinsDataBase>("SkinsDataBase");
    engine::ComponentTypes::Add<SkinView>("SkinView");
}

}
