/*
 * Prints the tasks of every level of the given maps as the game words them, and then which things
 * stand there. ReadAloud starts the game once for all maps, as the texts and the counts come from
 * it. PrintLevels and PrintThings then write to the same output in turn.
 */
#include "apps/playtest/reading.h"

#include <algorithm>

#include <fmt/format.h>

#include "apps/playtest/script.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "game/game.h"
#include "game/progress/level_rules.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::progress::LevelData;
using game::progress::LocationLevels;
using game::progress::MapDesign;
using game::progress::ObjectType;
using utilities::types::EnumName;

namespace {

void PrintLevels(const MapDesign& map) {
    // One text serves for all tasks: each is written into it and read back, and its object is
    // destroyed at the end.
    engine::Text& words = engine::Object::Create("Words").Add<engine::Text>();
    for (std::size_t level = 0; level < map.levels.size(); ++level) {
        fmt::print("{:>4} {:<13}", level, EnumName(map.levels[level].gameModes).ToString());
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            game::progress::TaskNameConnector::ChangeTaskName(map.levels[level].levelTasks[slot], words);
            fmt::print("{}{}", slot == 0 ? "" : ". ", words.Content());
        }
        fmt::print("\n");
    }
    engine::Destroy(&words.object);
}

// `part` chooses which field of ObjectType is set, and so also whose names are gone through; the
// other fields keep their defaults.
template<class Word>
void PrintThings(const MapDesign& map, Word ObjectType::*part) {
    for (const auto& [name, word] : NamesOf(Word{})) {
        ObjectType things;
        things.*part = word;
        // The default word names nothing in particular, so it isn't counted or printed.
        const int count = word == Word{} ? 0 : LocationLevels::countOnMap(map.sceneId, things);
        if (count > 0) fmt::print(" {} {}", name, count);
    }
}

}

int ReadAloud(const std::vector<std::string>& maps) {
    game::Start();
    const std::vector<std::string> languages = engine::Localisation::Languages();
    for (const std::string& number : maps) {
        // A language among the arguments holds for the maps after it, until another one follows.
        if (std::ranges::find(languages, number) != languages.end()) {
            engine::Localisation::SetLanguage(number);
            continue;
        }
        const MapDesign& map = game::progress::MapsDataBase::data().maps.at(static_cast<std::size_t>(ToNumber(number)));
        fmt::print("{}\n", map.sceneLocalizeName);
        PrintLevels(map);
        fmt::print("    there:");
        PrintThings(map, &ObjectType::baseGroup);
        PrintThings(map, &ObjectType::baseType);
        PrintThings(map, &ObjectType::baseColor);
        fmt::print("\n");
    }
    game::Stop();
    return 0;
}

}
