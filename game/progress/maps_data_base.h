#pragma once

#include <optional>
#include <vector>

#include "engine/flow/recycled.h"
#include "engine/flow/task.h"
#include "game/progress/global_game_data.h"

namespace game::progress {

// A task to beat one rival.
struct ContestTask {
    int position;        // among the level's slots
    int enemyNameIndex;  // among all names
};

// The locations with their levels and tasks, and what the player has done there.
class MapsDataBase {
public:
    static GlobalGameData& data();
    static engine::Task<> LoadDataAsync();  // what the player has done

    static int mapsCount() { return data().mapCount(); }
    static MapData& GetMap(int map) { return data().maps.at(map); }
    static int GetMapIndex(shell::Locations location);  // -1: no map lies there

    // What is played. A map or level out of range, as an older save may hold it, counts as the first.
    static void SelectLevel(int map, int level);
    static MapData& GetCurrentMap() { return GetMap(currentMap); }
    static LevelData& GetCurrentLevel() { return GetCurrentMap().levels.at(currentLevel); }
    static bool IsCurrentLevelEasy() { return currentLevel < 5; }
    static bool IsCurrentLevelLast() { return !GetNextLevelId(currentLevel); }

    // What comes next, if anything does. Special maps stand outside the order.
    static std::optional<int> TryGetNextMapId(int map = currentMap);
    static std::optional<int> TryGetNextLockedCommonMapID();
    static std::optional<int> GetNextLevelId(int level);

    // The map that the menus show from now on.
    static void SelectMap(int map);

    // What the current level asks for.
    static TaskData* GetTask(int slot) { return GetCurrentLevel().GetTask(slot); }  // null: nothing stands there
    static engine::RecycledVector<TaskData*> GetTasks();  // asked at every bite
    static int GetMaxTaskCount() { return data().actualMapCount * 30; }  // on all maps, if each has ten levels
    static bool IsFirstTaskFinished();  // in this round
    static bool IsFirstTaskComplete();  // for good; also if there is none
    static std::vector<ContestTask> GetContestTasks();
    static void CompleteCurrentTasks();  // those finished in this round, for good
    static void ResetUncompletedTasksProgress();

    inline static int currentMap = 0;
    inline static int currentLevel = 0;
};

}
