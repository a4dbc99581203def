#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/flow/task.h"

namespace game::progress {

// Makes the first save: from what a player of an old version has done, or from nothing.
class OldMapsLoader {
public:
    static engine::Task<> LoadMaps();
};

// Which map of the design data lies at each place, for new players: "0_2_1_3" from the remote configuration.
// What it can't mean falls back to the usual order, so that each map lies somewhere.
std::vector<std::uint8_t> GetRemoteOrder(std::string_view text, int size);

}
