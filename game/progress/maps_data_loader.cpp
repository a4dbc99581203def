/*
 * Turns the player's progress on the maps into small stored values and back. Loading starts from
 * the design data and lays over it what the store holds; a value with no file gets a fallback.
 * Saving goes down from map to level to task and hands each value to Put, which compares it with
 * the store first. Both directions must therefore name the same fallback for a key. Star counts,
 * refresh counts and the version lie among the preferences instead, and the prices for opening a
 * place come from the remote configuration, with a stored copy.
 */
#include "game/progress/maps_data_loader.h"

#include "engine/application/shared_state.h"
#include "engine/storage/preferences.h"
#include "game/progress/map_hard_cost.h"
#include "game/progress/maps_data_base.h"
#include "game/saving/player_data_files.h"
#include "game/services/rs_controller.h"
#include "utilities/types/date_time_extension.h"

namespace game::progress {

using engine::Preferences;
using saving::Bytes;

namespace {

constexpr saving::PlayerDataFiles files;

// Names of folders and files. Players' saves hold them.
constexpr const char* root = "Data";
constexpr const char* count = "00";
constexpr const char* isOpen = "03";
constexpr const char* sceneOldIndex = "06";
constexpr const char* playerLevelId = "13";
constexpr const char* changeTaskList = "14";
constexpr const char* score = "21";     // only in the earlier layout, as is the next one
constexpr const char* goalThen = "22";
constexpr const char* isRewardGot = "24";
constexpr const char* isCompleted = "26";
constexpr const char* lastResetTime = "27";
constexpr const char* isRewardCollected = "28";  // followed by the map's number and the gift's
// The same name as the next one, but no clash: this file lies in a map's folder, the other in the
// root.
constexpr const char* rewardsIndexes = "29";
constexpr const char* pricesOfLocations = "29";  // in the root

constexpr const char* versionKey = "ApplicationVersion";

std::string GetPath(int map) { return fmt::format("{}/00_{}", root, map); }
std::string GetPath(int map, int level) { return fmt::format("{}/00_{}/01_{}", root, map, level); }
std::string GetPath(int map, int level, int task) { return fmt::format("{}/00_{}/01_{}/02_{}", root, map, level, task); }
// Nothing separates the two numbers, so map 1 with gift 12 and map 11 with gift 2 both give
// "28112". They stay apart because each is used with the folder of its own map.
std::string GetRewardKey(int map, int reward) { return fmt::format("{}{}{}", isRewardCollected, map, reward); }

// Writes only where the store would answer something else. Place 3 is closed by fallback, so it
// gets no file until it opens; place 0 is open by fallback, so closing it writes false. The
// fallback must be the one used in loading, or a skipped value would come back as another. A
// damaged file is replaced even if the value read from it matches.
void Put(const std::string& path, const std::string& key, bool value, bool fallback = false) {
    if (files.GetBool(path, key, fallback) != value || files.IsDamaged(path, key)) files.SetKey(path, key, value);
}
void Put(const std::string& path, const std::string& key, const Bytes& value, const Bytes& fallback = {}) {
    if (files.GetByteArray(path, key, fallback) != value || files.IsDamaged(path, key)) files.SetKey(path, key, value);
}

const Bytes firstTasks{0, 1, 2};  // what a level asks for until its map is renewed

// Used as the fallback both in LoadMap and in SaveChangedMap; a change here also changes what a
// place without a file means in existing saves.
bool IsOpenFromTheBeginning(int map) { return map == 0; }
bool IsFirstInRow(int level) { return level % MapData::levelsInRow == 0; }

template<class List>
Bytes ToBytes(const List& list) { return {list.begin(), list.end()}; }

// The gifts of a place whose tasks were renewed are drawn; the save tells which.
void LoadAfterLevelRewards(MapData& map, const std::string& path) {
    // The gifts of the design come first and stay wherever the save has nothing usable to put over
    // them.
    const GlobalGameData& data = MapsDataBase::data();
    map.levelsRewardData = data.GetLevelRewards(map.mapDataBaseId, map.openedSkin);
    const Bytes drawn = files.GetByteArray(path, rewardsIndexes, {});
    const std::vector<Reward> all = data.GetRewardsToDraw(map.mapDataBaseId, map.openedSkin);
    // With three saved numbers and five gifts, the first three are replaced and the last two stay
    // as designed. A number equal to the size of the list to draw from is already out of range,
    // and one such number rejects the whole save.
    const bool fits = drawn.size() <= map.levelsRewardData.size() &&  // fewer: there are more gifts than there were
                      std::ranges::all_of(drawn, [&](std::uint8_t each) { return each < all.size(); });
    // The numbers then stay empty in the map, which keeps SaveChangedMap from overwriting the
    // stored ones.
    if (!fits) return;
    map.rewardsIndexes = drawn;
    for (std::size_t i = 0; i < drawn.size(); ++i) map.levelsRewardData[i].levelReward = all[drawn[i]];
}

// Counts the completed tasks only if the preference is missing, and stores the result, so that
// later calls read the number. It asks MapsDataBase for the map, which is why LoadMap passes it on
// inside a function and doesn't call it while the map is still being built.
int LoadGetCompleteTaskCountOnMap(int mapId) {
    const std::string key = MapsDataLoader::GetCompleteTasksKey(mapId);
    if (!Preferences::Has(key)) Preferences::SetInt(key, MapsDataBase::GetMap(mapId).GetCompleteTaskCount());
    return Preferences::GetInt(key);
}

struct Prices {
    std::vector<MapHardCostData> remote;
    bool isLoaded = false;
};
engine::SharedState<Prices> prices;

}

bool MapsDataLoader::HasSave() { return files.HasKey(root, count); }

std::optional<int> MapsDataLoader::LoadVersion() {
    return Preferences::Has(versionKey) ? std::optional(Preferences::GetInt(versionKey)) : std::nullopt;
}
void MapsDataLoader::SaveCurrentVersion(int version) { Preferences::SetInt(versionKey, version); }

// The count takes one byte, so it can be 255 at most; 0 also stands for no save.
int MapsDataLoader::LoadCount() { return files.GetByte(root, count, 0); }
engine::OnDisk MapsDataLoader::SaveCount(int maps) { return files.SetKeyAsync(root, count, static_cast<std::uint8_t>(maps)); }

// The place's own number is the fallback: design 5 at place 5 needs no file, design 7 at place 5
// writes a 7.
void MapsDataLoader::SaveSceneOldIndex(int mapId, int designId) {
    Put(GetPath(mapId), sceneOldIndex, Bytes{static_cast<std::uint8_t>(designId)}, Bytes{static_cast<std::uint8_t>(mapId)});
}

MapData MapsDataLoader::LoadMap(int mapId) {
    const std::string path = GetPath(mapId);
    const GlobalGameData& data = MapsDataBase::data();
    MapData map;
    map.mapDataBaseId = mapId;
    map.sceneOldIndex = files.GetByte(path, sceneOldIndex, static_cast<std::uint8_t>(mapId));
    // The saved number may point past the end of today's design data. The place then takes the
    // design of its own number, which must exist, as the lookup below throws otherwise.
    if (map.sceneOldIndex >= static_cast<int>(data.maps.size())) map.sceneOldIndex = mapId;

    const MapDesign& design = data.maps.at(map.sceneOldIndex);
    map.sceneLocalizeName = design.sceneLocalizeName;
    map.locationType = design.locationType;
    map.cardType = design.cardType;
    map.sceneId = design.sceneId;
    map.openedSkin = design.openedSkin;
    // Makes room only; the contents of each level come from LoadLevel.
    map.levels.resize(design.levels.size());

    map.isOpen = ObservedLoadedData<bool>([=] { return files.GetBool(path, isOpen, IsOpenFromTheBeginning(mapId)); });
    map.completeTasksCount = LoadedData<int>([=] { return LoadGetCompleteTaskCountOnMap(mapId); });
    map.lastResetTime = LoadedData<engine::DateTime>([=] {
        engine::DateTime time;
        utilities::types::TryConvertToDateTime(files.GetString(path, lastResetTime, ""), time, {});
        return time;
    });
    LoadAfterLevelRewards(map, path);
    // One flag for each gift, so this has to follow the call that fills the list of gifts.
    for (std::size_t i = 0; i < map.levelsRewardData.size(); ++i) {
        map.isRewardsCollected.push_back(files.GetBool(path, GetRewardKey(mapId, static_cast<int>(i)), false));
    }
    return map;
}

LevelData MapsDataLoader::LoadLevel(int mapId, int levelId) {
    const std::string path = GetPath(mapId, levelId);
    const LevelDesign& design = MapsDataBase::GetDesign(mapId).levels.at(levelId);
    LevelData level;
    level.mapDataBaseId = mapId;
    level.levelDataBaseId = levelId;
    level.gameModes = design.gameModes;
    level.tasks.resize(design.levelTasks.size());
    level.isOpen = LoadedData<bool>([=] { return files.GetBool(path, isOpen, IsFirstInRow(levelId)); });
    // The design is captured by reference, so it must stay where it is for as long as this
    // function may run. The player's tasks are given by copy of the path and checked against the
    // design.
    level.playerLevelId = LoadedData<Bytes>([=, &design] {
        const Bytes active = files.GetByteArray(path, playerLevelId, firstTasks);
        // All or nothing: there must be exactly three numbers, each of a task in the design. With
        // five tasks, {0, 1, 4} is kept, while {0, 1, 5} or a list of two falls back to {0, 1, 2}.
        const bool isWhole = active.size() == firstTasks.size() &&
                             std::ranges::all_of(active, [&](std::uint8_t task) { return task < design.levelTasks.size(); });
        return isWhole ? active : firstTasks;
    });
    level.changeTaskList = LoadedData<Bytes>([=] { return files.GetByteArray(path, changeTaskList, {}); });
    return level;
}

TaskData MapsDataLoader::LoadTask(int mapId, int levelId, int taskId) {
    const std::string path = GetPath(mapId, levelId, taskId);
    TaskData task;
    // Assigns just the goal part from the design; the player's part of the task is filled in
    // below.
    static_cast<TaskGoal&>(task) = MapsDataBase::GetDesign(mapId).levels.at(levelId).levelTasks.at(taskId);
    task.reward = MapsDataBase::data().GetTaskReward(mapId, taskId);
    task.isRewardGot = LoadedData<bool>([=] { return files.GetBool(path, isRewardGot, false); });
    // Read at once, since the score on the next line depends on it. The score itself isn't stored:
    // a completed task shows its full goal, another one starts at 0.
    task.isCompleted = files.GetBool(path, isCompleted, false);
    task.currentScoreTask = task.isCompleted ? task.toFinishScoreTask : 0;
    return task;
}

// The map must already be in MapsDataBase, as its values are taken from there. Asking for tasks
// has an effect only together with levels, since tasks are reached through their level.
void MapsDataLoader::SaveChangedMap(int mapId, bool saveLevels, bool saveTasks) {
    MapData& map = MapsDataBase::GetMap(mapId);
    const std::string path = GetPath(mapId);
    for (int level = 0; saveLevels && level < map.levelsCount(); ++level) SaveChangedLevel(mapId, level, saveTasks);
    Put(path, isOpen, map.isOpen, IsOpenFromTheBeginning(mapId));
    if (!map.rewardsIndexes.empty()) Put(path, rewardsIndexes, map.rewardsIndexes);  // else some may wait for another version
    const engine::DateTime renewed = map.lastResetTime;
    // A place that was never renewed has the default time and is written as empty text, which
    // equals the fallback and so needs no file. The text is compared and stored as bytes, and
    // LoadMap reads it as a string.
    Put(path, lastResetTime, ToBytes(renewed == engine::DateTime() ? "" : utilities::types::ToXMLString(renewed)));
    for (std::size_t i = 0; i < map.isRewardsCollected.size(); ++i) {
        Put(path, GetRewardKey(mapId, static_cast<int>(i)), map.isRewardsCollected[i]);
    }
}

void MapsDataLoader::SaveChangedLevel(int mapId, int levelId, bool saveTasks) {
    LevelData& level = MapsDataBase::GetMap(mapId).GetLevel(levelId);
    const std::string path = GetPath(mapId, levelId);
    for (int task = 0; saveTasks && task < level.tasksCount(); ++task) SaveChangedTask(mapId, levelId, task);
    Put(path, isOpen, level.isOpen, IsFirstInRow(levelId));
    Put(path, playerLevelId, level.playerLevelId, firstTasks);
    Put(path, changeTaskList, level.changeTaskList);
}

void MapsDataLoader::SaveChangedTask(int mapId, int levelId, int taskId) {
    const TaskData& task = MapsDataBase::GetMap(mapId).GetLevel(levelId).GetTask(taskId);
    const std::string path = GetPath(mapId, levelId, taskId);
    Put(path, isCompleted, task.isCompleted);
    Put(path, isRewardGot, task.isRewardGot);
}

int MapsDataLoader::LoadRefreshCount(int mapId) { return Preferences::GetInt(fmt::format("_TASKS_REFRESH_COUNT_{}", mapId)); }
void MapsDataLoader::SaveRefreshCount(int mapId, int times) {
    Preferences::SetInt(fmt::format("_TASKS_REFRESH_COUNT_{}", mapId), times);
}

std::string MapsDataLoader::GetCompleteTasksKey(int mapId) { return fmt::format("Map_{}_CompleteTasks", mapId); }

// The remote prices, also those of an earlier start; until there are any, the usual ones.
int MapsDataLoader::GetMapHardCost(shell::Locations location) {
    const std::vector<MapHardCostData>& usual = engine::Resources::Load<MapHardCostDataContainer>()->mapHardCostData;
    // Runs again at each call until prices are settled. Once the remote text has been read, or a
    // stored one exists, later calls skip this and keep the parsed list.
    if (!prices->isLoaded) {
        const bool isReady = services::RSController::IsFirebaseInitialized();
        const std::string text = isReady ? services::RSController::RSGetFirebaseString("unlockLocationPrice")
                                         : files.GetString(root, pricesOfLocations, "");
        // The text is stored only if it differs from the copy, so an unchanged price list costs no
        // write.
        if (isReady && text != files.GetString(root, pricesOfLocations, "")) files.SetKey(root, pricesOfLocations, text);
        prices->remote = progress::GetMapHardCost(text, usual);
        prices->isLoaded = isReady || files.HasKey(root, pricesOfLocations);
    }
    constexpr int nobodyHasThat = 9999;
    const auto found = std::ranges::find(prices->remote, location, &MapHardCostData::location);
    // A location that isn't in the list gets a price too high to pay instead of an error.
    return found == prices->remote.end() ? nobodyHasThat : found->cost;
}

// An earlier layout kept how far a task had got, and not whether that was enough.
void MapsDataLoader::ReSaveUpdatedData() {
    for (int map = 0; map < LoadCount(); ++map) {
        const std::vector<LevelDesign>& levels = MapsDataBase::GetDesign(map).levels;
        for (int level = 0; level < static_cast<int>(levels.size()); ++level) {
            for (int task = 0; task < static_cast<int>(levels[level].levelTasks.size()); ++task) {
                const std::string path = GetPath(map, level, task);
                // A reward file without a completion file marks a task not yet converted. Those
                // already converted are passed over, so running this again changes nothing for
                // them.
                if (!files.HasKey(path, isRewardGot) || files.HasKey(path, isCompleted)) continue;
                // Compares with the goal saved at that time, not with today's: 30 of 30 is
                // completed, 29 of 30 isn't.
                files.SetKey(path, isCompleted, files.GetUshort(path, score, 0) >= files.GetUshort(path, goalThen, 0));
            }
        }
    }
}

// Has to run after ReSaveUpdatedData. With an old goal of 30, a score of 30 and a goal of 50
// today, clearing first would set the score to 0 and the task would no longer count as completed.
void MapsDataLoader::RemoveObsoleteData() {
    const auto remove = [](const std::string& path, std::initializer_list<const char*> keys) {
        for (const char* const key : keys) files.DeleteKey(path, key);
    };
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
        remove(GetPath(map), {"07", "25"});
        const std::vector<LevelDesign>& levels = MapsDataBase::GetDesign(map).levels;
        for (int level = 0; level < static_cast<int>(levels.size()); ++level) {
            remove(GetPath(map, level), {"12"});
            for (int task = 0; task < static_cast<int>(levels[level].levelTasks.size()); ++task) {
                const std::string path = GetPath(map, level, task);
                remove(path, {"15", "16", "18", "17", "19", "20", "23", "10", "08", "05"});
                const int goal = levels[level].levelTasks[task].toFinishScoreTask;
                // Only an existing score is touched, so no new files appear. The zero is given as
                // 16 bits, the width in which the score is read.
                if (files.HasKey(path, score) && files.GetUshort(path, score, 0) < goal) files.SetKey(path, score, std::uint16_t(0));
            }
        }
    }
}

}
