#include "game/progress/maps_data_base.h"

#include "game/rounds/game_controller.h"

namespace game::progress {

namespace {

template<class T>
T& Load() { return *engine::Resources::Load<T>(T::resourceName); }

template<class List>
int IndexIn(const List& list, int index) { return index >= 0 && index < static_cast<int>(list.size()) ? index : 0; }

}

void MapsDataBase::SelectLevel(int map, int level) {
    currentMap = IndexIn(Load<GlobalGameData>().maps, map);
    currentLevel = IndexIn(GetCurrentMap().levels, level);
}

MapData& MapsDataBase::GetCurrentMap() { return Load<GlobalGameData>().maps.at(currentMap); }
LevelData& MapsDataBase::GetCurrentLevel() { return GetCurrentMap().levels.at(currentLevel); }

rounds::GameController& MapsDataBase::GetCurrentController() {
    const auto& all = Load<LocationsDataContainersContainer>().story;
    const auto found = std::ranges::find(all, GetCurrentMap().locationType, &rounds::GameController::location);
    if (found == all.end()) throw std::runtime_error("The location " + GetCurrentMap().sceneLocalizeName + " has no settings");
    return **found;
}

bool MapsDataBase::IsFirstTaskFinished() {
    const std::vector<TaskData>& tasks = GetCurrentLevel().tasks;
    return !tasks.empty() && tasks.front().isFinished;
}

bool MapsDataBase::IsFirstTaskComplete() {
    const std::vector<TaskData>& tasks = GetCurrentLevel().tasks;
    return tasks.empty() || tasks.front().isCompleted;
}

std::vector<ContestTask> MapsDataBase::GetContestTasks() {
    std::vector<ContestTask> contests;
    const std::vector<TaskData>& tasks = GetCurrentLevel().tasks;
    for (int i = 0; i < static_cast<int>(tasks.size()); ++i) {
        const TaskType type = tasks[i].taskType;
        if (type == TaskType::MoreKillsThanBotX || type == TaskType::MorePointsThanBotX) contests.push_back({i, tasks[i].enemyNameIndex});
    }
    return contests;
}

void MapsDataBase::CompleteCurrentTasks() {
    for (TaskData& task : GetCurrentLevel().tasks) task.isCompleted |= task.isFinished;
}

void MapsDataBase::ResetUncompletedTasksProgress() {
    for (TaskData& task : GetCurrentLevel().tasks) {
        if (!task.isCompleted) task.ResetProgress();
    }
}

void LocationsDataContainersContainer::Describe(engine::Fields<LocationsDataContainersContainer>& fields) {
    fields("story", &LocationsDataContainersContainer::story).Required();
}

}
