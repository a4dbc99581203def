#pragma once

#include <vector>

#include "engine/objects/object.h"

namespace game::skins {
class SkinsDataBase;
}

namespace game::rounds {

// The looks that rivals may wear.
class EnemiesSkins {
public:
    explicit EnemiesSkins(const skins::SkinsDataBase& skins) : _skinsDataBase(skins) {}

    // As many as there are rivals. As long as there are others, none is of the player's skin, and no two are of one skin
    // or alike.
    std::vector<engine::Ref<engine::Object>> GetSkinsForRegularEnemies(int count) const;
    // The one that comes with the selected map, at its best.
    engine::Ref<engine::Object> GetSkinForBossEnemy() const;

private:
    struct Look {
        engine::Ref<engine::Object> model;
        int skin;
    };
    void AddLooks(int skin, std::vector<Look>& looks, int firstLevel = 0, int most = 1000) const;
    std::vector<Look> KnownLooks() const;
    std::vector<Look> LaterLooks() const;

    const skins::SkinsDataBase& _skinsDataBase;
};

}
