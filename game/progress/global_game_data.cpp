#include "game/progress/global_game_data.h"

#include "engine/scenes/scenes.h"
#include "game/progress/maps_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

engine::EnumNames<LocationsCardsDisplayType> NamesOf(LocationsCardsDisplayType) {
    return {{"Common", LocationsCardsDisplayType::Common}, {"Special", LocationsCardsDisplayType::Special}};
}

TaskData* LevelData::GetTask(int slot) {
    const auto place = static_cast<std::size_t>(playerLevelId.at(slot));
    return place < tasks.size() ? &tasks[place] : nullptr;
}

bool LevelData::IsFirsTaskComplete() {
    const TaskData* const first = GetTask(0);
    return first && first->currentScoreTask >= first->toFinishScoreTask;
}

void LevelData::Describe(engine::Fields<LevelData>& fields) {
    fields("gameModes", &LevelData::gameModes).Required();
    fields("tasks", &LevelData::tasks);
}

void MapData::Describe(engine::Fields<MapData>& fields) {
    fields("locationType", &MapData::locationType).Required();
    fields("sceneLocalizeName", &MapData::sceneLocalizeName).Required();
    fields("sceneId", &MapData::sceneId).Required();
    fields("cardType", &MapData::cardType);
    fields("starsToUnlock", &MapData::starsToUnlock).Range(0, 10000);
    fields("levels", &MapData::levels).Required();
}

void GlobalGameData::Describe(engine::Fields<GlobalGameData>& fields) {
    fields("version", &GlobalGameData::version).Range(1, 1000000);
    fields("reference", &GlobalGameData::reference);
    fields("maps", &GlobalGameData::maps).Required();
    fields("actualMapCount", &GlobalGameData::actualMapCount).Required();
    fields("displayOrder", &GlobalGameData::displayOrder).Required();
}

void GlobalGameData::Validate(std::vector<std::string>& problems) const {
    const int authored = static_cast<int>(maps.size());
    if (actualMapCount < 1 || actualMapCount > authored) problems.push_back(fmt::format("actualMapCount must be from 1 to {}", authored));
    for (int map = 0; map < std::min(actualMapCount, authored); ++map) {
        const MapData& each = maps[map];
        const std::string name = utilities::types::EnumName(each.locationType).ToString();
        if (each.sceneId < 0 || each.sceneId >= engine::Scenes::ListedCount() || engine::Scenes::ListedName(each.sceneId).empty()) {
            problems.push_back(fmt::format("{} has scene {}, which data/scenes.xml doesn't have", name, each.sceneId));
        }
    }
    for (const int map : displayOrder) {
        if (map < 0 || map >= authored) problems.push_back(fmt::format("displayOrder names map {}, which isn't there", map));
    }
}

}
