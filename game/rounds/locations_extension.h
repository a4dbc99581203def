#pragma once

#include "game/shell/locations.h"

namespace game::rounds {

// Most maps are large; rivals have other speeds on small ones.
constexpr bool IsLargeLocation(shell::Locations location) {
    using enum shell::Locations;
    return location != House && location != Winter && location != House2 && location != Dungeon;
}

}
