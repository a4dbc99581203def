#pragma once

#include <functional>

#include "game/money/top_bar_state.h"

namespace game::money {

// Shows what the player has just been given: the top bar comes down, so many icons fly there, and the counter counts up
// as they arrive. The amount is in the wallet already, so nothing is lost with them. `onEach` is told of each that arrives.
void ShowCollected(TopBarState kind, int amount, int icons, const std::function<void()>& onEach = {});

}
