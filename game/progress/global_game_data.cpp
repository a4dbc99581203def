#include "game/progress/global_game_data.h"

namespace game::progress {

engine::EnumNames<LocationsCardsDisplayType> NamesOf(LocationsCardsDisplayType) {
    return {{"Common", LocationsCardsDisplayType::Common}, {"Special", LocationsCardsDisplayType::Special}};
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
    fields("maps", &GlobalGameData::maps).Required();
    fields("displayOrder", &GlobalGameData::displayOrder).Required();
}

}
