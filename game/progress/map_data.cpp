/*
 * Answers what can be played, what is done and which gifts wait on one map, working from its
 * levels. Levels are read on first use through GetLevel, so a question about the whole map may
 * load all of them. Opening a map and collecting a gift are saved here at once, while the choice
 * of new tasks is left for the caller to save.
 */
#include "game/progress/map_data.h"

#include <algorithm>

#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/progress/locations_warnings_prefs.h"
#include "game/progress/maps_data_loader.h"
#include "game/shell/names/game_events.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

engine::EnumNames<LocationsCardsDisplayType> NamesOf(LocationsCardsDisplayType) {
    return {{"Common", LocationsCardsDisplayType::Common}, {"Special", LocationsCardsDisplayType::Special}};
}

LevelData& MapData::GetLevel(int levelId) {
    std::optional<LevelData>& level = levels.at(levelId);
    if (!level) level = MapsDataLoader::LoadLevel(mapDataBaseId, levelId);
    return *level;
}

void MapData::Open() {
    // A map that was closed and is opened again has had its mark, so it gets neither the mark nor
    // the broadcast.
    const bool isNew = !LocationsWarningsPrefs::LoadIsShowedNewLocationWarning(mapDataBaseId);
    if (isNew) {
        LocationsWarningsPrefs::SaveNewLocationWarning(mapDataBaseId, true);
        LocationsWarningsPrefs::SaveIsShowedNewLocationWarning(mapDataBaseId, true);
    }
    isOpen.Set(true);  // whoever hears it shows that mark
    if (isNew) engine::EventBus::Broadcast(shell::GameEvents::OnNewLocationOpen);
    engine::Preferences::SetInt(utilities::types::EnumName(locationType).ToString(), 1);
    GetLevel(0).isOpen.Set(true);
    MapsDataLoader::SaveChangedMap(mapDataBaseId, false, false);
    // The map is saved without its levels, so the one just opened is saved on its own.
    MapsDataLoader::SaveChangedLevel(mapDataBaseId, 0, false);
}

// With 10 levels, 20 stars are enough, however they are spread.
bool MapData::IsComplete() const { return isOpen && completeTasksCount >= levelsCount() * 2; }

bool MapData::IsFullComplete() const {
    return isOpen && (MapsDataLoader::LoadRefreshCount(mapDataBaseId) > 0 || completeTasksCount >= GetMaxTaskCount());
}

int MapData::GetCompleteTaskCount() {
    int stars = 0;
    for (int level = 0; level < levelsCount(); ++level) stars += GetLevel(level).StarsCount();
    return stars;
}

// What was won was open, whatever an older save says.
bool MapData::IsLevelOpen(int levelId) {
    LevelData& level = GetLevel(levelId);
    // The start of a row is tested first, so level 0 never asks for level -1. Level 7 opens once
    // the first task of level 6 is done.
    return levelId % levelsInRow == 0 || level.isOpen || level.StarsCount() > 0 || GetLevel(levelId - 1).IsFirstTaskComplete();
}

std::optional<int> MapData::TryGetFirstUncompletedLevel(int fromId) {
    for (int level = fromId; level < levelsCount(); ++level) {
        if (!GetLevel(level).IsFirstTaskComplete()) return level;
    }
    return {};
}

std::optional<int> MapData::TryGetFirstLevelWithoutAllStars() {
    for (int level = 0; level < levelsCount(); ++level) {
        if (GetLevel(level).StarsCount() != LevelData::slots) return level;
    }
    return {};
}

// The first three tasks are for those who are new to the map, and never come back.
void MapData::SetNewTasks(int levelId) {
    LevelData& level = GetLevel(levelId);
    const auto& active = level.playerLevelId.value();
    // The highest id in play decides. Of 12 tasks in groups of three, 3, 4 and 8 in play give
    // group 2, so 9, 10 and 11 follow. From group 3, the last, it goes back to group 1, and an
    // empty list also leads to group 1.
    const int group = active.empty() ? 0 : std::ranges::max(active) / LevelData::slots;
    const int lastGroup = level.tasksCount() / LevelData::slots - 1;
    const int first = (group < lastGroup ? group + 1 : 1) * LevelData::slots;
    for (int slot = 0; slot < LevelData::slots; ++slot) level.ChangeTask(slot, first + slot);
}

const LevelRewardData* MapData::GetLevelReward(int levelId) const {
    const auto found = std::ranges::find(levelsRewardData, levelId, &LevelRewardData::levelId);
    return found == levelsRewardData.end() ? nullptr : &*found;
}

MapData::RewardStates MapData::GetRewardState(int levelId) {
    const LevelRewardData* const reward = GetLevelReward(levelId);
    if (!reward || !GetLevel(levelId).IsFirstTaskComplete()) return RewardStates::Disable;
    // The flags are kept by position in the gift list, so the pointer's distance from the start of
    // that list is the index.
    return isRewardsCollected.at(reward - levelsRewardData.data()) ? RewardStates::Claimed : RewardStates::Active;
}

std::optional<Reward> MapData::TakeLevelReward(int levelId) {
    if (GetRewardState(levelId) != RewardStates::Active) return {};
    // Marked and saved before the gift is returned, so a second call returns nothing.
    OnRewardCollected(levelId);
    return GetLevelReward(levelId)->levelReward;
}

void MapData::OnRewardCollected(int levelId) {
    for (std::size_t i = 0; i < levelsRewardData.size(); ++i) {
        if (levelsRewardData[i].levelId == levelId) isRewardsCollected.at(i) = true;
    }
    MapsDataLoader::SaveChangedMap(mapDataBaseId, false, false);
}

}
