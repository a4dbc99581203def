/*
 * Checks the skins' data and the code that reads, unlocks and displays it. The first two tests go
 * through the whole data base, so a skin added or retuned has to keep their rules: unique names,
 * no step backwards between levels, and models that don't mislead about size. The others store odd
 * values, earn stars or format numbers and look at the result. They change the data base that
 * LoadFromResources hands out by reference, so each begins with a world of its own.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/drawing/model.h"
#include "engine/drawing/pit.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/money/stars.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/rules/game_controller.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/shell/names/booster_type.h"
#include "game/shell/run/additional_settings.h"
#include "game/skins/skins_data_base.h"
#include "game/skins/skins_hints_prefs.h"
#include "tests/support/world.h"

using namespace game::skins;
using engine::Preferences;
using game::shell::Locations;

TEST_CASE("Each skin gets better with every level, and names nothing that is named already") {
    TestWorld world;
    game::Register();
    const SkinsDataBase& base = SkinsDataBase::LoadFromResources();
    const auto& maps = game::progress::MapsDataBase::data().maps;
    // Locations and boosters go in first, so a skin can clash with them as well as with another
    // skin.
    std::set<std::string> names;
    for (const auto& [name, location] : NamesOf(Locations{})) names.emplace(name);
    for (const auto& [name, booster] : NamesOf(game::shell::BoosterType{})) names.emplace(name);
    // The loop below indexes by id, so a wrong count has to end the test here.
    REQUIRE(base.data.size() == 19);
    for (int id = 0; id < 19; ++id) {
        const BaseSkin& skin = base.data[id];
        INFO(skin.name);
        CHECK(names.insert(skin.name).second);
        REQUIRE(skin.levelCount() == 8);
        CHECK(skin.GetEvolveLevelId() == 2);
        // The link must hold both ways: the map that the skin names has to name this skin in
        // return.
        if (skin.openLocationOrderId != BaseSkin::noLocation) CHECK(maps.at(skin.openLocationOrderId).openedSkin == id);
        for (int level = 1; level < 8; ++level) {
            const SkinLevel &now = skin.levelData[level], &before = skin.levelData[level - 1];
            CHECK((now.speed >= before.speed && now.size >= before.size && now.time >= before.time && now.reward >= before.reward));
            // Up to level 2 the four common values must grow in sum, and for Frost at every level.
            // For the other skins they may stand still from level 3 on, where the ability has to
            // improve instead.
            if (level < 3 || skin.name == "Frost") {
                CHECK(now.speed + now.size + now.time + now.reward > before.speed + before.size + before.time + before.reward);
                continue;
            }
            const auto rows = skin.ability->GetCharacteristicViewParameters(now.abilityLevel);
            const auto rowsBefore = skin.ability->GetCharacteristicViewParameters(before.abilityLevel);
            bool isBetter = false;
            for (std::size_t i = 0; i < rows.size(); ++i) {
                CHECK(rows[i].value >= rowsBefore[i].value);
                // No row may get worse, and one that gets better is enough.
                isBetter |= rows[i].value > rowsBefore[i].value;
            }
            CHECK(isBetter);
        }
    }
    std::vector<int> order = engine::Resources::Load<game::shell::AdditionalSettingsContainer>()->skinsViewOrder;
    std::ranges::sort(order);
    // Sorted, the list must read 0, 1, 2 and so on to 18: a missing or doubled id shifts the rest
    // and fails. The list is a copy, so sorting leaves the loaded settings as they were.
    for (int id = 0; id < 19; ++id) CHECK(order.at(id) == id);
}

// Below a hole of scale 1, to either side of its middle.
static float WidestModel(const engine::Object& hole) {
    float widest = 0;
    for (engine::Model* const each : hole.GetAllBelow<engine::Model>()) {
        for (const engine::Vertex& vertex : each->GetMesh().vertices) {
            // World positions include the turns and scales of the objects in between, which the
            // mesh alone doesn't know.
            widest = std::max(widest, std::abs(each->transform.ToWorld(vertex.position).x));
        }
    }
    return widest;
}

TEST_CASE("A rival looks as large as she is: neither her skin nor her mouth takes her halfway to the next level's size") {
    TestWorld world;
    game::Register();
    const auto& sizes = engine::Resources::Load<game::rounds::GameController>("LocationControllers/Farm")->levelsLimits;
    // The middle is taken by ratio, not by difference. With limits of 1 and 1.44 it would be 1.2:
    // as many times larger than the first size as the second is than it.
    const float halfway = std::sqrt(sizes[1] / sizes[0]);
    for (const BaseSkin& skin : SkinsDataBase::LoadFromResources().data) {
        // The first and the last level.
        for (const int level : {0, 7}) {
            INFO(skin.name, " ", level);
            engine::Object& rival = engine::Object::Create("Rival");
            rival.Add<engine::Pit>().paleness = 0.65f;
            Instantiate(*skin.levelData[level].modelTemplate, &rival);
            CHECK(WidestModel(rival) < halfway);
            engine::Destroy(&rival);
        }
    }
    // SizeOf gives the full width, while the limit counts from the middle to one side, hence the
    // half.
    for (const char* const mouth : {"holes/teeth", "holes/lips"}) CHECK(engine::Models::SizeOf(mouth).x / 2 < halfway);
}

TEST_CASE("What is stored of skins is read with care") {
    TestWorld world;
    game::Register();
    Preferences::SetBool("DataSkins", true);
    Preferences::SetInt("selected", 5);  // isn't owned
    // No kind of skin has this number, so the skin keeps the kind it had.
    Preferences::SetInt("Opened4", 17);
    Preferences::SetInt("Opened6", 0);
    // Far above the eight levels there are, so it is brought down to the last, 7.
    Preferences::SetInt("Level6", 99);
    SkinsDataBase& base = SkinsDataBase::LoadFromResources();
    base.LoadData();
    CHECK(base.selectedSkin == 0);
    CHECK(base.data[4].skinType == SkinType::Stars);
    CHECK(base.data[6].level == 7);
    // Neither id exists. Both calls must pass without effect, and the count below stays at 2.
    base.OpenSkin(250);
    base.CloseSkin(-1);
    CHECK(base.GetOpenedCount() == 2);
}

TEST_CASE("Nine stars put Sparkle on sale, and mark it as new") {
    TestWorld world;
    game::Register();
    SkinsDataBase& base = SkinsDataBase::LoadFromResources();
    game::money::Stars::global->Add(8);
    base.CheckStarsToUnlockSkins();
    CHECK(base.data[4].skinType == SkinType::Stars);
    // The ninth star makes the difference: with eight, the same check left the skin as it was.
    game::money::Stars::global->Add(1);
    base.CheckStarsToUnlockSkins();
    CHECK(base.data[4].skinType == SkinType::Buy);
    CHECK(SkinsHintsPrefs::LoadNewSkinActive());
    CHECK(SkinsHintsPrefs::LoadCardHintActive(4));
}

TEST_CASE("Numbers of skins are short, and tell only a difference that can be read") {
    using game::screens::SkinStat;
    struct Case {
        float current, delta;
        bool withPlus, isMax;
        const char* text;
    };
    // Two decimals at most, and 0.125 lies exactly between two of them: it goes to the even digit,
    // 0.12, as 0.375 goes to 0.38. A difference of 0.004 would read as 0, so it is left out.
    const Case cases[] = {{0.125f, 0, true, false, "0.12"},
                          {0.375f, 0.004f, true, false, "0.38"},
                          {0.4f, 0.2f, true, false, "0.4 (<color=#93f500>+0.2</color>)"},
                          {0.3f, 1, false, true, "0.3 (<color=#93f500>max 1</color>)"}};
    for (const Case& c : cases) CHECK(SkinStat::NumbersText(c.current, c.delta, c.withPlus, c.isMax) == c.text);
    // The unit follows both numbers.
    CHECK(SkinStat::NumbersText(0, 1, true, false, "%") == "0% (<color=#93f500>+1%</color>)");
}
