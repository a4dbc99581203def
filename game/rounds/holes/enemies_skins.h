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
    using Looks = std::vector<engine::Ref<engine::Object>>;

    explicit EnemiesSkins(const skins::SkinsDataBase& skins) : _skinsDataBase(skins) {}

    Looks DrawForRegularEnemies(int count) const;  // one for each of so many rivals; several may wear the same
    Looks GetSkinsForRegularEnemies() const;       // from which they are drawn: what is in it more often is seen more often
    // The one that comes with the selected map, at its best.
    engine::Ref<engine::Object> GetSkinForBossEnemy() const;

private:
    void AddLooks(int skin, Looks& looks, int firstLevel = 0, int most = 1000) const;

    const skins::SkinsDataBase& _skinsDataBase;
};

}
