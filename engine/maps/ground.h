#pragma once

#include "engine/maps/map_plan.h"
#include "engine/models/mesh.h"

namespace engine {

// The ground of a whole map at height 0, in parts, so that those out of sight cost nothing. Empty if the plan has none.
// Any thread may make it. `colors`: the plan's.
Mesh MakeGround(const MapPlan& plan, const Palette& colors);

}
