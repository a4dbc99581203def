#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "game/progress/reach.h"
#include "game/progress/task_data.h"
#include "game/shell/names/mode_types.h"

namespace game::progress {

struct LevelDesign;
struct MapDesign;

// One task of a level as written: <AbsorbObjects of="cows" goal="8"/>. What isn't written follows from the rule.
struct TaskLine {
    TaskType taskType = TaskType::FirstPlace;
    std::string of{};  // the things, the landmark or the rival
    std::optional<shell::BoosterType> booster{};  // to do without
    int goal = 0;

    static void Describe(engine::Fields<TaskLine>& fields);
};

}

// The element's name is the kind of task.
template<>
class engine::ValueKindFor<game::progress::TaskLine> final : public PlainKind<game::progress::TaskLine> {
public:
    std::string Expected() const override { return "a kind of task"; }
    bool Read(const DataValue& from, void* value) const override;
};

namespace game::progress {

struct LevelLine {
    shell::GameModeTypes mode = shell::GameModeTypes::Classic;
    std::vector<TaskLine> tasks;

    static void Describe(engine::Fields<LevelLine>& fields);
};

// Five levels with a theme: its words are what their tasks ask to swallow.
struct LevelRow {
    std::vector<std::string> words;
    std::vector<LevelLine> levels;

    static void Describe(engine::Fields<LevelRow>& fields);
};

// The levels of one place, in rows of five.
//
//     <LocationLevels landmarks="Burger, Boxer, Motorcycle, Train, Pink_Chair">
//         <reach> <Classic points="1190" things="200" ...> <words animals="46" red="57"/> </Classic> </reach>
//         <row words="animals, red, blue">
//             <level mode="Solo"> <LocationPercent goal="15"/> </level>
//
// The first task of a level decides its round. The rule makes those that aren't written, such as all that come when the map is renewed.
class LocationLevels : public engine::Asset {
public:
    static void Describe(engine::Fields<LocationLevels>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    // Maps are laid out above this room, in game/events, which answers for them.
    inline static int (*countOnMap)(int sceneId, const ObjectType& things) = nullptr;

    // Which thing shows a task's landmark or what it counts; "" if it names neither. A colour speaks for itself.
    const std::string& PictureOf(const ObjectType& things) const;

    std::vector<std::string> landmarks;  // from small to large
    std::map<ObjectType::UniqueObjets, std::string> pictures;  // which thing each of them is here
    std::map<std::string, std::string> examples;  // what the words of tasks look like here: lamp="forest/lantern"
    std::map<shell::GameModeTypes, Reach> reach;
    std::vector<LevelRow> rows;
};

// Which kinds of tasks a mode asks for, each list by the level's slot.
struct ModeRule {
    std::vector<TaskType> first;
    std::vector<TaskType> second;
    std::vector<TaskType> third;
    std::vector<TaskType> later;  // of the third slot, once the map was renewed
    std::vector<TaskType> also;   // where they are written, but they are never drawn
    int landmark = 0;             // which of the place's

    static void Describe(engine::Fields<ModeRule>& fields);
};

// How a level's nine tasks are made: three groups of three. The second and third group come when a map is renewed.
// No two levels of a map ask for the same kinds at a time, nor one level twice in a row.
class LevelRules : public engine::Asset {
public:
    static constexpr const char* resource = "Levels/Rules";
    static constexpr int groups = 3;
    static void Describe(engine::Fields<LevelRules>& fields);

    // `usual` answers for what wasn't measured on this map.
    std::vector<LevelDesign> MakeLevels(const LocationLevels& location, int map, int skin, const LocationLevels& usual) const;
    const ModeRule& RuleOf(shell::GameModeTypes mode) const;
    // In percent of the reach.
    int ShareOf(int row, int column, int group) const;

    std::map<shell::GameModeTypes, ModeRule> modes;
    std::vector<int> shares;  // percent of the reach, by column
    int step = 5;             // more for each row and each group
    int highestShare = 70;
};

bool IsAboutLandmark(TaskType type);
// The mode of a level and the kinds of its three tasks at one time: what makes levels feel alike.
std::string SetOf(const LevelDesign& level, int group = 0);

}
