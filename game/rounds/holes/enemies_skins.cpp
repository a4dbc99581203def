#include "game/rounds/holes/enemies_skins.h"

#include "game/shell/extentions.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using skins::BaseSkin;

using Templates = std::vector<engine::Ref<engine::Object>>;

namespace {

constexpr int winsForOwnedLooks = 3;

// Levels that follow each other often share a look.
void AddLooks(const BaseSkin& skin, std::size_t firstLevel, Templates& looks) {
    engine::Ref<engine::Object> last;
    for (std::size_t i = firstLevel; i < skin.levelData.size(); ++i) {
        const engine::Ref<engine::Object>& look = skin.levelData[i].modelTemplate;
        if (look && look != last) looks.push_back(look);
        last = look;
    }
}

}

Templates EnemiesSkins::GetSkinsForRegularEnemies() const {
    Templates looks;
    if (shell::Extentions::WinsCount.Get() < winsForOwnedLooks) {
        // A beginner sees what there is to get: the later looks of all skins.
        for (const BaseSkin& skin : _skinsDataBase.data) AddLooks(skin, skin.levelData.size() / 2, looks);
        return looks;
    }
    for (const BaseSkin& skin : _skinsDataBase.data) {
        if (skin.skinType == skins::SkinType::Opened) AddLooks(skin, 0, looks);
    }
    if (!_skinsDataBase.data.empty()) AddLooks(_skinsDataBase.data.front(), 0, looks);
    return looks;
}

engine::Ref<engine::Object> EnemiesSkins::GetSkinForBossEnemy() const {
    if (_skinsDataBase.data.empty() || _skinsDataBase.data.front().levelData.empty()) return {};
    return _skinsDataBase.data.front().levelData.back().modelTemplate;
}

}
