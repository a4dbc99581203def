/*
 * Starts a finished map over and tells when that is possible. The state follows from two things:
 * the time since the map's last restart and the stars held for it. A restart first changes the
 * records in the preferences and marks a bonus as waiting, then one helper renews the map's tasks,
 * gifts, time and count and saves them together. The same helper finishes a restart that was cut
 * short. The bonus stays marked until the caller reports that it was claimed.
 */
#include "game/progress/location_tasks_refresh.h"

#include <algorithm>
#include <numeric>

#include "engine/maths/random.h"
#include "engine/storage/preferences.h"
#include "game/money/stars.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/maps_data_loader.h"
#include "game/shell/names/preference_keys.h"

namespace game::progress {

using engine::Preferences;
using engine::TimeSpan;

namespace {

constexpr engine::Preference<bool> isHaveUnclaimedBonus{"IsHaveUnclaimedResetBonus"};
constexpr const char* unclaimedBonusMapId = "UnclaimedBonusMapId";
constexpr int noMap = -1;
constexpr engine::Preference<int> mapBeingReset{"MapBeingReset", noMap};  // in saves of earlier versions, which were killed then

TimeSpan Hours(int hours) { return std::chrono::duration_cast<TimeSpan>(std::chrono::hours(hours)); }

void ResetTasks(MapData& map) {
    for (int levelId = 0; levelId < map.levelsCount(); ++levelId) {
        LevelData& level = map.GetLevel(levelId);
        // Goes through the level's whole task list, not just the tasks in play, so that those of
        // later rounds also start from nothing.
        for (int task = 0; task < level.tasksCount(); ++task) {
            level.GetTask(task).ResetProgress();
            level.GetTask(task).isRewardGot.Set(false);
        }
        level.changeTaskList.Set({});
        // The ids in play are still there at this point, and SetNewTasks needs them to move on to
        // the next group.
        map.SetNewTasks(levelId);
    }
}

// No gift twice, as long as there are others.
void DrawLevelRewards(MapData& map) {
    const std::vector<Reward> all = MapsDataBase::data().GetRewardsToDraw(map.mapDataBaseId, map.openedSkin);
    std::vector<std::uint8_t> drawn(all.size());
    std::iota(drawn.begin(), drawn.end(), std::uint8_t{0});
    engine::Random::Shuffle(drawn);
    // With 4 gifts to draw from and 6 places, four indexes remain and the last two places keep the
    // gift they had. With 9 gifts, six different ones are used.
    drawn.resize(std::min(drawn.size(), map.levelsRewardData.size()));
    for (std::size_t i = 0; i < drawn.size(); ++i) map.levelsRewardData[i].levelReward = all[drawn[i]];
    map.rewardsIndexes = std::move(drawn);
    map.isRewardsCollected.assign(map.levelsRewardData.size(), false);
}

void ResetMap(int mapId) {
    MapData& map = MapsDataBase::GetMap(mapId);
    if (map.isOpen) {
        ResetTasks(map);
        // Of 12 levels, 0, 5 and 10 start open and the others closed.
        for (int levelId = 0; levelId < map.levelsCount(); ++levelId) map.GetLevel(levelId).isOpen.Set(levelId % MapData::levelsInRow == 0);
    }
    DrawLevelRewards(map);
    map.lastResetTime.Set(engine::Calendar::now());
    map.completeTasksCount.Set(0);
    MapsDataLoader::SaveChangedMap(mapId, true, true);
}

}

int LocationTasksRefresh::GoalTasksCount(int mapId) { return MapsDataBase::GetMap(mapId).GetMaxTaskCount(); }

TimeSpan LocationTasksRefresh::GetCooldownLeft(int mapId) {
    const TimeSpan whole = Hours(MapsDataBase::data().refreshHours);
    MapData& map = MapsDataBase::GetMap(mapId);
    const engine::DateTime now = engine::Calendar::now();
    // A time in the future would make the elapsed time negative, and the wait longer than the
    // whole cooldown.
    if (map.lastResetTime.value() > now) {  // the clock was ahead, and has been put right
        map.lastResetTime.Set(now);
        MapsDataLoader::SaveChangedMap(mapId, false, false);
    }
    // With a cooldown of 24 hours, 5 hours gone leave 19, and 30 hours gone would give -6, which
    // becomes 0.
    return std::max(whole - (now - map.lastResetTime.value()), TimeSpan(0));
}

LocationTasksRefresh::State LocationTasksRefresh::GetState(int mapId) {
    if (GetCooldownLeft(mapId) > TimeSpan(0)) return State::Cooldown;
    return money::Stars::location->CheckIsHave(mapId, GoalTasksCount(mapId)) ? State::Active : State::Inactive;
}

void LocationTasksRefresh::SkipCooldownTime(int mapId) {
    if (GetState(mapId) != State::Cooldown) return;
    MapData& map = MapsDataBase::GetMap(mapId);
    // Moving the restart back shortens the wait: if a film is worth 4 hours, 19 left become 15.
    // Past the end, GetCooldownLeft stops at 0.
    map.lastResetTime.Set(map.lastResetTime.value() - Hours(MapsDataBase::data().refreshHoursPerAdvertisement));
    MapsDataLoader::SaveChangedMap(mapId, false, false);
}

void LocationTasksRefresh::ResetProcess(int mapId) {
    Preferences::SetInt(MapsDataLoader::GetCompleteTasksKey(mapId), 0);
    money::Stars::location->SetAmount(mapId, 0);
    Preferences::SetInt(unclaimedBonusMapId, mapId);
    isHaveUnclaimedBonus.Set(true);
    Preferences::SetBool(fmt::format("{}{}", shell::PlayerPrefsController::IsShowLocationWarningIco, mapId), false);
    // IsFullComplete also goes by this count, so the map still passes as fully complete once its
    // stars are gone.
    MapsDataLoader::SaveRefreshCount(mapId, MapsDataLoader::LoadRefreshCount(mapId) + 1);
    AchievementController::OnResetProgress();
    ResetMap(mapId);
}

void LocationTasksRefresh::CompleteReset() {
    const int mapId = mapBeingReset.Get();
    if (mapId < 0 || mapId >= MapsDataBase::mapsCount()) return;
    ResetMap(mapId);
    // Cleared last, so that a reset stopped halfway is done again at the next start.
    mapBeingReset.Set(noMap);
}

void LocationTasksRefresh::ResetAllTasks() {
    for (int mapId = 0; mapId < MapsDataBase::mapsCount(); ++mapId) {
        MapData& map = MapsDataBase::GetMap(mapId);
        if (!map.isOpen) continue;
        ResetTasks(map);
        // The gifts are not drawn anew here, but they can be collected again.
        map.isRewardsCollected.assign(map.isRewardsCollected.size(), false);
    }
    MapsDataBase::SaveMaps(true, true);
}

std::optional<Reward> LocationTasksRefresh::GetWaitingBonus() {
    if (!isHaveUnclaimedBonus.Get()) return {};
    return MapsDataBase::data().GetMapResetBonus(Preferences::GetInt(unclaimedBonusMapId));
}

void LocationTasksRefresh::OnBonusClaimed() { isHaveUnclaimedBonus.Set(false); }

}
