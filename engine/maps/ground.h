#pragma once

#include "engine/maps/map_plan.h"
#include "engine/models/mesh.h"

namespace engine {

// The ground of a whole map at height 0, in parts, so that those out of sight cost nothing. Empty if the plan has none.
Mesh MakeGround(const MapPlan& plan);
Mesh MakeGround(const MapPlan& plan, const Palette& colors);  // asks for no asset, so a worker may do it

}
