/*
 * Turns a price list in XML into the prices for opening maps, and returns either the given default
 * list or the prices read, filled up from that default.
 */
#include "game/progress/map_hard_cost.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/log/log.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

void MapHardCostData::Describe(engine::Fields<MapHardCostData>& fields) {
    fields("location", &MapHardCostData::location).Required();
    fields("cost", &MapHardCostData::cost).Required().Range(1, 9999);
}

void MapHardCostDataContainer::Describe(engine::Fields<MapHardCostDataContainer>& fields) {
    fields("prices", &MapHardCostDataContainer::mapHardCostData).Required();
}

std::vector<MapHardCostData> GetMapHardCost(std::string_view text, const std::vector<MapHardCostData>& defaultValue) {
    if (text.empty()) return defaultValue;
    pugi::xml_document document;
    if (const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size()); !result) {
        engine::Log::Error("The locations' prices are damaged ({}), the usual ones count", result.description());
        return defaultValue;
    }
    std::vector<MapHardCostData> prices;
    for (const pugi::xml_node each : document.document_element().children()) {
        const auto location = utilities::types::ValueNamed<shell::Locations>(each.name());
        int cost = 0;
        // An unknown name or an unreadable price also drops the prices read before it, so a list
        // is never applied in part.
        if (!location || !engine::ReadNumber(each.attribute("price").value(), cost)) return defaultValue;
        prices.push_back({*location, cost});
    }
    for (const MapHardCostData& usual : defaultValue) {
        // With defaults of Town 12 and House 20, a text that names just Town at 10 gives Town 10
        // and House 20.
        if (std::ranges::find(prices, usual.location, &MapHardCostData::location) == prices.end()) prices.push_back(usual);
    }
    return prices;
}

}
