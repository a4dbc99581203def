#include "game/rounds/holes/enemies_skins.h"

#include <set>

#include "engine/maths/random.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using engine::Object;
using engine::Ref;
using progress::MapsDataBase;

namespace {

constexpr int winsForKnownLooks = 3;

}

// Levels that follow each other often share a look.
void EnemiesSkins::AddLooks(int skin, std::vector<Look>& looks, int firstLevel, int most) const {
    Ref<Object> last;
    const std::vector<skins::SkinLevel>& levels = _skinsDataBase.data.at(skin).levelData;
    for (int i = firstLevel; i < static_cast<int>(levels.size()) && most > 0; ++i) {
        const Ref<Object>& model = levels[i].modelTemplate;
        if (!model || model == last) continue;
        looks.push_back({model, skin});
        last = model;
        --most;
    }
}

// What the player has met: the skins of finished maps, those that are owned, and a glimpse of the next two to come.
std::vector<EnemiesSkins::Look> EnemiesSkins::KnownLooks() const {
    std::vector<Look> looks;
    std::set<int> finished;
    int glimpse = 2;
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
        const progress::MapData& each = MapsDataBase::GetMap(map);
        if (!_skinsDataBase.Has(each.openedSkin)) continue;
        if (each.IsComplete()) {
            AddLooks(each.openedSkin, looks);
            finished.insert(each.openedSkin);
        } else if (glimpse > 0) {
            AddLooks(each.openedSkin, looks, 0, glimpse--);
        }
    }
    for (int skin = 0; skin < static_cast<int>(_skinsDataBase.data.size()); ++skin) {
        if (_skinsDataBase.IsOpened(skin) && !finished.contains(skin)) AddLooks(skin, looks);
    }
    AddLooks(0, looks);
    return looks;
}

// What there is to get.
std::vector<EnemiesSkins::Look> EnemiesSkins::LaterLooks() const {
    std::vector<Look> looks;
    for (int skin = 0; skin < static_cast<int>(_skinsDataBase.data.size()); ++skin) {
        AddLooks(skin, looks, _skinsDataBase.data[skin].levelCount() / 2);
    }
    return looks;
}

std::vector<Ref<Object>> EnemiesSkins::GetSkinsForRegularEnemies(int count) const {
    std::vector<Look> chosen;
    const auto draw = [&](std::vector<Look> looks, auto isFit) {
        while (static_cast<int>(chosen.size()) < count) {
            std::erase_if(looks, [&](const Look& look) { return !isFit(look); });
            if (looks.empty()) return;
            chosen.push_back(engine::Random::Pick(looks));
        }
    };
    const auto isWorn = [&](const Look& look) { return std::ranges::find(chosen, look.model, &Look::model) != chosen.end(); };
    const auto isOfOther = [&](const Look& look) { return look.skin != _skinsDataBase.selectedSkin; };
    const auto isOfNewSkin = [&](const Look& look) {
        return isOfOther(look) && std::ranges::find(chosen, look.skin, &Look::skin) == chosen.end();
    };
    if (shell::UserStatsPrefs::WinsCount.Get() >= winsForKnownLooks) draw(KnownLooks(), isOfNewSkin);
    draw(LaterLooks(), isOfNewSkin);
    draw(LaterLooks(), [&](const Look& look) { return isOfOther(look) && !isWorn(look); });
    draw(LaterLooks(), [&](const Look& look) { return !isWorn(look); });
    draw(LaterLooks(), [](const Look&) { return true; });

    std::vector<Ref<Object>> models;
    for (const Look& look : chosen) models.push_back(look.model);
    return models;
}

Ref<Object> EnemiesSkins::GetSkinForBossEnemy() const {
    for (int map = MapsDataBase::currentMap; map >= 0; --map) {
        const int skin = MapsDataBase::GetMap(map).openedSkin;
        if (_skinsDataBase.Has(skin)) return _skinsDataBase.data[skin].levelData.back().modelTemplate;
    }
    return _skinsDataBase.data.front().levelData.back().modelTemplate;
}

}
