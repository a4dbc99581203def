#pragma once

namespace game::rounds {

// What lies over the world during a round.
void RegisterDisplay();

}
