#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/events/event.h"
#include "engine/flow/recycled.h"
#include "engine/flow/task.h"
#include "game/progress/global_game_data.h"

namespace game::progress {

// A task to beat one rival.
struct ContestTask {
    int position;        // among the level's slots
    int enemyNameIndex;  // among all names
};

// The places, with their levels and tasks and what the player has done there.
// A map's number is where it stands in the order: usually, but not always, that in the design data.
class MapsDataBase {
public:
    static GlobalGameData& data();
    static const MapDesign& GetDesign(int map);
    static bool IsUpgradeApp();             // the progress was saved by an older version; false once it is loaded
    static engine::Task<> LoadDataAsync();  // what the player has done
    static void SetMaps(int count);         // forgets what was read

    static int mapsCount();
    static MapData& GetMap(int map);
    static int GetMapIndex(shell::Locations location);  // -1: no map lies there
    static MapData& GetMap(shell::Locations location) { return GetMap(GetMapIndex(location)); }
    static int GetStarsToUnlock(int map);  // by its place in the order, whichever map lies there
    static int GetMapUnlockHardCost(int map);
    static void SaveMaps(bool saveLevels, bool saveTasks);
    static int CountLevels(const std::function<bool(LevelData&)>& fits);  // of all open places

    // What is played. A map or level out of range, as an older save may hold it, counts as the first.
    static void SelectLevel(int map, int level);
    static MapData& GetCurrentMap() { return GetMap(currentMap); }
    static LevelData& GetCurrentLevel() { return GetCurrentMap().GetLevel(currentLevel); }
    static bool IsCurrentLevelEasy() { return currentLevel < MapData::levelsInRow; }
    static bool IsCurrentLevelLast() { return !GetNextLevelId(currentLevel); }
    static bool IsNewestLevelPlayed();  // the next one is still closed, and the last one not won: losing it costs energy

    // What comes next, if anything does. Special maps stand outside the order.
    static std::optional<int> TryGetNextMapId(int map = currentMap);
    static std::optional<int> TryGetNextLockedCommonMapID();
    static std::optional<int> GetNextLevelId(int level);

    // Where "Play" leads, on the title as on the map: to the first level that isn't won, from the one on that was played last.
    // Both are open. Who only looks at a level moves nothing.
    static int GetMapToPlay();
    static int GetLevelToPlay(int map);

    // The map that the menus show from now on. It goes on with its first level that isn't won.
    static void SelectMap(int map);

    // Opening and closing. Stars open common maps by themselves, after each round; a reward opens any.
    static void OpenMap(int map);
    static void CheckOpenedCount();  // for the medals
    static void OpenPurchasedLocation(int map);
    static void CheckStarsForNextMaps();
    static void CloseLocation(int map);  // for trying things out, as the next one
    static void CompleteLocation(int map);
    inline static engine::Event<int> onOpenedByStars;

    // What the current level asks for.
    static TaskData* GetTask(int slot) { return GetCurrentLevel().GetActiveTask(slot); }  // null: nothing stands there
    static engine::RecycledVector<TaskData*> GetTasks();  // asked at every bite
    static int GetMaxTaskCount() { return data().actualMapCount * 30; }  // on all maps, if each has ten levels
    static bool IsFirstTaskFinished() { return GetCurrentLevel().IsFirstTaskFinished(); }
    static bool IsFirstTaskComplete() { return GetCurrentLevel().IsFirstTaskComplete(); }
    static bool IsLocationAllTasksCompleted();
    static std::vector<ContestTask> GetContestTasks();

    // For good, with its star. The first one opens the next level, and selects it.
    static void CompleteTask(int slot);
    inline static engine::Event<int> onComplete;  // the map has two stars a level now
    static void CompleteCurrentTasks();  // those finished in this round
    static void ResetUncompletedTasksProgress();
    static void SaveCurrentTasks();

    // Stars, in all places where they are counted.
    static std::vector<int> GetCompleteTaskCounts();  // by place
    static void UpdateStarsCount(int map);            // gives those that a crash has kept from being counted

    inline static int currentMap = 0;
    inline static int currentLevel = 0;
};

}
