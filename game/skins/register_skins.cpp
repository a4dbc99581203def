#include "game/skins/register_skins.h"

#include "game/progress/task_name_connector.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

namespace game::skins {

namespace {

std::string SkinNamed(int skinId) {
    const std::vector<BaseSkin>& skins = engine::Resources::Load<SkinsDataBase>()->data;
    return skinId >= 0 && skinId < static_cast<int>(skins.size()) ? skins[skinId].name : "";
}

}

void RegisterSkins() {
    engine::AssetTypes::Add<SkinsDataBase>("SkinsDataBase");
    engine::ComponentTypes::Add<SkinView>("SkinView");
    progress::TaskNameConnector::skinNamed = &SkinNamed;
}

}
