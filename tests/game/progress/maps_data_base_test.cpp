/*
 * Checks how maps follow each other, where "Play" leads, what places cost and what happens when
 * one is opened or completed. The first cases build a small GlobalGameData by hand and either hand
 * it to Resources, where MapsDataBase finds it, or question it directly. Those on RewardWorld win
 * levels by SelectLevel and then CompleteTask, which works on the level selected last. Positions
 * are kept in Preferences, so odd values are written there, too.
 */
#include "game/progress/maps_data_base.h"

#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/money/stars.h"
#include "game/progress/locations_warnings_prefs.h"
#include "game/progress/map_hard_cost.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/rounds/rules/locations_data.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/application_controller.h"
#include "tests/game/rewards/reward_world.h"

using namespace engine;
using namespace game::progress;
using game::shell::Locations;

TEST_CASE("Special maps stand outside the order in which locations follow each other") {
    TestWorld world;
    game::Register();
    auto made = std::make_unique<GlobalGameData>();
    // Five maps are designed but four are in play, so House at index 4 gets no index below.
    made->actualMapCount = 4;
    for (const Locations location : {Locations::Farm, Locations::Paris, Locations::Town, Locations::Winter, Locations::House}) {
        MapDesign& map = made->maps.emplace_back();
        map.locationType = location;
        map.levels.resize(2);
    }
    // Leaves Farm at 0 and Town at 2 as the common maps. From 0 the next one is therefore 2, and
    // from 2 there is none, as 3 is special and 4 is out of play.
    made->maps[1].cardType = made->maps[3].cardType = LocationsCardsDisplayType::Special;
    Resources::Add("GlobalData", std::move(made));

    CHECK(MapsDataBase::TryGetNextMapId(0) == 2);
    CHECK_FALSE(MapsDataBase::TryGetNextMapId(2));  // the last one isn't in play yet
    CHECK(MapsDataBase::TryGetNextLockedCommonMapID() == 2);
    CHECK(MapsDataBase::GetMapIndex(Locations::Winter) == 3);
    CHECK(MapsDataBase::GetMapIndex(Locations::House) == -1);

    MapsDataBase::SelectLevel(2, 7);
    CHECK(MapsDataBase::currentLevel == 0);
    CHECK(MapsDataBase::GetNextLevelId(0) == 1);
    CHECK_FALSE(MapsDataBase::GetNextLevelId(1));
    for (const int outside : {-1, 4}) {
        MapsDataBase::SelectLevel(outside, 0);
        CHECK(MapsDataBase::currentMap == 0);
    }

    MapsDataBase::SelectMap(2);
    CHECK(Preferences::GetString("CurrentLocation") == "Town");
}

TEST_CASE("A map without a scene or settings is reported before anybody opens it") {
    TestWorld world;
    game::Register();
    GlobalGameData data;
    data.actualMapCount = 2;
    data.maps.resize(3);
    data.maps[1].locationType = Locations::Necro;
    data.maps[1].sceneId = data.maps[2].sceneId = 999;
    std::vector<std::string> problems;
    data.Validate(problems);
    game::rounds::LocationsDataContainersContainer settings;
    // Adds to the same list, so the order counts: its complaint can stand second only if the
    // designs gave exactly one before it.
    settings.Validate(problems);
    REQUIRE(problems.size() >= 2);  // the third map isn't in play yet
    CHECK(problems[0].find("Necro has scene 999") != std::string::npos);
    CHECK(problems[1] == "Farm has no settings");
}

TEST_CASE("Prices of locations come from the remote text, or all from the game") {
    using Prices = std::vector<MapHardCostData>;
    TestWorld world;
    // Town comes first here, but Farm in the merged result: places named in the text lead, and
    // those it leaves out follow with their usual price. One unreadable price, unknown place or
    // cut-off text drops the whole text, even a good Farm price of 10.
    const Prices usual{{Locations::Town, 20}, {Locations::Farm, 5}};
    struct Case {
        std::string_view text;
        Prices expected;
    };
    const Case cases[] = {{"", usual},
                          {"<p><Farm price=\"10\"/></p>", {{Locations::Farm, 10}, {Locations::Town, 20}}},
                          {"<p><Farm price=\"10\"/><Town price=\"much\"/></p>", usual},
                          {"<p><Farm price=\"10\"/><Atlantis price=\"1\"/></p>", usual},
                          {"<p><Farm price=\"10\"", usual}};
    for (const Case& c : cases) {
        INFO(c.text);
        CHECK(GetMapHardCost(c.text, usual) == c.expected);
    }
}

TEST_CASE_FIXTURE(RewardWorld, "A place that testers complete has all its stars, and no more") {
    MapData& farm = MapsDataBase::GetMap(0);
    int open = 10;  // tasks; the player has 40 stars, more than the 35 that the others are worth
    for (int level = 0; level < farm.levelsCount(); ++level) {
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            // Counts down before it compares, so the first ten slots see 9 to 0 and stay open, and
            // the eleventh is the first to be completed.
            if (--open < 0) farm.GetLevel(level).GetActiveTask(slot)->isCompleted = true;
        }
    }
    farm.completeTasksCount.Set(40);
    game::money::Stars::global->Set(40);
    // The second pass has nothing left to add. Ten more on top of 40 would make 50, so the count
    // has to be brought to the 45 tasks of the place.
    for (int i = 0; i < 2; ++i) {
        MapsDataBase::CompleteLocation(0);
        CHECK(game::money::Stars::global->count() == 45);
        CHECK(farm.completeTasksCount == 45);
        CHECK(farm.GetLevel(14).isOpen);
    }
}

TEST_CASE_FIXTURE(RewardWorld, "New players are followed until they have won sixteen levels") {
    MapsDataBase::OpenMap(0);
    MapsDataBase::OpenMap(1);
    for (int won = 1; won <= 16; ++won) {
        CHECK(game::services::AnalyticsTutorial::isActive());
        // Wins 1 to 15 take levels 0 to 14 of the first map; the sixteenth takes level 0 of the
        // second, as 15 % 15 is 0.
        MapsDataBase::SelectLevel(won <= 15 ? 0 : 1, (won - 1) % 15);
        MapsDataBase::CompleteTask(0);
    }
    CHECK_FALSE(game::services::AnalyticsTutorial::isActive());
}

TEST_CASE_FIXTURE(RewardWorld, "\"Play\" leads to an open level: the first that isn't won, from the one on that was played last") {
    const auto leadsTo = [](int map, int level) {
        CHECK(MapsDataBase::GetMapToPlay() == map);
        CHECK(MapsDataBase::GetLevelToPlay(map) == level);
    };
    const auto win = [](int map, int level) {
        MapsDataBase::SelectLevel(map, level);
        MapsDataBase::CompleteTask(0);
    };
    leadsTo(0, 0);
    win(0, 0);
    leadsTo(0, 1);
    win(0, 5);  // of the second row, which is open from the beginning
    leadsTo(0, 6);

    // A star of that win opens a place: it goes on there, not at the sixth level of a town that nobody has seen.
    game::money::Stars::global->Set(12);
    MapsDataBase::CheckStarsForNextMaps();
    leadsTo(1, 0);

    // Another try in the round that has opened it wins, after all.
    win(0, 6);
    leadsTo(0, 7);
    // Choosing a map drops the level played last, so the search starts at the front: 0 is won, and
    // 1 comes before the won 5 and 6.
    MapsDataBase::SelectMap(0);  // somebody comes back to it, or begins it anew
    leadsTo(0, 1);
    CHECK(MapNavigationPrefs::LoadSelectedPlayerLevel() == 1);  // the title's "Play"

    // An older save may have noted a closed level, and the player may have won one.
    MapsDataBase::SelectMap(1);
    Preferences::SetInt("LastPlayerLevel", 12);
    leadsTo(1, 0);
    win(1, 11);
    CHECK(MapsDataBase::GetMap(1).IsLevelOpen(11));
    CHECK_FALSE(MapsDataBase::GetMap(1).IsLevelOpen(13));
    Preferences::SetInt("SelectedPlayerMap", 9);
    CHECK(MapsDataBase::GetMap(MapsDataBase::GetMapToPlay()).isOpen);
    // Rows run from 0 to 2, so each of these lies outside. The huge ones would overflow an int if
    // multiplied by the five levels of a row.
    for (const int row : {-1'000'000'000, -1, 3, 1'000'000'000}) {
        Preferences::SetInt("LevelDifficultyData", row);
        CHECK(MapsDataBase::GetLevelToPlay(0) == 1);
    }
    MapNavigationPrefs::SaveIsClosedMap(true);
    CHECK(MapNavigationPrefs::LoadIsClosedMap());
    MapNavigationPrefs::SaveSelectedPlayerMap(0);
    CHECK_FALSE(MapNavigationPrefs::LoadIsClosedMap());
}

TEST_CASE_FIXTURE(RewardWorld, "A place that opens is marked as new before anybody hears of it") {
    MapData& place = MapsDataBase::GetMap(3);
    REQUIRE_FALSE(place.isOpen);
    struct Door {
        // Reads the stored mark at the moment of the change; a check after the call couldn't tell
        // a mark that was set too late.
        void OnOpened(bool) { isMarked = LocationsWarningsPrefs::LoadNewLocationWarning(3); }
        bool isMarked = false;
    } door;
    place.isOpen.onChange.Add(&door, &Door::OnOpened);
    MapsDataBase::OpenPurchasedLocation(3);
    CHECK(door.isMarked);
    // The door is a local and dies before the fixture's world, so a listener left here would point
    // at nothing.
    place.isOpen.onChange.Remove(&door, &Door::OnOpened);
}
