#include "game/progress/level_rules.h"

#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "tests/support/world.h"
#include "utilities/types/enum_name.h"

using namespace engine;
using namespace game::progress;

namespace {

std::string InWords(const TaskDesign& task) {
    using utilities::types::EnumName;
    const ObjectType& of = task.typeObject;
    std::string words = EnumName(task.taskType).ToString();
    if (of.IsUnique()) words += " " + EnumName(of.uniqueObjectType).ToString();
    if (of.baseType != ObjectType::BaseTypeEnum::None) words += " " + EnumName(of.baseType).ToString();
    if (task.toFinishScoreTask > 1) words += fmt::format(" {}", task.toFinishScoreTask);
    return words;
}

std::vector<std::string> Problems(const char* levels) {
    std::vector<std::string> problems;
    Resources::Load<LocationLevels>(levels)->Validate(problems);
    return problems;
}

}

TEST_CASE("A renewed map asks for other and harder things") {
    TestWorld world;
    game::Register();
    const std::vector<TaskDesign>& tasks = MapsDataBase::data().maps[0].levels[3].levelTasks;
    REQUIRE(tasks.size() == 9);
    std::vector<std::string> words;
    for (std::size_t i = 3; i < tasks.size(); ++i) words.push_back(InWords(tasks[i]));
    CHECK(words == std::vector<std::string>{"AbsorbObjects houses 20", "UniqueObject Blue_Harvester", "LocationPercent_WithoutBoosters 25",
                                            "CollectPoints 2200", "CollectObjects 350", "CollectObjectsPerSec 10"});
}

TEST_CASE("What can't be won is reported with its level and task") {
    TestWorld world;
    game::Register();
    CHECK(Problems("Levels/Farm").empty());

    GlobalGameData& data = MapsDataBase::data();
    data.maps[0].levels[3].levelTasks[0].toFinishScoreTask = 35;
    data.maps[0].levels[8].levelTasks[0].taskType = TaskType::FirstPlace;
    data.maps[0].levels.pop_back();
    const std::vector<std::string> problems = Problems("Levels/Farm");
    REQUIRE(problems.size() == 3);
    CHECK(problems[0] == "there are 14 levels, not 15");
    CHECK(problems[1] == "level 3, task 0, LocationPercent: 35 is more than 70 % of the 40 that can be reached");
    CHECK(problems[2] == "level 8, task 0, FirstPlace: this mode can't ask for that");

    // Alone on a map, nothing comes back.
    data.maps[0].levels[3].levelTasks[1].toFinishScoreTask = 500;
    const std::string more = Problems("Levels/Farm")[2];
    CHECK(more.starts_with("level 3, task 1, AbsorbObjects: 500 is more than the "));
    CHECK(more.ends_with(" that stand on the map"));
    data.maps[0].levels[13].levelTasks[8].toFinishScoreTask = 180;
    CHECK(Problems("Levels/Farm").back() == "level 13, task 8, AbsorbAll_InTheTime: nobody eats all within 180 s, but within 384");
}
