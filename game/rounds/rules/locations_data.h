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

    GameController* GetLocationData(shell::Locations location) const;  // null if it isn't played so

    static void Describe(engine::Fields<LocationsDataContainer>& fields);
};

class LocationsDataContainersContainer : public engine::Asset {
public:
    static constexpr const char* resource = "LocationControllers/LocationsDataContainersContainer";
    static void Describe(engine::Fields<LocationsDataContainersContainer>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    LocationsDataContainer story;
    LocationsDataContainer collectingObjectsEvent;
    LocationsDataContainer goldenFeverEvent;
    LocationsDataContainer oddityEvent;
    LocationsDataContainer enemiesHuntEvent;
    LocationsDataContainer timeIncreasingEvent;

    // Those in which an event of this kind can be played. Null for a mode that is no event.
    const LocationsDataContainer* ForEvent(shell::GameModeTypes event) const;
};

// The settings of the place that is played.
GameController& GetCurrentController();

}
