#include "game/money/stars.h"

#include <numeric>

#include <fmt/format.h>

#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/game_events.h"

namespace game::money {

using engine::Preferences;

namespace {

constexpr engine::Preference<int> allStars{"Stars"};

void Save(const std::string& key, int amount) {
    Preferences::SetInt(key, amount);
    engine::EventBus::Broadcast(shell::GameEvents::UpdateSkinsHint);
}

}

void StarsMoney::LoadData() { _count = allStars.Get(); }

void StarsMoney::Set(int amount) {
    _count = amount;
    Save(allStars.key, amount);
}

std::string CurrentLocationStars::KeyOf(int mapId) { return fmt::format("LocationStars__{}", mapId); }

int CurrentLocationStars::GetCount(int mapId) const {
    const auto found = _count.find(mapId);
    return found == _count.end() ? 0 : found->second;
}

void CurrentLocationStars::SetAmount(int mapId, int amount) {
    _count[mapId] = amount;
    Save(KeyOf(mapId), amount);
}

void CurrentLocationStars::LoadData(std::span<const int> completedTasks) {
    for (int map = 0; map < static_cast<int>(completedTasks.size()); ++map) {
        _count.emplace(map, Preferences::GetInt(KeyOf(map), completedTasks[map]));
    }
    _count.emplace(_TUTORIAL_MAP_ID, Preferences::GetInt(KeyOf(_TUTORIAL_MAP_ID)));
}

void Stars::LoadData(std::span<const int> completedTasks) {
    global->LoadData();
    location->LoadData(completedTasks);
    const int completed = std::accumulate(completedTasks.begin(), completedTasks.end(), 0);
    if (!global->CheckIsHave(completed)) global->Set(completed);
}

}
