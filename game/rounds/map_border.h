#pragma once

#include "engine/maths/vectors.h"

namespace engine {
class Transform;
}

namespace game::rounds {

// Holes stay inside the map's rectangle, with their whole opening.
void KeepOnMap(engine::Transform& hole);
// As near to `position` as this hole may come.
engine::Vec3 NearestOnMap(const engine::Transform& hole, engine::Vec3 position);

}
