#pragma once

namespace game::rewards {

// Makes the room's classes known to authored data.
void RegisterRewards();

}
