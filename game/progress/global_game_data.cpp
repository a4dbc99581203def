/*
 * Describes and checks the authored maps and the pay of places, and answers what a place pays for
 * tasks, rows and a reset. OnLoaded makes the levels of each map from its levelsData by way of
 * LevelRules, and Validate counts the sets of these made levels. The pay methods take a place in
 * the order, not a map's number, and return an empty result for one past the end of places.
 */
#include "game/progress/global_game_data.h"

#include "engine/scenes/scenes.h"
#include "game/progress/level_rules.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

// The player's first slot holds an index into levelTasks. The cast turns a negative index into a
// huge one, so the single comparison with the size refuses it too.
bool LevelDesign::IsFirsTaskComplete() const {
    const auto first = static_cast<std::size_t>(playerLevelId[0]);
    return first < levelTasks.size() && levelTasks[first].currentScoreTask >= levelTasks[first].toFinishScoreTask;
}

void MapDesign::Describe(engine::Fields<MapDesign>& fields) {
    fields("locationType", &MapDesign::locationType).Required();
    fields("sceneLocalizeName", &MapDesign::sceneLocalizeName).Required();
    fields("sceneId", &MapDesign::sceneId).Required();
    fields("cardType", &MapDesign::cardType);
    fields("starsToUnlock", &MapDesign::starsToUnlock).Range(0, 10000);
    // Only real skins are in range; a map that leaves the field out keeps -1, for none.
    fields("openedSkin", &MapDesign::openedSkin).Range(0, 255);
    fields("levels", &MapDesign::levelsData).Required();
}

void PlacePay::Describe(engine::Fields<PlacePay>& fields) {
    fields("tasks", &PlacePay::tasks).Required();
    fields("taskRewards", &PlacePay::taskRewards);
    fields("booster", &PlacePay::booster);
    fields("gems", &PlacePay::gems).Range(0, 1000);
    fields("refresh", &PlacePay::refresh).Range(0, 1000000);
}

void GlobalGameData::Describe(engine::Fields<GlobalGameData>& fields) {
    fields("version", &GlobalGameData::version).Range(1, 1000000);
    fields("reference", &GlobalGameData::reference);
    fields("maps", &GlobalGameData::maps).Required();
    fields("places", &GlobalGameData::places);
    fields("refreshHours", &GlobalGameData::refreshHours).Range(0, 1000);
    fields("refreshHoursPerAdvertisement", &GlobalGameData::refreshHoursPerAdvertisement).Range(0, 1000);
    fields("actualMapCount", &GlobalGameData::actualMapCount).Required();
    fields("displayOrder", &GlobalGameData::displayOrder).Required();
}

void GlobalGameData::OnLoaded() {
    const LevelRules* const rules = engine::Resources::Load<LevelRules>();
    // Without LevelRules the loop doesn't run, and the maps keep the levels they had.
    for (int map = 0; rules && map < static_cast<int>(maps.size()); ++map) {
        MapDesign& made = maps[map];
        // The first map's levelsData is read for each map that is made, so it must be set whenever
        // another map's is.
        if (made.levelsData) made.levels = rules->MakeLevels(*made.levelsData, map, made.openedSkin, *maps.front().levelsData);
    }
}

void GlobalGameData::Validate(std::vector<std::string>& problems) const {
    const int authored = static_cast<int>(maps.size());
    // GetMaps spans this many entries of maps, so a larger count would reach past its end.
    if (actualMapCount < 1 || actualMapCount > authored) problems.push_back(fmt::format("actualMapCount must be from 1 to {}", authored));
    // The smaller number keeps the loop inside maps even when the count has just been reported as
    // wrong.
    for (int map = 0; map < std::min(actualMapCount, authored); ++map) {
        const MapDesign& each = maps[map];
        const std::string name = utilities::types::EnumName(each.locationType).ToString();
        if (each.sceneId < 0 || each.sceneId >= engine::Scenes::ListedCount() || engine::Scenes::ListedName(each.sceneId).empty()) {
            // Paths count elements from 1, the list from 0.
            problems.push_back(fmt::format("{}: {} has scene {}, which data/scenes.xml doesn't have", At(fmt::format("maps/*[{}]", map + 1)), name,
                                           each.sceneId));
        }
    }
    // Levels are counted over all maps in play, not map by map, so a set used twice on each of two
    // maps is reported.
    std::map<std::string, int> levelsBySet;
    for (int map = 0; map < std::min(actualMapCount, authored); ++map) {
        for (const LevelDesign& level : maps[map].levels) ++levelsBySet[SetOf(level)];
    }
    for (const auto& [set, count] : levelsBySet) {
        if (count > 3) problems.push_back(fmt::format("{} levels ask for {}; nobody wants to meet that more than three times", count, set));
    }
    for (std::size_t place = 0; place < places.size(); ++place) {
        // GetTaskReward reads one entry for each slot and GetRewardsToDraw reads the last, so a
        // shorter list would fail there.
        if (places[place].tasks.size() == LevelData::slots) continue;
        problems.push_back(fmt::format("{}: place {} has to pay for {} tasks", At(fmt::format("places/*[{}]", place + 1)), place, LevelData::slots));
    }
    for (const int map : displayOrder) {
        // Compared with all authored maps, so the order may also name maps beyond actualMapCount.
        if (map < 0 || map >= authored) problems.push_back(fmt::format("displayOrder names map {}, which isn't there", map));
    }
}

// An authored reward goes before the coins, and an empty one falls back to them. Only the upper
// end of place is checked, so it must not be negative.
Reward GlobalGameData::GetTaskReward(int place, int taskId) const {
    if (place >= static_cast<int>(places.size())) return {};
    const PlacePay& pay = places[place];
    // Ids wrap around the slots: with three of them, tasks 1, 4 and 7 are all paid as the second.
    const std::size_t slot = taskId % LevelData::slots;
    if (slot < pay.taskRewards.size() && !pay.taskRewards[slot].IsEmpty()) return pay.taskRewards[slot];
    return {.coins = pay.tasks.at(slot)};
}

std::vector<LevelRewardData> GlobalGameData::GetLevelRewards(int place, int skin) const {
    const std::vector<Reward> all = GetRewardsToDraw(place, skin);
    std::vector<LevelRewardData> rewards;
    for (int row = 0; row < 3 && row < static_cast<int>(all.size()); ++row) {
        // The last level of a row, counted from 0: with 4 levels in a row, the rewards lie on
        // levels 3, 7 and 11.
        rewards.push_back({(row + 1) * MapData::levelsInRow - 1, all[row]});
    }
    return rewards;
}

// The order matters, because GetLevelRewards gives the first three entries to the three rows;
// anything new belongs after them. The coins are five times the pay of the last task, so tasks of
// 10, 20, 30 make it 150.
std::vector<Reward> GlobalGameData::GetRewardsToDraw(int place, int skin) const {
    if (place >= static_cast<int>(places.size())) return {};
    const PlacePay& pay = places[place];
    return {{.boosters = 3, .booster = pay.booster},
            {.gems = pay.gems},
            {.gems = 4, .skinLevelOf = skin},
            {.boosters = 3, .booster = shell::BoosterType::HoleRain},
            {.energy = 1},
            {.coins = 5 * pay.tasks.back()}};
}

Reward GlobalGameData::GetMapResetBonus(int place) const {
    if (place >= static_cast<int>(places.size())) return {};
    return {.coins = places[place].refresh};
}

}
