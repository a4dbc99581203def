#pragma once

#include "game/shell/locations.h"

namespace game::rounds {

// Most maps are large; rivals have other speeds on small ones.
constexpr bool IsLargeLocation(shell::Locations location) {
    using enum shell::Locations;
    return location != House && location != Winter && location != House2 && location != Dungeon;
}

// Each round turns the map, except for a few that look right from one side only.
constexpr bool IsTurnedForRounds(shell::Locations location) {
    using enum shell::Locations;
    return location != House && location != City && location != Candy;
}

}
