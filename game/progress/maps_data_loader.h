#pragma once

#include <optional>
#include <string>

#include "engine/storage/file_store.h"
#include "game/progress/map_data.h"

namespace game::progress {

// Keeps what the player has done on the maps, each value in a file of its own:
//
//     UserData/Data/00_5                 place 5: open, its gifts, when it was renewed
//     UserData/Data/00_5/01_0            its first level: open, which tasks it asks for
//     UserData/Data/00_5/01_0/02_2       the third of all its tasks: completed, reward taken
//
// What has never changed has no file, so a new player's store is as good as empty, and new levels and tasks need no
// word. A task that isn't completed begins anew with the game.
class MapsDataLoader {
public:
    static bool HasSave();
    // Of the design data that the progress was last brought up to.
    static std::optional<int> LoadVersion();
    static void SaveCurrentVersion(int version);

    // How many places the progress knows. Once this stands, the save is whole: it is written last.
    static int LoadCount();
    static engine::OnDisk SaveCount(int count);

    // Which map of the design data lies at this place. Before it is loaded.
    static void SaveSceneOldIndex(int mapId, int designId);

    static MapData LoadMap(int mapId);
    static LevelData LoadLevel(int mapId, int levelId);
    static TaskData LoadTask(int mapId, int levelId, int taskId);

    // Write what has changed, and nothing else.
    static void SaveChangedMap(int mapId, bool saveLevels, bool saveTasks);
    static void SaveChangedLevel(int mapId, int levelId, bool saveTasks);
    static void SaveChangedTask(int mapId, int levelId, int taskId);

    // How often a place's tasks were renewed.
    static int LoadRefreshCount(int mapId);
    static void SaveRefreshCount(int mapId, int count);

    // The stars of a place, among the preferences.
    static std::string GetCompleteTasksKey(int mapId);

    // What it costs to open a place at once, in hard currency.
    static int GetMapHardCost(shell::Locations location);

    // Brings a save of older data up to date.
    static void ReSaveUpdatedData();
    // What an earlier layout kept beside today's values. After that.
    static void RemoveObsoleteData();
};

}
