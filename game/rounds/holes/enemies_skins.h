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
    engine::Ref<engine::Object> GetSkinForBossEnemy() const;

private:
    struct Look {
        engine::Ref<engine::Object> model;
        int skin;
    };
    void AddLooks(int skin, std::size_t firstLevel, std::vector<Look>& looks) const;
    std::vector<Look> OwnedLooks() const;
    std::vector<Look> LaterLooks() const;

    const skins::SkinsDataBase& _skinsDataBase;
};

}
