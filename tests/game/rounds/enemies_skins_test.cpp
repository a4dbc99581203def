/*
 * Compares the looks from which rivals are drawn with the skins they belong to, before and after
 * the player's third win. The looks are only templates, so the helpers search the skins' levels to
 * find out whose they are. Names are kept with their repeats, because the pool may hold a look
 * more than once.
 */
#include <set>

#include "game/progress/maps_data_base.h"
#include "game/rounds/holes/enemies_skins.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/skins/skins_data_base.h"
#include "tests/game/rounds/played_round.h"

using game::progress::MapsDataBase;
using game::rounds::EnemiesSkins;

TEST_CASE("A beginner's rivals wear the later looks of all skins; after three wins, what he has met; a boss wears that of the map") {
    PlayedRound game;
    game::skins::SkinsDataBase& skins = *game::shell::ApplicationController::run.skinsData;
    const EnemiesSkins choice(skins);
    // The look must belong to one of the skins: the result of the search is used without a check
    // for the end.
    const auto skinOf = [&](const engine::Ref<engine::Object>& look) {
        const auto wears = [&](const auto& skin) { return std::ranges::count(skin.levelData, look, &game::skins::SkinLevel::modelTemplate) > 0; };
        return std::ranges::find_if(skins.data, wears)->name;
    };
    const auto pool = [&] {
        std::multiset<std::string> names;
        for (const auto& look : choice.GetSkinsForRegularEnemies()) names.insert(skinOf(look));
        return names;
    };
    const auto isFirstLookIn = [&](int skin) {
        return std::ranges::count(choice.GetSkinsForRegularEnemies(), skins.data[skin].levelData.front().modelTemplate) > 0;
    };
    game::shell::UserStatsPrefs::WinsCount.Set(2);
    const std::multiset<std::string> forBeginners = pool();
    // A set drops the repeats, so equal sizes mean that each skin is in the pool.
    CHECK(std::set<std::string>(forBeginners.begin(), forBeginners.end()).size() == skins.data.size());
    CHECK(!isFirstLookIn(0));

    // Two looks of the first map's skin, one of the second's, and the player's own four, once as owned and once for all.
    game::shell::UserStatsPrefs::WinsCount.Set(3);
    std::multiset<std::string> known{"Sparkle", "Sparkle", "Nature"};
    // Four looks, twice each, make 8 entries; with the three above the pool has 11.
    for (int i = 0; i < 8; ++i) known.insert("Violet");
    CHECK(pool() == known);
    CHECK(isFirstLookIn(0));

    CHECK(choice.DrawForRegularEnemies(7).size() == 7);
    MapsDataBase::currentMap = 0;
    CHECK(skinOf(choice.GetSkinForBossEnemy()) == "Sparkle");
    // The player's choice of skin must not change the boss, who goes by the map.
    skins.selectedSkin = 4;
    CHECK(skinOf(choice.GetSkinForBossEnemy()) == "Sparkle");
}
