#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "game/modes/mode_types.h"
#include "game/progress/task_data.h"
#include "game/shell/locations.h"

namespace game::progress {

struct LevelData {
    modes::GameModeTypes gameModes = modes::GameModeTypes::Classic;
    std::vector<TaskData> tasks;  // the first one decides whether a round is won

    static void Describe(engine::Fields<LevelData>& fields);
};

enum class LocationsCardsDisplayType : std::uint8_t { Common = 0, Special = 1 };
engine::EnumNames<LocationsCardsDisplayType> NamesOf(LocationsCardsDisplayType);

struct MapData {
    shell::Locations locationType = shell::Locations::Farm;
    std::string sceneLocalizeName;
    int sceneId = 5;
    LocationsCardsDisplayType cardType = LocationsCardsDisplayType::Common;
    int starsToUnlock = 0;
    std::vector<LevelData> levels;

    static void Describe(engine::Fields<MapData>& fields);
};

// All locations with their levels and tasks. A map's number is its place in the list: append only.
class GlobalGameData : public engine::Asset {
public:
    static constexpr const char* resourceName = "GlobalData";
    static void Describe(engine::Fields<GlobalGameData>& fields);

    int version = 1;                // of this data; saved progress says for which one it was written
    std::vector<MapData> maps;
    std::vector<int> displayOrder;  // the first one is open from the beginning
};

}
