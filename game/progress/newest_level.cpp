/*
 * Works out from the loaded levels, afresh at each call, whether the current level is the newest,
 * and how many tasks are completed on each map.
 */
#include "game/progress/newest_level.h"

#include <algorithm>

#include "game/progress/maps_data_base.h"

namespace game::progress {

bool IsNewestLevelPlayed() {
    const std::vector<LevelData>& levels = MapsDataBase::GetCurrentMap().levels;
    const std::size_t next = MapsDataBase::currentLevel + 1;
    if (next < levels.size()) return !levels[next].isOpen;
    return !MapsDataBase::IsFirstTaskComplete();
}

std::vector<int> CompletedTasks() {
    std::vector<int> completed;
    for (const MapData& map : MapsDataBase::data().maps) {
        // A map with nothing completed still gets its 0, so that positions match the maps'
        // numbers.
        int& count = completed.emplace_back(0);
        for (const LevelData& level : map.levels) {
            count += static_cast<int>(std::ranges::count(level.tasks, true, &TaskData::isCompleted));
        }
    }
    return completed;
}

}
