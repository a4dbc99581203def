#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "game/progress/map_data.h"
#include "game/shell/names/booster_type.h"

namespace game::progress {

// The authored side of places, levels and tasks. The fields in the second halves come from the save of old versions;
// what players do now lies in MapData and its levels.

struct TaskDesign : TaskGoal {
    int currentScoreTask = 0;
    bool isRewardGot = false;
};

struct LevelDesign {
    shell::GameModeTypes gameModes = shell::GameModeTypes::Classic;
    std::vector<TaskDesign> levelTasks;  // all that it can ask for: players' saves know them by number, so append only

    bool isOpen = false;
    std::array<int, LevelData::slots> playerLevelId{0, 1, 2};
    std::vector<int> changeTaskList;

    bool IsFirsTaskComplete() const;  // its goal is reached
};

class LocationLevels;

struct MapDesign {
    shell::Locations locationType = shell::Locations::Farm;
    std::string sceneLocalizeName;
    int sceneId = 5;
    LocationsCardsDisplayType cardType = LocationsCardsDisplayType::Common;
    int starsToUnlock = 0;
    int openedSkin = -1;  // the skin that comes with it; -1 for none
    LocationLevels* levelsData = nullptr;
    std::vector<LevelDesign> levels;  // made from it

    bool isOpen = false;
    bool isRewardComplate = false;

    static void Describe(engine::Fields<MapDesign>& fields);
};

// What a place in the order pays, whichever map lies there.
struct PlacePay {
    std::vector<int> tasks;                                    // coins for a level's first, second and third task
    shell::BoosterType booster = shell::BoosterType::Magneto;  // the first row's gift
    int gems = 0;                                              // the second row's
    int refresh = 0;                                           // coins for renewing its tasks
    std::vector<Reward> taskRewards = {};                      // instead of those coins; an empty one leaves them

    static void Describe(engine::Fields<PlacePay>& fields);
};

// All places with their levels and tasks. A map's number is where it stands in the list: append only.
//
// What players of old versions have done there lies in two texts among the preferences. It is read once, when the
// progress of MapsDataLoader is made from it:
//
//     DataMaps             <root> <player_position>1</player_position>
//                          <map_0 map_money="0" open_map="1">
//                              <level0 task_id_0="0" task_id_1="1" task_id_2="2" change_counter_="1" change_task_0="4">
//                                  <base_task_0 progress="12" money="0"/> ... </level0> ... </map_0> ... </root>
//     OpenedLevelListXML   <root> <map_0> <level0 open_map="1"/> ... </map_0> ... </root>
class GlobalGameData : public engine::Asset {
public:
    static constexpr const char* resource = "GlobalData";
    static constexpr const char* progressKey = "DataMaps";
    static constexpr const char* openLevelsKey = "OpenedLevelListXML";
    static void Describe(engine::Fields<GlobalGameData>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    void OnLoaded() override;

    int mapCount() const { return actualMapCount; }
    std::span<const MapDesign> GetMaps() const { return {maps.data(), static_cast<std::size_t>(actualMapCount)}; }  // in play

    Reward GetTaskReward(int place, int taskId) const;
    std::vector<LevelRewardData> GetLevelRewards(int place, int skin) const;  // one on the last level of each row
    std::vector<Reward> GetRewardsToDraw(int place, int skin) const;          // once its tasks have been renewed
    Reward GetMapResetBonus(int place) const;

    // What is stored; for a player without any, the first map is opened and stored.
    void LoadData(bool isReference);
    void SaveData();
    void SaveOpenLevels();

    int version = 1;                      // of this data; raise it when goals change
    GlobalGameData* reference = nullptr;  // the data before that, if goals have changed: players keep their share of each
    std::vector<MapDesign> maps;
    std::vector<PlacePay> places;
    int refreshHours = 24;                // until a map that was played anew can be so again
    int refreshHoursPerAdvertisement = 2;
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
