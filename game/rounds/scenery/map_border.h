#pragma once

#include "engine/maths/vectors.h"

namespace engine {
class Transform;
}

namespace game::rounds {

// Holes stay inside the map's rectangle, with their whole opening; what a skin adds to a full-grown one may lie beyond.
void KeepOnMap(engine::Transform& hole);
// As near to `position` as this hole may come.
engine::Vec3 NearestOnMap(const engine::Transform& hole, engine::Vec3 position);
// Whether the opening can get under this place. A large one doesn't fit into the map's corners.
bool CanGetUnder(const engine::Transform& hole, engine::Vec3 position);

}
