/*
 * Holds the maps of the running game and decides what follows from the player's progress: which
 * level opens, which stars are added, which map comes next. LoadDataAsync prepares the list, and
 * GetMap fills an entry when it is first asked for. Tasks are completed and saved on the current
 * map and level, so SelectLevel has to come before that. Completing a task saves it, adds its
 * star, reports it and may open the next level. Opening maps by stars is a separate step,
 * CheckStarsForNextMaps.
 */
#include "game/progress/maps_data_base.h"

#include "engine/application/shared_state.h"
#include "engine/storage/preferences.h"
#include "game/money/stars.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/location_tasks_refresh.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_loader.h"
#include "game/progress/old_maps_loader.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/gpgs_controller.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using engine::Preferences;
using services::AnalyticsTutorial;
using shell::Locations;

namespace {

// SetMaps replaces the entries, so a reference from GetMap must not be kept across it.
engine::SharedState<std::vector<std::optional<MapData>>> maps;  // each read when it is needed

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

// Tasks and stars are passed apart because a map may already hold stars that no task gave;
// CompleteLocation then adds fewer stars than tasks.
void AddStars(MapData& map, int tasks, int stars) {
    map.completeTasksCount.Set(map.completeTasksCount + tasks);
    Preferences::SetInt(MapsDataLoader::GetCompleteTasksKey(map.mapDataBaseId), map.completeTasksCount);
    money::Stars::global->Add(stars);
    money::Stars::location->Add(map.mapDataBaseId, stars);
}

// From now on the map reminds the player that it can begin anew.
void SubmitAllTasksCompleted(const MapData& map) {
    shell::rateUs->AddRateUsScore(1);
    AchievementController::OnCompleteLocation(map.sceneLocalizeName);
    Preferences::SetBool(fmt::format("{}{}", shell::PlayerPrefsController::IsShowLocationWarningIco, map.mapDataBaseId), true);
}

}

GlobalGameData& MapsDataBase::data() { return *engine::Resources::Load<GlobalGameData>(); }

const MapDesign& MapsDataBase::GetDesign(int map) { return data().maps.at(GetMap(map).sceneOldIndex); }

// A save without a version counts as version 0.
bool MapsDataBase::IsUpgradeApp() { return MapsDataLoader::HasSave() && MapsDataLoader::LoadVersion().value_or(0) < data().version; }

engine::Task<> MapsDataBase::LoadDataAsync() {
    if (!MapsDataLoader::HasSave()) {
        // Without a save the old loader takes over, and none of the steps further down run,
        // CompleteReset included.
        co_await OldMapsLoader::LoadMaps();
        MapsDataLoader::SaveCurrentVersion(data().version);
        co_return;
    }
    SetMaps(mapsCount());
    if (IsUpgradeApp()) {
        MapsDataLoader::ReSaveUpdatedData();
        // The version is written after the data, so an upgrade that was interrupted runs again.
        MapsDataLoader::SaveCurrentVersion(data().version);
    }
    // Maps that are new begin with what stands in the design, and their files come with what is done there.
    if (MapsDataLoader::LoadCount() != mapsCount()) {
        MapsDataLoader::RemoveObsoleteData();
        MapsDataLoader::SaveCount(mapsCount());
    }
    // Comes last, so that the map it loads, resets and saves is already upgraded.
    LocationTasksRefresh::CompleteReset();
}

void MapsDataBase::SetMaps(int count) {
    maps->assign(count, std::nullopt);
}

int MapsDataBase::mapsCount() { return data().mapCount(); }

MapData& MapsDataBase::GetMap(int map) {
    if (maps->empty()) SetMaps(mapsCount());
    std::optional<MapData>& wanted = maps->at(map);
    if (!wanted) wanted = MapsDataLoader::LoadMap(map);
    return *wanted;
}

// A special map's place names none: whatever else lies there opens with the place before it.
int MapsDataBase::GetStarsToUnlock(int map) {
    int stars = 0;
    // The highest demand so far counts: demands of 0, 20, 0 and 50 give 0, 20, 20 and 50.
    for (int place = 0; place <= map; ++place) stars = std::max(stars, data().maps.at(place).starsToUnlock);
    return stars;
}

int MapsDataBase::GetMapUnlockHardCost(int map) { return MapsDataLoader::GetMapHardCost(GetMap(map).locationType); }

void MapsDataBase::SaveMaps(bool saveLevels, bool saveTasks) {
    for (int map = 0; map < mapsCount(); ++map) MapsDataLoader::SaveChangedMap(map, saveLevels, saveTasks);
}

int MapsDataBase::CountLevels(const std::function<bool(LevelData&)>& fits) {
    int count = 0;
    for (int map = 0; map < mapsCount(); ++map) {
        MapData& each = GetMap(map);
        // A closed map ends this loop at once, before any of its levels is loaded.
        for (int level = 0; each.isOpen && level < each.levelsCount(); ++level) count += fits(each.GetLevel(level));
    }
    return count;
}

int MapsDataBase::GetMapIndex(Locations location) {
    for (int map = 0; map < mapsCount(); ++map) {
        if (GetMap(map).locationType == location) return map;
    }
    return -1;
}

void MapsDataBase::SelectLevel(int map, int level) {
    currentMap = OrFirst(map, mapsCount());
    // The map is set first, since the level is checked against that map's number of levels.
    currentLevel = OrFirst(level, GetCurrentMap().levelsCount());
}

bool MapsDataBase::IsNewestLevelPlayed() {
    MapData& map = GetCurrentMap();
    const std::optional<int> next = GetNextLevelId(currentLevel);
    // On the last level there is no next one, so the second test alone decides. Elsewhere an open
    // next level means that this one isn't the newest.
    return !(next && map.GetLevel(*next).isOpen) && !map.isLastLevelCompleted();
}

std::optional<int> MapsDataBase::TryGetNextMapId(int map) {
    return FindCommonMap(map + 1, [](const MapData&) { return true; });
}

std::optional<int> MapsDataBase::TryGetNextLockedCommonMapID() {
    return FindCommonMap(0, [](const MapData& each) { return !each.isOpen; });
}

std::optional<int> MapsDataBase::GetNextLevelId(int level) {
    const int next = level + 1;
    return next < GetCurrentMap().levelsCount() ? std::optional(next) : std::nullopt;
}

int MapsDataBase::GetMapToPlay() {
    const int selected = MapNavigationPrefs::LoadSelectedPlayerMap();
    // A selected map that is closed gives way to the last one played, and if that is closed too,
    // to map 0.
    if (GetMap(selected).isOpen) return selected;
    const int last = MapNavigationPrefs::LoadLastPlayerMap();
    return GetMap(last).isOpen ? last : 0;
}

int MapsDataBase::GetLevelToPlay(int map) {
    MapData& place = GetMap(map);
    const bool isPlayedLast = map == MapNavigationPrefs::LoadLastPlayerMap();
    // On the map played last, the search starts at the level played last; elsewhere it starts at
    // the chosen row, so row 2 means level 10.
    const int from =
        isPlayedLast ? MapNavigationPrefs::LoadLastPlayerLevel() : MapNavigationPrefs::LoadLevelDifficulty() * MapData::levelsInRow;
    std::optional<int> level = place.TryGetFirstUncompletedLevel(from);
    // Searching from 0, the first level not yet won is either level 0 or follows a won one, so it
    // can be played. If everything is won, the last level is taken.
    if (!level || !place.IsLevelOpen(*level)) level = place.TryGetFirstUncompletedLevel();
    return level.value_or(place.levelsCount() - 1);
}

void MapsDataBase::SelectMap(int map) {
    const Locations location = GetMap(map).locationType;
    Preferences::SetString(shell::PlayerPrefsController::CurrentLocation, utilities::types::EnumName(location).ToString());
    MapNavigationPrefs::SaveSelectedPlayerMap(map);
    MapNavigationPrefs::SaveLastPlayerMap(map);
    MapNavigationPrefs::SaveLastPlayerLevel(0);
    MapNavigationPrefs::SaveLevelDifficulty(0);
    // GetLevelToPlay reads the last map and level, so those are saved first. The search then
    // begins at level 0, not at a level number left over from another map.
    MapNavigationPrefs::SaveSelectedPlayerLevel(GetLevelToPlay(map));
    shell::ApplicationController::run.currentLocation = location;
}

engine::RecycledVector<TaskData*> MapsDataBase::GetTasks() {
    engine::RecycledVector<TaskData*> tasks;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        // Empty slots are left out, so a position in the result is not a slot number.
        if (TaskData* const task = GetTask(slot)) tasks.push_back(task);
    }
    return tasks;
}

bool MapsDataBase::IsLocationAllTasksCompleted() {
    MapData& map = GetCurrentMap();
    const int all = map.GetMaxTaskCount();
    // The kept count is compared first, so the levels are read only once it is high enough.
    return map.completeTasksCount >= all && map.GetCompleteTaskCount() >= all;  // its stars stay when the whole world begins anew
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

// The slot must hold a task, and one not completed before, since each call adds a star.
// CompleteCurrentTasks checks both.
void MapsDataBase::CompleteTask(int slot) {
    TaskData& task = *GetTask(slot);
    task.isCompleted = true;
    if (IsTaskHaveProgress(task.taskType)) task.currentScoreTask = task.toFinishScoreTask;
    SaveCurrentTasks();
    // Read before the star is added, so that onComplete is called just when the mark is crossed:
    // with 10 levels, the step from 19 to 20 stars calls it and the step from 20 to 21 doesn't.
    const bool wasComplete = GetCurrentMap().IsComplete();
    AddStars(GetCurrentMap(), 1, 1);
    if (!wasComplete && GetCurrentMap().IsComplete()) onComplete(currentMap);
    shell::UserStatsPrefs::TotalCompletedTasksCount.Set(shell::UserStatsPrefs::TotalCompletedTasksCount.Get() + 1);
    AchievementController::OnTaskComplete();
    shell::GPGSController::SendResultToLeaderboard(shell::UserStatsPrefs::TotalCompletedTasksCount.Get(),
                                                   shell::GPGSIds::leaderboard_number_of_completed_tasks);

    if (slot == 0 && AnalyticsTutorial::isActive()) AnalyticsTutorial::TryDisable(CountLevels(&LevelData::IsFirstTaskComplete));
    const std::optional<int> next = GetNextLevelId(currentLevel);
    if (slot == 0 && next) {
        GetCurrentMap().GetLevel(*next).isOpen.Set(true);
        MapsDataLoader::SaveChangedLevel(currentMap, *next, false);
        MapNavigationPrefs::SaveSelectedPlayerMap(currentMap);
        MapNavigationPrefs::SaveSelectedPlayerLevel(*next);
        // It may be another try, after the first one has opened a place and selected that.
        MapNavigationPrefs::SaveLastPlayerMap(currentMap);
        MapNavigationPrefs::SaveLastPlayerLevel(currentLevel);
    }
    // Stands after AddStars, because the star just won may be the one that fills the map.
    if (IsLocationAllTasksCompleted()) SubmitAllTasksCompleted(GetCurrentMap());
}

void MapsDataBase::CompleteCurrentTasks() {
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskData* const task = GetTask(slot);
        // A task completed in an earlier try is passed over, or it would bring its star twice.
        if (task && task->isFinished && !task->isCompleted) CompleteTask(slot);
    }
}

void MapsDataBase::ResetUncompletedTasksProgress() {
    for (TaskData* const task : GetTasks()) {
        if (!task->isCompleted) task->ResetProgress();
    }
}

void MapsDataBase::SaveCurrentTasks() {
    for (const std::uint8_t task : GetCurrentLevel().playerLevelId.value()) MapsDataLoader::SaveChangedTask(currentMap, currentLevel, task);
}

std::vector<int> MapsDataBase::GetCompleteTaskCounts() {
    std::vector<int> stars;
    for (int map = 0; map < mapsCount(); ++map) stars.push_back(GetMap(map).completeTasksCount);
    return stars;
}

void MapsDataBase::UpdateStarsCount(int map) {
    const int missing = GetMap(map).GetCompleteTaskCount() - GetMap(map).completeTasksCount;
    // This corrects upwards only: 12 done against 10 counted adds 2, while 0 done against 12
    // counted takes nothing away.
    if (missing > 0) AddStars(GetMap(map), missing, missing);
}

void MapsDataBase::OpenMap(int map) {
    GetMap(map).Open();
    CheckOpenedCount();
}

void MapsDataBase::CheckOpenedCount() {
    int opened = 0;
    for (int each = 0; each < mapsCount(); ++each) opened += GetMap(each).isOpen;
    AchievementController::CheckOpenedLocations(opened);
}

// A reward has opened it, so its rows begin at once.
void MapsDataBase::OpenPurchasedLocation(int map) {
    OpenMap(map);
    // Open has unlocked just level 0; this goes on to 5, 10 and so on, saving each level by
    // itself.
    for (int level = 0; level < GetMap(map).levelsCount(); level += MapData::levelsInRow) {
        GetMap(map).GetLevel(level).isOpen.Set(true);
        MapsDataLoader::SaveChangedLevel(map, level, false);
    }
}

void MapsDataBase::CheckStarsForNextMaps() {
    for (int map = 0; map < mapsCount(); ++map) {
        const MapData& each = GetMap(map);
        const bool isReached = money::Stars::global->CheckIsHave(GetStarsToUnlock(map));
        if (each.isOpen || each.cardType == LocationsCardsDisplayType::Special || !isReached) continue;
        OpenMap(map);
        // Several maps may open in one pass, and the last of them stays selected. The callback
        // comes after SelectMap, so it finds the new map selected.
        SelectMap(map);
        onOpenedByStars(map);
    }
}

void MapsDataBase::CloseLocation(int map) {
    GetMap(map).isOpen.Set(false);
    // Takes back the 1 that Open has written. The record that the map was once announced stays, so
    // opening it again doesn't announce it as new.
    Preferences::SetInt(utilities::types::EnumName(GetMap(map).locationType).ToString(), 0);
    Preferences::SetInt("NextOpenedLocation", 1);
    MapNavigationPrefs::SaveSelectedPlayerMap(0);
    MapNavigationPrefs::SaveSelectedPlayerLevel(0);
    MapNavigationPrefs::SaveLastPlayerLevel(0);
    MapsDataLoader::SaveChangedMap(map, false, false);
}

void MapsDataBase::CompleteLocation(int map) {
    MapData& location = GetMap(map);
    const bool wasComplete = location.IsComplete();
    for (int level = 0; level < location.levelsCount(); ++level) {
        location.GetLevel(level).isOpen.Set(true);
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            TaskData* const task = location.GetLevel(level).GetActiveTask(slot);
            if (!task || task->isCompleted) continue;
            task->isCompleted = true;
            if (IsTaskHaveProgress(task->taskType)) task->currentScoreTask = task->toFinishScoreTask;
        }
    }
    MapsDataLoader::SaveChangedMap(map, true, true);
    // The difference also takes in tasks that were done earlier but not counted yet.
    const int completed = location.GetCompleteTaskCount() - location.completeTasksCount;
    const int room = location.GetMaxTaskCount() - money::Stars::location->GetCount(map);  // testers also give it stars without tasks
    // With 30 tasks, 12 of them counted and 15 stars held, 18 tasks are added but just 15 stars,
    // so both end at 30.
    AddStars(location, completed, std::min(completed, room));
    if (!wasComplete && location.IsComplete()) onComplete(map);
}

}
