/*
 * Lets each layer add its part, then finishes `flat` before `ground`, because the flat triangles
 * go into `ground` only in flat.Finish().
 */
#include "engine/maps/ground.h"

#include "engine/maps/flat_ground.h"
#include "engine/maps/ground_layers.h"

namespace engine {

Mesh MakeGround(const MapPlan& plan, const Palette& colors) {
    if (plan.kinds.empty() || plan.Rows() == 0) return {};
    GroundMesh ground(plan, colors);
    FlatGround flat(plan, ground);
    AddTufts(plan, ground);
    AddRidges(plan, flat, ground);
    AddBands(plan, flat, ground);
    AddBorder(plan, flat, ground);
    flat.Finish();
    return ground.Finish();
}

}
