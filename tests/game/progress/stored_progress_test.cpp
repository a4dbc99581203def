/*
 * Loads GlobalGameData from Preferences, each time into fresh data from MakeData, as a new start
 * of the game would. What one object has stored, the next one has to find, and in between a case
 * may raise the version, change the goals or add maps. Others lay old or damaged values there
 * before the first load. OpenMaps and OpenLevels turn the result into short lists to compare.
 */
#include "engine/storage/preferences.h"
#include "game/progress/global_game_data.h"
#include "game/services/rs_controller.h"
#include "tests/support/remote_world.h"

using namespace engine;
using namespace game::progress;

namespace {

// So many maps of three levels with four tasks each, all with this goal.
std::unique_ptr<GlobalGameData> MakeData(int maps, int goal = 100, int version = 1) {
    auto data = std::make_unique<GlobalGameData>();
    data->version = version;
    data->actualMapCount = maps;
    data->maps.resize(maps);
    for (MapDesign& map : data->maps) {
        map.levels.resize(3);
        for (LevelDesign& level : map.levels) {
            level.levelTasks.resize(4);
            for (TaskDesign& task : level.levelTasks) task.toFinishScoreTask = goal;
        }
    }
    constexpr game::shell::Locations types[] = {game::shell::Locations::Farm, game::shell::Locations::Town, game::shell::Locations::City,
                                                game::shell::Locations::Forest};
    // Only the first four maps get a type and an entry in the order.
    for (int map = 0; map < std::min(maps, 4); ++map) {
        data->maps[map].locationType = types[map];
        data->displayOrder.push_back(map);
    }
    return data;
}

std::vector<int> OpenMaps(const GlobalGameData& data) {
    std::vector<int> open;
    for (int map = 0; map < data.mapCount(); ++map) {
        if (data.maps[map].isOpen) open.push_back(map);
    }
    return open;
}

// Relies on the three levels that MakeData gives each map.
std::vector<bool> OpenLevels(const MapDesign& map) { return {map.levels[0].isOpen, map.levels[1].isOpen, map.levels[2].isOpen}; }

}

TEST_CASE("The first map is open from the beginning, and who comes from the first versions keeps his own") {
    TestWorld world;
    Preferences::SetInt("City", 1);  // which was the sixth then
    Preferences::SetInt("House", 0);
    Preferences::SetInt("Necro", 1);  // its map isn't there yet
    auto data = MakeData(4);
    data->LoadData(false);
    // City lies at index 2 here, so its old mark opens 2 beside the first map. House was stored as
    // closed, and Necro is none of the four types, so neither opens anything.
    CHECK(OpenMaps(*data) == std::vector{0, 2});
    CHECK(OpenLevels(data->maps[0]) == std::vector{true, false, false});
    CHECK(OpenLevels(data->maps[1]) == std::vector{false, false, false});
    CHECK(Preferences::GetBool("FirstGameStart"));
    CHECK(Preferences::GetInt("TaskDataBaseVersion") == 1);

    // SaveData hasn't been called, so finding the same maps shows that the first load stored them
    // itself.
    auto again = MakeData(4);
    again->LoadData(false);
    CHECK(OpenMaps(*again) == std::vector{0, 2});
    CHECK(OpenLevels(again->maps[2]) == std::vector{true, false, false});
}

TEST_CASE("What was done on a map is there again after a restart") {
    TestWorld world;
    auto data = MakeData(2);
    data->LoadData(false);
    LevelDesign& level = data->maps[0].levels[1];
    // Three of the four tasks, and not in rising order, so that a save which sorted them would be
    // noticed.
    level.playerLevelId = {3, 1, 0};
    level.changeTaskList = {3};
    level.levelTasks[3].currentScoreTask = 42;
    level.levelTasks[1].isRewardGot = true;
    level.isOpen = true;
    data->maps[0].isRewardComplate = true;
    data->SaveData();

    auto again = MakeData(2);
    again->LoadData(false);
    const LevelDesign& read = again->maps[0].levels[1];
    CHECK(read.playerLevelId == std::array{3, 1, 0});
    CHECK(read.changeTaskList == std::vector{3});
    CHECK(read.levelTasks[3].currentScoreTask == 42);
    CHECK(read.levelTasks[1].isRewardGot);
    CHECK_FALSE(read.levelTasks[0].isRewardGot);
    CHECK(again->maps[0].isRewardComplate);
    CHECK(OpenLevels(again->maps[0]) == std::vector{true, true, false});
}

TEST_CASE("When goals change, everybody keeps his share, and what was finished stays so") {
    TestWorld world;
    {
        auto old = MakeData(1, 100, 1);
        old->LoadData(false);
        std::vector<TaskDesign>& tasks = old->maps[0].levels[0].levelTasks;
        tasks[0].currentScoreTask = 50;
        tasks[1].currentScoreTask = 100;
        old->maps[0].levels[2].isOpen = true;
        old->SaveData();
    }
    auto reference = MakeData(1, 100, 1);
    auto data = MakeData(2, 120, 2);
    // The designs with the goals of the saved version, needed to turn 50 of 100 into 60 of 120.
    // This is a plain pointer, so the reference is declared before the data and outlives it.
    data->reference = reference.get();
    data->LoadData(false);
    const std::vector<TaskDesign>& tasks = data->maps[0].levels[0].levelTasks;
    CHECK(tasks[0].currentScoreTask == 60);
    CHECK(tasks[1].currentScoreTask == 120);
    CHECK(tasks[2].currentScoreTask == 0);
    CHECK(OpenMaps(*data) == std::vector{0});
    CHECK(OpenLevels(data->maps[0]) == std::vector{true, false, true});
    CHECK(Preferences::GetInt("TaskDataBaseVersion") == 2);
}

TEST_CASE("Damaged progress costs what can't be read, never the first map") {
    TestWorld world;
    struct Case {
        std::string_view maps;
        std::string_view levels;
    };
    const Case cases[] = {{"no text of ours", "neither"},
                          {"<root><player_position>1</player_position><map_0", ""},
                          {"<root><player_position>1</player_position><map_0 open_map=\"1\"><level0 task_id_0=\"-7\" chan", ""},
                          {"<root><map_0 open_map=\"1\"><level0 change_counter_=\"2000000000\" task_id_0=\"99\"/></map_0></root>", "<"}};
    for (const Case& c : cases) {
        INFO(c.maps);
        Preferences::SetString("DataMaps", c.maps);
        Preferences::SetString("OpenedLevelListXML", c.levels);
        Preferences::SetInt("TaskDataBaseVersion", 1);
        auto data = MakeData(1);
        data->LoadData(false);
        CHECK(OpenMaps(*data) == std::vector{0});
        CHECK(data->maps[0].levels[0].isOpen);
        // The answer doesn't matter, only that the call gets through: ids such as -7 and 99 lie
        // outside the four tasks and would reach past the list if they were used as they are.
        data->maps[0].levels[0].IsFirsTaskComplete();
    }
}

TEST_CASE("A remote order decides which map a new player begins with") {
    RemoteWorld world;
    game::services::RSController::RSFirebaseDoInit();
    struct Case {
        std::string_view order;
        std::vector<int> expected;
    };
    // A piece counts only with its closing underscore, so 3_0 sets just the first place. A place
    // without a usable piece keeps its own index: 9 and x leave 0 and 1. Repeats stay, as in 0, 1,
    // 1, 3, and a fifth piece for four maps is ignored.
    const Case cases[] = {{"3_0_", {3, 0, 2, 3}}, {"3_0", {3, 1, 2, 3}}, {"9_x_1_", {0, 1, 1, 3}}, {"2_1_0_3_1_", {2, 1, 0, 3}}};
    for (const Case& c : cases) {
        INFO(c.order);
        world.Serve(fmt::format("<values locationsOrder=\"{}\"/>", c.order));
        world.FetchAndActivate();
        // Each case needs a player without progress; otherwise the map opened by the case before
        // could still be open.
        Preferences::DeleteAll();
        auto data = MakeData(4);
        data->LoadData(false);
        CHECK(data->displayOrder == c.expected);
        CHECK(OpenMaps(*data) == std::vector{c.expected[0]});
    }
}
