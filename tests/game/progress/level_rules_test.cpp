/*
 * Checks the rules by which levels get their tasks: that a renewed map asks for something else,
 * that the same three tasks don't come too often over all maps, and that Validate reports what
 * can't be won. SetOf gives a level's tasks in a group as text, so sets can be compared and
 * counted. The last test spoils the loaded data step by step, and Problems gives back the messages
 * after each step.
 */
#include "game/progress/level_rules.h"

#include <set>

#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "tests/support/world.h"

using namespace engine;
using namespace game::progress;

namespace {

// Without the places in the file.
std::vector<std::string> Problems(const char* levels) {
    std::vector<std::string> problems;
    Resources::Load<LocationLevels>(levels)->Validate(problems);
    for (std::string& each : problems) {
        // Cuts up to the first colon that has a space behind it, so "data/a.xml:4: text" becomes
        // "text"; the colon before the 4 is passed over.
        if (each.starts_with("data/")) each.erase(0, each.find(": ") + 2);
    }
    return problems;
}

}

TEST_CASE("A renewed map asks each level for something else, and harder things") {
    TestWorld world;
    game::Register();
    const std::vector<LevelDesign>& levels = MapsDataBase::data().maps[0].levels;
    // Starts at 1 because each group is compared with the one before it. As many different sets as
    // levels means that no two levels ask for the same within a group.
    for (int group = 1; group < LevelRules::groups; ++group) {
        std::set<std::string> sets;
        for (const LevelDesign& level : levels) {
            CHECK(SetOf(level, group) != SetOf(level, group - 1));
            sets.insert(SetOf(level, group));
        }
        CHECK(sets.size() == levels.size());
    }
    const LevelRules& rules = *Resources::Load<LevelRules>();
    CHECK(rules.ShareOf(1, 2, 2) > rules.ShareOf(1, 2, 1));
}

TEST_CASE("Over all places no three tasks stand together more than three times, at first and after each renewal") {
    TestWorld world;
    game::Register();
    for (int group = 0; group < LevelRules::groups; ++group) {
        // Made anew for each group, so that the three times hold for each renewal by itself.
        std::map<std::string, int> times;
        for (const MapDesign& map : MapsDataBase::data().GetMaps()) {
            for (const LevelDesign& level : map.levels) ++times[SetOf(level, group)];
        }
        for (const auto& [set, count] : times) CHECK_MESSAGE(count <= 3, set);
    }
}

TEST_CASE("What can't be won is reported with its level and task") {
    TestWorld world;
    game::Register();
    CHECK(Problems("Levels/Farm").empty());

    // The changes stay and add up, and Validate sees them because both work on the same loaded
    // data. Levels and tasks count from zero in the messages.
    GlobalGameData& data = MapsDataBase::data();
    data.maps[0].levels[3].levelTasks[0].toFinishScoreTask = 90;
    data.maps[0].levels[8].levelTasks[0].taskType = TaskType::FirstPlace;
    data.maps[0].levels.pop_back();
    const std::vector<std::string> problems = Problems("Levels/Farm");
    REQUIRE(problems.size() == 3);
    CHECK(problems[0] == "there are 14 levels, not 15");
    CHECK(problems[1].starts_with("level 3, task 0, LocationPercent: 90 is more than 70 % of the "));
    CHECK(problems[2] == "level 8, task 0, FirstPlace: this mode can't ask for that");

    // Alone on a map, nothing comes back.
    data.maps[0].levels[3].levelTasks[2].toFinishScoreTask = 500;
    // The problems come in the order of levels and tasks, so this one stands after the missing
    // level and task 0 of level 3, and before level 8.
    const std::string more = Problems("Levels/Farm")[2];
    CHECK(more.starts_with("level 3, task 2, AbsorbObjects: 500 is more than the "));
    CHECK(more.ends_with(" that stand on the map"));
    // With one level taken out, 13 is the last, so its message comes at the end.
    data.maps[0].levels[13].levelTasks[8].toFinishScoreTask = 120;
    CHECK(Problems("Levels/Farm").back().starts_with("level 13, task 8, AbsorbAll_InTheTime: nobody eats all within 120 s"));

    // A level of the same mode that asks for the same three kinds.
    data.maps[0].levels[1].levelTasks[1].taskType = TaskType::AbsorbObjects;
    data.maps[0].levels[1].levelTasks[0].taskType = TaskType::CollectPoints;
    data.maps[0].levels[1].levelTasks[2].taskType = TaskType::FirstPlace;
    // Counted rather than looked up by its place: the pair must be reported exactly once.
    CHECK(std::ranges::count(Problems("Levels/Farm"), "levels 0 and 1 ask for the same, Classic CollectPoints AbsorbObjects FirstPlace") == 1);
}
