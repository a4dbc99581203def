#include "game/progress/map_hard_cost.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/log/log.h"

namespace game::progress {

namespace {

bool Read(pugi::xml_node from, MapHardCostData& price) {
    for (const auto& [name, location] : NamesOf(shell::Locations())) {
        if (name != from.name()) continue;
        price.location = location;
        return engine::ReadNumber(from.attribute("price").value(), price.cost);
    }
    return false;
}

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
        if (!Read(each, prices.emplace_back())) return defaultValue;
    }
    for (const MapHardCostData& usual : defaultValue) {
        if (std::ranges::find(prices, usual.location, &MapHardCostData::location) == prices.end()) prices.push_back(usual);
    }
    return prices;
}

}
