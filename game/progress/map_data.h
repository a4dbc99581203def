#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/date_time.h"
#include "game/progress/level_data.h"
#include "game/shell/names/locations.h"

namespace game::progress {

enum class LocationsCardsDisplayType : std::uint8_t { Common = 0, Special = 1 };
engine::EnumNames<LocationsCardsDisplayType> NamesOf(LocationsCardsDisplayType);

// A gift that waits on a level until its first task is done.
struct LevelRewardData {
    int levelId = 0;
    Reward levelReward;
};

// A place with what the player has done there. Its levels lie in rows of five; the first of each row can always be
// played, the others once the one before is won.
struct MapData {
    static constexpr int levelsInRow = 5;

    int mapDataBaseId = 0;  // its place in the order
    int sceneOldIndex = 0;  // its number in the design data
    std::string sceneLocalizeName;
    shell::Locations locationType = shell::Locations::Farm;
    LocationsCardsDisplayType cardType = LocationsCardsDisplayType::Common;
    int sceneId = 0;
    int openedSkin = -1;  // the skin that comes with it and that its rivals wear; -1 for none

    ObservedLoadedData<bool> isOpen;
    LoadedData<int> completeTasksCount;  // its stars
    LoadedData<engine::DateTime> lastResetTime;
    std::vector<LevelRewardData> levelsRewardData;
    std::vector<bool> isRewardsCollected;      // by the place in that list
    std::vector<std::uint8_t> rewardsIndexes;  // since its tasks were renewed: which gifts were drawn
    std::vector<std::optional<LevelData>> levels;  // each read when it is needed

    int levelsCount() const { return static_cast<int>(levels.size()); }
    LevelData& GetLevel(int levelId);

    void Open();
    bool IsComplete() const;      // two stars a level, on average
    bool IsFullComplete() const;  // all stars, now or before it was renewed
    int GetMaxTaskCount() const { return levelsCount() * LevelData::slots; }
    int GetCompleteTaskCount();  // as its tasks say; `completeTasksCount` is what was counted
    bool isLastLevelCompleted() { return GetLevel(levelsCount() - 1).IsFirstTaskComplete(); }

    // It can be played: the first of a row from the beginning, the others once the one before is won.
    bool IsLevelOpen(int levelId);
    // The first level whose first task isn't done. Without one, nothing.
    std::optional<int> TryGetFirstUncompletedLevel(int fromId = 0);
    std::optional<int> TryGetFirstLevelWithoutAllStars();

    // The level asks for its next three tasks. Not saved yet.
    void SetNewTasks(int levelId);

    // The gift on this level, if there is one.
    enum class RewardStates { Disable, Active, Claimed };
    const LevelRewardData* GetLevelReward(int levelId) const;
    RewardStates GetRewardState(int levelId);
    std::optional<Reward> TakeLevelReward(int levelId);  // as LevelData::TakeReward
    void OnRewardCollected(int levelId);
};

}
