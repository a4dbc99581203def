/*
 * Keeps star counts in memory and writes each change to the preferences at once, telling the
 * skins' hint about it. Counts are answered from memory alone, so LoadData comes before any Add:
 * an earlier one would start from 0 and save that over the stored number.
 */
#include "game/money/stars.h"

#include <algorithm>
#include <numeric>

#include <fmt/format.h>

#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::money {

using engine::Preferences;

namespace {

constexpr int most = shell::UserStatsPrefs::mostCounted;
constexpr engine::Preference<int> allStars{"Stars", 0, 0, most};

int Load(const std::string& key, int fallback = 0) { return engine::Preference<int>{key.c_str(), fallback, 0, most}.Get(); }
void Save(const std::string& key, int amount) {
    Preferences::SetInt(key, amount);
    engine::EventBus::Broadcast(shell::GameEvents::UpdateSkinsHint);
}

}

void StarsMoney::LoadData() { _count = allStars.Get(); }

void StarsMoney::Set(int amount) {
    _count = std::min(amount, most);
    Save(allStars.key, _count);
}

std::string CurrentLocationStars::KeyOf(int mapId) { return fmt::format("LocationStars__{}", mapId); }

int CurrentLocationStars::GetCount(int mapId) const {
    const auto found = _count.find(mapId);
    return found == _count.end() ? 0 : found->second;
}

void CurrentLocationStars::SetAmount(int mapId, int amount) {
    _count[mapId] = std::min(amount, most);
    Save(KeyOf(mapId), _count[mapId]);
}

void CurrentLocationStars::LoadData(std::span<const int> completedTasks) {
    for (int map = 0; map < static_cast<int>(completedTasks.size()); ++map) {
        // A place without a saved count takes its completed tasks instead: 7 tasks and no key give
        // 7. A place that is in the map already keeps its count, as emplace doesn't overwrite.
        _count.emplace(map, Load(KeyOf(map), completedTasks[map]));
    }
    _count.emplace(_TUTORIAL_MAP_ID, Load(KeyOf(_TUTORIAL_MAP_ID)));
}

void Stars::LoadData(std::span<const int> completedTasks) {
    global->LoadData();
    location->LoadData(completedTasks);
    const int completed = std::accumulate(completedTasks.begin(), completedTasks.end(), 0);
    // With 12 completed tasks, a total of 9 is raised to 12 and saved, while 15 stays.
    if (!global->CheckIsHave(completed)) global->Set(completed);
}

}
