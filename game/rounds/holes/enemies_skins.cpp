#include "game/rounds/holes/enemies_skins.h"

#include "engine/maths/random.h"
#include "game/shell/extentions.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using engine::Object;
using engine::Ref;
using skins::BaseSkin;

namespace {

constexpr int winsForOwnedLooks = 3;

}

// Levels that follow each other often share a look.
void EnemiesSkins::AddLooks(int skin, std::size_t firstLevel, std::vector<Look>& looks) const {
    Ref<Object> last;
    const std::vector<skins::SkinLevel>& levels = _skinsDataBase.data[skin].levelData;
    for (std::size_t i = firstLevel; i < levels.size(); ++i) {
        const Ref<Object>& model = levels[i].modelTemplate;
        if (model && model != last) looks.push_back({model, skin});
        last = model;
    }
}

std::vector<EnemiesSkins::Look> EnemiesSkins::OwnedLooks() const {
    std::vector<Look> looks;
    for (int skin = 0; skin < static_cast<int>(_skinsDataBase.data.size()); ++skin) {
        if (_skinsDataBase.IsOpened(skin)) AddLooks(skin, 0, looks);
    }
    return looks;
}

// What there is to get.
std::vector<EnemiesSkins::Look> EnemiesSkins::LaterLooks() const {
    std::vector<Look> looks;
    for (int skin = 0; skin < static_cast<int>(_skinsDataBase.data.size()); ++skin) {
        AddLooks(skin, _skinsDataBase.data[skin].levelData.size() / 2, looks);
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
    if (shell::Extentions::WinsCount.Get() >= winsForOwnedLooks) draw(OwnedLooks(), isOfNewSkin);
    draw(LaterLooks(), isOfNewSkin);
    draw(LaterLooks(), [&](const Look& look) { return isOfOther(look) && !isWorn(look); });
    draw(LaterLooks(), [&](const Look& look) { return !isWorn(look); });
    draw(LaterLooks(), [](const Look&) { return true; });

    std::vector<Ref<Object>> models;
    for (const Look& look : chosen) models.push_back(look.model);
    return models;
}

Ref<Object> EnemiesSkins::GetSkinForBossEnemy() const {
    for (int skin = 0; skin < static_cast<int>(_skinsDataBase.data.size()); ++skin) {
        const BaseSkin& each = _skinsDataBase.data[skin];
        if (skin != _skinsDataBase.selectedSkin && !each.levelData.empty()) return each.levelData.back().modelTemplate;
    }
    return {};
}

}
