#pragma once

namespace engine {
class Transform;
}

namespace game::rounds {

// Holes stay inside the map's rectangle, with their whole opening.
void KeepOnMap(engine::Transform& hole);

}
