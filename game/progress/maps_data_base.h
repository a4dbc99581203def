#pragma once

#include <vector>

#include "game/progress/global_game_data.h"

namespace game::rounds {
class GameController;
}

namespace game::progress {

// A task to beat one rival.
struct ContestTask {
    int position;        // among the level's tasks
    int enemyNameIndex;  // among all names
};

// The locations with their levels and tasks, and what the player has done there.
class MapsDataBase {
public:
    // A map or level out of range, as an older save may hold it, counts as the first.
    static void SelectLevel(int map, int level);

    static MapData& GetCurrentMap();
    static LevelData& GetCurrentLevel();
    static rounds::GameController& GetCurrentController();  // the location's settings

    static bool IsCurrentLevelEasy() { return currentLevel < 5; }
    static bool IsFirstTaskFinished();   // in this round
    static bool IsFirstTaskComplete();   // for good; also if there is none
    static std::vector<ContestTask> GetContestTasks();
    static void CompleteCurrentTasks();  // those finished in this round, for good
    static void ResetUncompletedTasksProgress();

    inline static int currentMap = 0;
    inline static int currentLevel = 0;
};

// The settings of all locations, by the way they are played.
class LocationsDataContainersContainer : public engine::Asset {
public:
    static constexpr const char* resourceName = "LocationControllers/LocationsDataContainersContainer";
    static void Describe(engine::Fields<LocationsDataContainersContainer>& fields);

    std::vector<rounds::GameController*> story;
};

}
