#pragma once

namespace engine {

// Names the components of this room for authored data.
void RegisterWorld();

}
