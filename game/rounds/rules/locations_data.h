#pragma once

#include <vector>

#include "engine/data/resources.h"
#include "game/shell/names/locations.h"
#include "game/shell/names/mode_types.h"

namespace game::rounds {

class GameController;

// The settings of the places that one way to play knows.
struct LocationsDataContainer {
    std::vector<GameController*> locationsData;

    const GameController* GetLocationData(shell::Locations location) const;  // null if it isn't played so

    static void Describe(engine::Fields<LocationsDataContainer>& fields);
};

class LocationsDataContainersContainer : public engine::Asset {
public:
    static constexpr const char* resource = "LocationControllers/LocationsDataContainersContainer";
    static void Describe(engine::Fields<LocationsDataContainersContainer>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    LocationsDataContainer story;
    // What only events of one kind visit.
    LocationsDataContainer collectingObjectsEvent;
    LocationsDataContainer goldenFeverEvent;
    LocationsDataContainer oddityEvent;
    LocationsDataContainer enemiesHuntEvent;
    LocationsDataContainer timeIncreasingEvent;

    // Where an event is played: the location's settings for its kind, or else those of the story. Null for a mode that is
    // no event, and for a location without any.
    const GameController* ForEvent(shell::GameModeTypes event, shell::Locations location) const;
};

// The settings of the map that is selected.
const GameController& GetCurrentController();

}
