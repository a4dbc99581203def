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
}

void LocationsDataContainersContainer::Validate(std::vector<std::string>& problems) const {
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
        const shell::Locations location = MapsDataBase::data().maps.at(map).locationType;
        if (!story.GetLocationData(location)) problems.push_back(utilities::types::EnumName(location).ToString() + " has no settings");
    }
}

GameController& GetCurrentController() {
    const progress::MapData& map = MapsDataBase::GetCurrentMap();
    const auto& containers = *engine::Resources::Load<LocationsDataContainersContainer>();
    GameController* const settings = containers.story.GetLocationData(map.locationType);
    if (!settings) throw std::runtime_error("The location " + map.sceneLocalizeName + " has no settings");
    return *settings;
}

}
