#pragma once

#include <string_view>
#include <vector>

#include "engine/data/resources.h"
#include "game/shell/names/locations.h"

namespace game::progress {

// What it costs to open a place at once, in hard currency.
struct MapHardCostData {
    shell::Locations location = shell::Locations::Farm;
    int cost = 0;
    bool operator==(const MapHardCostData&) const = default;

    static void Describe(engine::Fields<MapHardCostData>& fields);
};

// The usual prices.
class MapHardCostDataContainer : public engine::Asset {
public:
    static constexpr const char* resource = "MapHardCostDataContainer";
    static void Describe(engine::Fields<MapHardCostDataContainer>& fields);

    std::vector<MapHardCostData> mapHardCostData;
};

// Prices from the remote configuration: <prices> <Town price="10"/> <House price="15"/> </prices>
// Places that it leaves out keep their default. One mistake, and all keep it.
std::vector<MapHardCostData> GetMapHardCost(std::string_view text, const std::vector<MapHardCostData>& defaultValue);

}
