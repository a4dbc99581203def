/*
 * Enters the skins' assets and components under their names and ties skins to progress: it
 * supplies a lookup for skin names and puts a skin on sale when its map is completed.
 */
#include "game/skins/register_skins.h"

#include "engine/application/shared_state.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"
#include "game/skins/legacy_skins.h"
#include "game/skins/skin_color.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

namespace game::skins {

namespace {

// An id outside the list gives an empty name, so callers needn't check the range first.
std::string SkinNamed(int skinId) {
    const std::vector<BaseSkin>& skins = engine::Resources::Load<SkinsDataBase>()->data;
    return skinId >= 0 && skinId < static_cast<int>(skins.size()) ? skins[skinId].name : "";
}

// A finished map puts its skin on sale.
struct SkinsOfMaps {
    void OnComplete(int map) { SkinsDataBase::LoadFromResources().OpenSkinInLocation(map); }
};
engine::SharedState<SkinsOfMaps> skinsOfMaps;

}

void RegisterSkins() {
    engine::AssetTypes::Add<LegacySkinsBase>("LegacySkinsBase");
    engine::AssetTypes::Add<SkinsDataBase>("SkinsDataBase");
    engine::ComponentTypes::Add<SkinColor>("SkinColor");
    engine::ComponentTypes::Add<SkinView>("SkinView");
    progress::TaskNameConnector::skinNamed = &SkinNamed;
    progress::MapsDataBase::onComplete.Add(&*skinsOfMaps, &SkinsOfMaps::OnComplete);
}

}
