/*
 * Checks which boosters are chosen and which are open: how both are read back from the
 * preferences, how stars open more, what an upgrade keeps, and what stands in for a closed one. A
 * case makes a TestWorld and calls game::Register before it turns to the controller. The
 * controller is used through static members, so a case stores or loads what it needs first.
 */
#include "game/boosters/boosters_controller.h"

#include <doctest/doctest.h>

#include "engine/storage/preferences.h"
#include "game/boosters/booster_parameters.h"
#include "game/game.h"
#include "game/money/stars.h"
#include "tests/support/world.h"

using namespace game::boosters;
using engine::Preferences;

TEST_CASE("Three boosters fit, and a stored choice is read with care") {
    using enum BoosterType;
    struct Case {
        const char* stored;
        std::vector<BoosterType> chosen;
    };
    // Names that can't be used are passed over, a name given twice counts once, and reading stops
    // at three, so Clone falls off the end of the last case.
    const Case cases[] = {{"", {}},
                          {"Killer_Speed_Nonsense_SuperMagnet", {Speed}},
                          {"Magneto_Magneto_HoleRain", {Magneto, HoleRain}},
                          {"Speed_Freeze_Magneto_Clone", {Speed, Freeze, Magneto}}};
    for (const Case& c : cases) {
        INFO(c.stored);
        TestWorld world;
        game::Register();
        Preferences::SetString("ActiveBoosters", c.stored);
        CHECK(BoostersController::chosenBoostersList() == c.chosen);
    }
    TestWorld world;
    game::Register();
    // The fourth choice pushes out the oldest, Speed. A stored list that is too long loses its
    // last names instead.
    for (const BoosterType type : {Speed, Freeze, Magneto, Clone}) BoostersController::ChooseBooster(type);
    CHECK(Preferences::GetString("ActiveBoosters") == "Freeze_Magneto_Clone");
    BoostersController::UnChooseBooster(Magneto);
    CHECK(Preferences::GetString("ActiveBoosters") == "Freeze_Clone");
}

TEST_CASE("Stars open boosters once, and each fills a free place") {
    using enum BoosterType;
    TestWorld world;
    game::Register();
    BoostersController::LoadBoostersData(false);
    CHECK(BoostersController::IsBoosterOpened(Magneto));
    CHECK_FALSE(BoostersController::IsBoosterOpened(Speed));
    std::vector<BoosterType> opened;
    // The world's address serves as the key under which the function is removed below. That has to
    // happen before the case ends, since the function writes to a local vector.
    BoostersController::boosterOpened.AddFunction(&world, [&](BoosterType type) { opened.push_back(type); });
    game::money::Stars::global->Set(20);
    BoostersController::UnlockBoosters();
    // The second call has the same stars to go by and must not announce anything again.
    BoostersController::UnlockBoosters();
    CHECK(opened == std::vector{Speed, Freeze});
    // Both took a free place in the order in which they were opened. Magneto was open already and
    // isn't chosen by that.
    CHECK(BoostersController::chosenBoostersList() == opened);
    BoostersController::boosterOpened.RemoveAllOf(&world);

    // A record that can't be read counts as none, and what was announced isn't believed.
    struct Case {
        const char* stored;
        bool isFreezeOpen, isMagnetoOpen;
    };
    // The first has a single record although its count says 9; it is read, and Freeze, which it
    // doesn't cover, is closed. The other two can't be read, and there Freeze is open, with the
    // stars still at 20.
    const Case cases[] = {{R"(<Boosters count="9"><Booster_0 is_open="1" is_need_warning="0"/></Boosters>)", false, true},
                          {R"(<Boosters count="1"><Booster_0 is_open="much" is_need_warning="0"/></Boosters>)", true, true},
                          {"<Boosters", true, true}};
    for (const Case& c : cases) {
        INFO(c.stored);
        Preferences::SetString("BoostersDataBase", c.stored);
        BoostersController::LoadBoostersData(false);
        CHECK(BoostersController::IsBoosterOpened(Freeze) == c.isFreezeOpen);
        CHECK(BoostersController::IsBoosterOpened(Magneto) == c.isMagnetoOpen);
    }
}

TEST_CASE("Who had all boosters before stars opened any keeps them") {
    using game::boosters::BoostersMigration;
    TestWorld world;
    game::Register();
    // The first load counts as an upgrade and opens everything. The second doesn't, and must still
    // find Clone open.
    for (const bool isUpgradeApp : {true, false, true}) {  // launch after launch
        BoostersMigration::LoadBoostersData(isUpgradeApp);
        CHECK(BoostersController::IsBoosterOpened(BoosterType::Clone));
    }
    // With nothing stored, the first launch is that of a new player. The upgrade after it must not
    // be taken for one from the days when all boosters were open.
    Preferences::DeleteAll();
    for (const bool isUpgradeApp : {false, true}) {
        BoostersMigration::LoadBoostersData(isUpgradeApp);
        CHECK(!BoostersController::IsBoosterOpened(BoosterType::Clone));
    }
}

TEST_CASE("What stands in for a closed booster is open from the start") {
    using enum BoosterType;
    TestWorld world;
    game::Register();
    BoostersController::LoadBoostersData(false);
    const auto* const swaps = engine::Resources::Load<BoostersUpdateParameters>();
    REQUIRE(swaps);
    for (const BoosterType type : {Clone, Autoplay, Vampire, Immortal, EnemyRadar, RewardUp, Freeze, Speed}) {
        BoosterType given{};
        CHECK(swaps->TryGetSwapConfig(type, given));
        // Magneto is open without any stars, as the case on stars checks, so the swap never leads
        // to another closed booster.
        CHECK(given == Magneto);
    }
}
