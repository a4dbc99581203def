/*
 * Finds the settings with which a place is played, on a story map or in an event. All lookups end
 * in the same search through a list of places. An event tries the list of its kind before the
 * story's, and the selected map uses the story's alone. The two searches answer null where nothing
 * fits, while GetCurrentController throws.
 */
#include "game/rounds/rules/locations_data.h"

#include <algorithm>

#include "game/progress/maps_data_base.h"
#include "game/rounds/rules/game_controller.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using progress::MapsDataBase;

const GameController* LocationsDataContainer::GetLocationData(shell::Locations location) const {
    // Reads the location through each pointer, so the list must hold no null. If a location is
    // listed twice, the first entry counts.
    const auto found = std::ranges::find(locationsData, location, &GameController::location);
    return found == locationsData.end() ? nullptr : *found;
}

void LocationsDataContainer::Describe(engine::Fields<LocationsDataContainer>& fields) {
    fields("locations", &LocationsDataContainer::locationsData).Required();
}

void LocationsDataContainersContainer::Describe(engine::Fields<LocationsDataContainersContainer>& fields) {
    // Only the story's list must be there: ForEvent turns to it where an event's own list lacks
    // the place.
    fields("story", &LocationsDataContainersContainer::story).Required();
    fields("collectingObjectsEvent", &LocationsDataContainersContainer::collectingObjectsEvent);
    fields("goldenFeverEvent", &LocationsDataContainersContainer::goldenFeverEvent);
    fields("oddityEvent", &LocationsDataContainersContainer::oddityEvent);
    fields("enemiesHuntEvent", &LocationsDataContainersContainer::enemiesHuntEvent);
    fields("timeIncreasingEvent", &LocationsDataContainersContainer::timeIncreasingEvent);
}

void LocationsDataContainersContainer::Validate(std::vector<std::string>& problems) const {
    // Goes by the maps, not by the list, so settings that no map uses aren't looked at. Each map
    // needs at least one mode, because GetStoryMode throws without any.
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
        const shell::Locations location = MapsDataBase::data().maps.at(map).locationType;
        const GameController* const settings = story.GetLocationData(location);
        if (settings && settings->IsInStory()) continue;
        problems.push_back(fmt::format("{} has no {}", utilities::types::EnumName(location).ToString(), settings ? "modes" : "settings"));
    }
}

const GameController* LocationsDataContainersContainer::ForEvent(shell::GameModeTypes event, shell::Locations location) const {
    // The pairs hold references, so no list is copied for a lookup.
    const std::pair<const shell::EventTypes&, const LocationsDataContainer&> kinds[] = {
        {shell::zubosEvents, goldenFeverEvent},
        {shell::oddityEvents, oddityEvent},
        {shell::collectingObjectsEvents, collectingObjectsEvent},
        {shell::enemiesHuntEvents, enemiesHuntEvent},
        {shell::timeIncreasingEvents, timeIncreasingEvent},
    };
    for (const auto& [kind, own] : kinds) {
        if (!kind.Has(static_cast<int>(event))) continue;
        const GameController* const settings = own.GetLocationData(location);
        // The first kind that has the event decides, and later ones aren't tried. An oddity event
        // on Farm takes Farm from oddityEvent if it is listed there, otherwise Farm of the story,
        // otherwise null.
        return settings ? settings : story.GetLocationData(location);
    }
    return nullptr;
}

const GameController& GetCurrentController() {
    const progress::MapData& map = MapsDataBase::GetCurrentMap();
    const auto& containers = *engine::Resources::Load<LocationsDataContainersContainer>();
    const GameController* const settings = containers.story.GetLocationData(map.locationType);
    if (!settings) throw std::runtime_error("The location " + map.sceneLocalizeName + " has no settings");
    return *settings;
}

}
