#include "game/progress/old_maps_loader.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "engine/data/kinds.h"
#include "engine/flow/task.h"
#include "engine/flow/wait.h"
#include "engine/storage/preferences.h"
#include "engine/time/slices.h"
#include "game/progress/locations_warnings_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/maps_data_loader.h"
#include "game/services/rs_controller.h"
#include "game/shell/tutorial/first_tutorial_prefs.h"

namespace game::progress {

using engine::Preferences;

namespace {

std::vector<std::uint8_t> GetDefaultOrder(int size) {
    std::vector<std::uint8_t> order(size);
    std::iota(order.begin(), order.end(), std::uint8_t{0});
    return order;
}

// The second place of a map that lies at two.
std::optional<std::size_t> CheckDuplicate(const std::vector<std::uint8_t>& order) {
    for (auto first = order.begin(); first != order.end(); ++first) {
        const auto second = std::find(first + 1, order.end(), *first);
        if (second != order.end()) return second - order.begin();
    }
    return {};
}

std::uint8_t FindUnused(const std::vector<std::uint8_t>& order) {
    std::uint8_t map = 0;
    while (std::ranges::find(order, map) != order.end()) ++map;
    return map;
}

// What an old version has stored for a level. A finished task was one that had reached its goal.
void TakeOver(const LevelDesign& old, LevelData& level) {
    if (old.isOpen) level.isOpen.Set(true);
    level.playerLevelId.Set({old.playerLevelId.begin(), old.playerLevelId.end()});
    level.changeTaskList.Set({old.changeTaskList.begin(), old.changeTaskList.end()});
    for (int id = 0; id < level.tasksCount(); ++id) {
        const TaskDesign& from = old.levelTasks[id];
        TaskData& task = level.GetTask(id);
        task.isCompleted = from.currentScoreTask >= from.toFinishScoreTask;
        task.currentScoreTask = task.isCompleted ? task.toFinishScoreTask : 0;
        task.isRewardGot.Set(from.isRewardGot);
    }
}

// The game doesn't wait for it: a full disk must not keep anybody from playing.
engine::Task<> FinishSave(int maps, bool isNewPlayer) {
    co_await MapsDataLoader::SaveCount(maps);
    if (!isNewPlayer) co_return;
    // The old save has just been made, is large, and would make a new player look like an old one.
    Preferences::Delete(GlobalGameData::progressKey);
    Preferences::Delete(GlobalGameData::openLevelsKey);
}

}

std::vector<std::uint8_t> GetRemoteOrder(std::string_view text, int size) {
    const std::vector<std::uint8_t> usual = GetDefaultOrder(size);
    if (text.empty() || size == 0) return usual;

    std::vector<std::uint8_t> order(size);
    const auto put = [&](std::string_view part, std::size_t place) {
        std::uint8_t map = 0;
        if (engine::ReadNumber(part, map) && map < size) order[place] = map;
    };
    std::size_t place = 0;
    while (place < order.size()) {
        const std::size_t end = text.find('_', 1);  // of two in a row, the second one spoils the number
        if (end == text.npos) break;
        put(text.substr(0, end), place++);
        text.remove_prefix(end + 1);
    }
    if (place < order.size()) put(text, order.size() - 1);  // a last part without a sign behind it is about the last place

    for (int attempt = 0; attempt < size; ++attempt) {
        const auto twice = CheckDuplicate(order);
        if (!twice) return order;
        order[*twice] = usual[*twice];
        if (const auto still = CheckDuplicate(order)) order[*still] = FindUnused(order);
    }
    return CheckDuplicate(order) ? usual : order;
}

engine::Task<> OldMapsLoader::LoadMaps() {
    engine::Slices slices;  // the first cover's mascot is chewing
    GlobalGameData& data = MapsDataBase::data();
    const bool isNewPlayer = !Preferences::Has(GlobalGameData::progressKey);
    data.LoadData(false);
    MapsDataBase::SetMaps(data.mapCount());

    const std::string remote = services::RSController::RSGetFirebaseString("locationsOrder");
    const std::vector<std::uint8_t> order = GetRemoteOrder(Preferences::Has("FirstGameStart") ? remote : "", data.mapCount());
    for (int map = 0; map < data.mapCount(); ++map) {
        if (slices.IsFrameFull()) co_await engine::NextFrame();
        MapsDataLoader::SaveSceneOldIndex(map, order[map]);
        MapData& placed = MapsDataBase::GetMap(map);
        const MapDesign& old = data.maps[order[map]];
        if (old.isOpen || map == 0) placed.isOpen.Set(true);
        if (!isNewPlayer) {
            for (int level = 0; level < placed.levelsCount(); ++level) TakeOver(old.levels[level], placed.GetLevel(level));
        }
        MapsDataLoader::SaveChangedMap(map, !isNewPlayer, !isNewPlayer);
    }
    // Who begins in the story knows its first place. After the older tutorial it is new.
    if (!shell::FirstTutorialPrefs::isEnabled.Get()) {
        LocationsWarningsPrefs::SaveNewLocationWarning(0, false);
        LocationsWarningsPrefs::SaveIsShowedNewLocationWarning(0, true);
    }
    FinishSave(data.mapCount(), isNewPlayer);
}

}
