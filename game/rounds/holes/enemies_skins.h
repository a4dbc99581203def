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

    // Some may be there twice, and are drawn more often.
    std::vector<engine::Ref<engine::Object>> GetSkinsForRegularEnemies() const;
    engine::Ref<engine::Object> GetSkinForBossEnemy() const;

private:
    const skins::SkinsDataBase& _skinsDataBase;
};

}
