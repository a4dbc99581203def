#include "game/rounds/rules/locations_data.h"

#include <algorithm>

#include "game/progress/maps_data_base.h"
#include "game/rounds/rules/game_controller.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using progress::MapsDataBase;

GameController* LocationsDataContainer::GetLocationData(shell::Locations location) const {
    const auto found = std::ranges::find(locationsData, location, &GameController::location);
    return found == locationsData.end() ? nullptr : *found;
}

void LocationsDataContainer::Describe(engine::Fields<LocationsDataContainer>& fields) {
    fields("locations", &LocationsDataContainer::locationsData).Required();
}

void LocationsDataContainersContainer::Describe(engine::Fields<LocationsDataContainersContainer>& fields) {
    fields("story", &LocationsDataContainersContainer::story).Required();
    fields("collectingObjectsEvent", &LocationsDataContainersContainer::collectingObjectsEvent).Required();
    fields("goldenFeverEvent", &LocationsDataContainersContainer::goldenFeverEvent).Required();
    fields("oddityEvent", &LocationsDataContainersContainer::oddityEvent).Required();
    fields("enemiesHuntEvent", &LocationsDataContainersContainer::enemiesHuntEvent).Required();
    fields("timeIncreasingEvent", &LocationsDataContainersContainer::timeIncreasingEvent).Required();
}

void LocationsDataContainersContainer::Validate(std::vector<std::string>& problems) const {
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
        const shell::Locations location = MapsDataBase::data().maps.at(map).locationType;
        const GameController* const settings = story.GetLocationData(location);
        if (settings && settings->IsInStory()) continue;
        problems.push_back(fmt::format("{} has no {}", utilities::types::EnumName(location).ToString(), settings ? "modes" : "settings"));
    }
}

const LocationsDataContainer* LocationsDataContainersContainer::ForEvent(shell::GameModeTypes event) const {
    using Kind = shell::GameModeExtension;
    if (Kind::IsZubosEvent(event)) return &goldenFeverEvent;
    if (Kind::IsOddityEvent(event)) return &oddityEvent;
    if (Kind::IsCollectingObjectsEvent(event)) return &collectingObjectsEvent;
    if (Kind::IsEnemiesHuntEvent(event)) return &enemiesHuntEvent;
    if (Kind::IsTimeIncreasingEvent(event)) return &timeIncreasingEvent;
    return nullptr;
}

GameController& GetCurrentController() {
    const progress::MapData& map = MapsDataBase::GetCurrentMap();
    const auto& containers = *engine::Resources::Load<LocationsDataContainersContainer>();
    GameController* const settings = containers.story.GetLocationData(map.locationType);
    if (!settings) throw std::runtime_error("The location " + map.sceneLocalizeName + " has no settings");
    return *settings;
}

}
