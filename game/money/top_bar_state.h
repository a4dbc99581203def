#pragma once

#include <cstdint>

#include "engine/data/kinds.h"

namespace game::money {

// Which parts of the top bar show, as flags. Each is also the kind of money that flies there.
enum class TopBarState : std::uint8_t {
    Nothing = 0,
    SoftMoney = 1,
    HardMoney = 2,
    Energy = 4,
    Stars = 8,
    Boosters = 16,  // they fly to their own button
    Menus = SoftMoney | HardMoney | Energy,
};

constexpr TopBarState operator|(TopBarState left, TopBarState right) {
    return static_cast<TopBarState>(static_cast<int>(left) | static_cast<int>(right));
}
constexpr bool Has(TopBarState state, TopBarState part) {
    return (static_cast<int>(state) & static_cast<int>(part)) != 0;
}

inline engine::EnumNames<TopBarState> NamesOf(TopBarState) {
    using enum TopBarState;
    return {{"Nothing", Nothing}, {"SoftMoney", SoftMoney}, {"HardMoney", HardMoney},
            {"Energy", Energy},   {"Stars", Stars},         {"Boosters", Boosters}, {"Menus", Menus}};
}

}
