#pragma once

#include <vector>

#include "game/events/event_progress.h"
#include "game/progress/object_type.h"

namespace game::events {

// What there is to eat on a map, laid out as a round does it: for the check of all data.
struct MapInventory {
    std::vector<progress::ObjectType> food;
    int oddSpots[EventProgress::stages] = {};  // of each stage

    static const MapInventory* Of(int sceneId);  // null for a scene without a plan of its name
};

}
