#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "game/progress/task_data.h"
#include "game/shell/locations.h"
#include "game/shell/mode_types.h"

namespace game::progress {

struct LevelData {
    static constexpr int slots = 3;  // tasks that it asks for at a time

    bool isOpen = false;
    shell::GameModeTypes gameModes = shell::GameModeTypes::Classic;
    std::vector<TaskData> tasks;                    // all that it can ask for
    std::array<int, slots> playerLevelId{0, 1, 2};  // those that it asks for, by their place among all
    std::vector<int> changeTaskList;                // those that have taken another's place

    // What slot 0, 1 or 2 asks for. The first one decides whether a round is won. Null if there is none.
    TaskData* GetTask(int slot);
    bool IsFirsTaskComplete();  // its goal is reached

    static void Describe(engine::Fields<LevelData>& fields);
};

enum class LocationsCardsDisplayType : std::uint8_t { Common = 0, Special = 1 };
engine::EnumNames<LocationsCardsDisplayType> NamesOf(LocationsCardsDisplayType);

struct MapData {
    bool isOpen = false;
    bool isRewardComplate = false;
    shell::Locations locationType = shell::Locations::Farm;
    std::string sceneLocalizeName;
    int sceneId = 5;
    LocationsCardsDisplayType cardType = LocationsCardsDisplayType::Common;
    int starsToUnlock = 0;
    std::vector<LevelData> levels;

    static void Describe(engine::Fields<MapData>& fields);
};

// All locations with their levels and tasks. A map's number is its place in the list: append only.
//
// What the player has done there lies on top of it, as two texts among the preferences:
//
//     DataMaps             <root> <player_position>1</player_position>
//                          <map_0 map_money="0" open_map="1">
//                              <level0 task_id_0="0" task_id_1="1" task_id_2="2" change_counter_="1" change_task_0="4">
//                                  <base_task_0 progress="12" money="0"/> ... </level0> ... </map_0> ... </root>
//     OpenedLevelListXML   <root> <map_0> <level0 open_map="1"/> ... </map_0> ... </root>
class GlobalGameData : public engine::Asset {
public:
    static constexpr const char* resource = "GlobalData";
    static void Describe(engine::Fields<GlobalGameData>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    int mapCount() const { return actualMapCount; }

    // What is stored; for a player without any, the first map is opened and stored.
    void LoadData(bool isReference);
    void SaveData();
    void SaveOpenLevels();

    int version = 1;                      // of this data; raise it when goals change
    GlobalGameData* reference = nullptr;  // the data before that, if goals have changed: players keep their share of each
    std::vector<MapData> maps;
    int actualMapCount = 0;               // so many of them are in play
    std::vector<int> displayOrder;        // the first one is open from the beginning
    int globalPlayerPosition = 1;

private:
    void LoadOpenLevels();
    void CreateOpenLevelsSave();
    void CheckPreviousSave();
    void CompareToOldBase();
    void GetRemoteLocationsOrder();
};

}
