#include "game/rounds/holes/enemies_skins.h"

#include <algorithm>
#include <set>

#include "engine/maths/random.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using engine::Object;
using engine::Ref;
using progress::MapsDataBase;

// Levels that follow each other often share a look.
void EnemiesSkins::AddLooks(int skin, Looks& looks, int firstLevel, int most) const {
    Ref<Object> last;
    const std::vector<skins::SkinLevel>& levels = _skinsDataBase.data.at(skin).levelData;
    for (int i = firstLevel; i < static_cast<int>(levels.size()) && most > 0; ++i) {
        const Ref<Object>& model = levels[i].modelTemplate;
        if (!model || model == last) continue;
        looks.push_back(model);
        last = model;
        --most;
    }
}

EnemiesSkins::Looks EnemiesSkins::GetSkinsForRegularEnemies() const {
    constexpr int winsForKnownLooks = 3;
    const int skins = static_cast<int>(_skinsDataBase.data.size());
    Looks looks;
    // A beginner sees what there is to get.
    if (shell::UserStatsPrefs::WinsCount.Get() < winsForKnownLooks) {
        for (int skin = 0; skin < skins; ++skin) AddLooks(skin, looks, _skinsDataBase.data[skin].levelCount() / 2);
        return looks;
    }
    // Later it is what the player has met: a glimpse of the next two to come, the skins of finished maps, and those that are owned.
    std::set<int> finished;
    int glimpse = 2;
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
        const progress::MapData& each = MapsDataBase::GetMap(map);
        if (!_skinsDataBase.Has(each.openedSkin)) continue;
        if (each.isOpen && each.IsComplete()) finished.insert(each.openedSkin);
        else if (glimpse > 0) AddLooks(each.openedSkin, looks, 0, glimpse--);
    }
    for (const int skin : finished) AddLooks(skin, looks);
    for (int skin = 0; skin < skins; ++skin) {
        if (_skinsDataBase.IsOpened(skin) && !finished.contains(skin)) AddLooks(skin, looks);
    }
    AddLooks(0, looks);
    return looks;
}

EnemiesSkins::Looks EnemiesSkins::DrawForRegularEnemies(int count) const {
    const Looks all = GetSkinsForRegularEnemies();
    const int last = static_cast<int>(all.size()) - 1;  // stays out, unless it is the only one
    Looks drawn;
    for (int i = 0; i < count; ++i) drawn.push_back(all.at(engine::Random::Int(0, std::max(last, 1))));
    return drawn;
}

Ref<Object> EnemiesSkins::GetSkinForBossEnemy() const {
    for (int map = MapsDataBase::currentMap; map >= 0; --map) {
        const int skin = MapsDataBase::GetMap(map).openedSkin;
        if (_skinsDataBase.Has(skin)) return _skinsDataBase.data[skin].levelData.back().modelTemplate;
    }
    return _skinsDataBase.data.front().levelData.back().modelTemplate;
}

}
