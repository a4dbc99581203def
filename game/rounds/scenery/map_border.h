#pragma once

#include "engine/maths/vectors.h"

namespace engine {
class Transform;
}

namespace game::rounds {

// Holes stay inside the map's rectangle, but for the edge of their opening.
void KeepOnMap(engine::Transform& hole);
// As near to `position` as this hole may come.
engine::Vec3 NearestOnMap(const engine::Transform& hole, engine::Vec3 position);
// Whether the opening can get under this place so far that what stands there falls. A large one doesn't fit into the map's corners.
bool CanGetUnder(const engine::Transform& hole, engine::Vec3 position);

}
