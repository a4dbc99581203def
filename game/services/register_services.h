#pragma once

namespace game::services {

// Makes the room's classes known to authored data.
void RegisterServices();

}
