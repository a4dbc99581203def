#pragma once

namespace game::outside {

// Makes the room's classes known to authored data.
void RegisterOutside();

}
