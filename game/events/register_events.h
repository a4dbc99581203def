#pragma once

namespace game::events {

// Makes the room's classes known to authored data.
void RegisterEvents();

}
