#include "engine/maps/ground.h"

#include "engine/maps/ground_layers.h"

namespace engine {

Mesh MakeGround(const MapPlan& plan) {
    if (plan.kinds.empty() || plan.Rows() == 0) return {};
    GroundMesh ground(plan);
    AddCells(plan, ground);
    AddRidges(plan, ground);
    AddTufts(plan, ground);
    AddBands(plan, ground);
    return ground.Finish();
}

}
