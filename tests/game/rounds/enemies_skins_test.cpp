#include <set>

#include "game/progress/maps_data_base.h"
#include "game/rounds/holes/enemies_skins.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/skins/skins_data_base.h"
#include "tests/game/rounds/played_round.h"

using game::rounds::EnemiesSkins;
using game::shell::ApplicationController;

TEST_CASE("Seven rivals wear seven skins, none of them the player's; the boss wears that of the map") {
    PlayedRound game;
    game::skins::SkinsDataBase& skins = *ApplicationController::run.skinsData;
    const auto skinOf = [&](const engine::Ref<engine::Object>& look) {
        const auto wears = [&](const auto& skin) { return std::ranges::count(skin.levelData, look, &game::skins::SkinLevel::modelTemplate) > 0; };
        return std::ranges::find_if(skins.data, wears)->name;
    };
    for (const int wins : {0, 3}) {
        game::shell::UserStatsPrefs::WinsCount.Set(wins);
        for (int round = 0; round < 10; ++round) {
            std::set<std::string> worn{"Violet"};
            for (const auto& look : EnemiesSkins(skins).GetSkinsForRegularEnemies(7)) worn.insert(skinOf(look));
            CHECK(worn.size() == 8);
        }
    }
    game::progress::MapsDataBase::currentMap = 0;
    CHECK(skinOf(EnemiesSkins(skins).GetSkinForBossEnemy()) == "Sparkle");
    skins.selectedSkin = 4;
    CHECK(skinOf(EnemiesSkins(skins).GetSkinForBossEnemy()) == "Sparkle");
}
