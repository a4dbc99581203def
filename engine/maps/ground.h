#pragma once

#include <vector>

#include "engine/maps/map_plan.h"
#include "engine/models/mesh.h"

namespace engine {

// The ground of a whole map at height 0, in a few pieces, so that those out of sight cost nothing.
std::vector<Mesh> MakeGround(const MapPlan& plan);

}
