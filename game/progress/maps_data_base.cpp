#include "game/progress/maps_data_base.h"

#include "engine/storage/preferences.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_loader.h"
#include "game/shell/application_controller.h"
#include "game/shell/preference_keys.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using shell::Locations;

namespace {

int OrFirst(int index, int count) { return index >= 0 && index < count ? index : 0; }

// The first common map from `map` on that fits.
template<class Condition>
std::optional<int> FindCommonMap(int map, Condition fits) {
    for (; map < MapsDataBase::mapsCount(); ++map) {
        const MapData& each = MapsDataBase::GetMap(map);
        if (each.cardType == LocationsCardsDisplayType::Common && fits(each)) return map;
    }
    return {};
}

}

GlobalGameData& MapsDataBase::data() { return *engine::Resources::Load<GlobalGameData>(); }

engine::Task<> MapsDataBase::LoadDataAsync() {
    data().LoadData(false);
    MapsDataLoader::SaveCurrentVersion(data().version);
    co_return;
}

int MapsDataBase::GetMapIndex(Locations location) {
    for (int map = 0; map < mapsCount(); ++map) {
        if (GetMap(map).locationType == location) return map;
    }
    return -1;
}

void MapsDataBase::SelectLevel(int map, int level) {
    currentMap = OrFirst(map, mapsCount());
    currentLevel = OrFirst(level, static_cast<int>(GetCurrentMap().levels.size()));
}

std::optional<int> MapsDataBase::TryGetNextMapId(int map) {
    return FindCommonMap(map + 1, [](const MapData&) { return true; });
}

std::optional<int> MapsDataBase::TryGetNextLockedCommonMapID() {
    return FindCommonMap(0, [](const MapData& each) { return !each.isOpen; });
}

std::optional<int> MapsDataBase::GetNextLevelId(int level) {
    const int next = level + 1;
    return next < static_cast<int>(GetCurrentMap().levels.size()) ? std::optional(next) : std::nullopt;
}

void MapsDataBase::SelectMap(int map) {
    using engine::Preferences;
    const Locations location = GetMap(map).locationType;
    Preferences::SetString(shell::PlayerPrefsController::CurrentLocation, utilities::types::EnumName(location).ToString());
    MapNavigationPrefs::SaveSelectedPlayerMap(map);
    MapNavigationPrefs::SaveLevelDifficulty(0);
    shell::ApplicationController::currentLocation = location;
}

engine::RecycledVector<TaskData*> MapsDataBase::GetTasks() {
    engine::RecycledVector<TaskData*> tasks;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        if (TaskData* const task = GetTask(slot)) tasks.push_back(task);
    }
    return tasks;
}

bool MapsDataBase::IsFirstTaskFinished() {
    const TaskData* const first = GetTask(0);
    return first && first->isFinished;
}

bool MapsDataBase::IsFirstTaskComplete() {
    const TaskData* const first = GetTask(0);
    return !first || first->isCompleted;
}

std::vector<ContestTask> MapsDataBase::GetContestTasks() {
    std::vector<ContestTask> contests;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskData* const task = GetTask(slot);
        if (!task) continue;
        const bool isContest = task->taskType == TaskType::MoreKillsThanBotX || task->taskType == TaskType::MorePointsThanBotX;
        if (isContest) contests.push_back({slot, task->enemyNameIndex});
    }
    return contests;
}

void MapsDataBase::CompleteCurrentTasks() {
    for (TaskData* const task : GetTasks()) task->isCompleted |= task->isFinished;
}

void MapsDataBase::ResetUncompletedTasksProgress() {
    for (TaskData* const task : GetTasks()) {
        if (!task->isCompleted) task->ResetProgress();
    }
}

}
