#pragma once

#include "engine/maps/ground_mesh.h"

namespace engine {

class FlatGround;

// What makes up the ground beside the plan's kinds. What is flat goes into `flat`. Each stands in a source file of its own.
void AddTufts(const MapPlan& plan, GroundMesh& ground);
void AddRidges(const MapPlan& plan, FlatGround& flat, GroundMesh& ground);
void AddBorder(const MapPlan& plan, FlatGround& flat, GroundMesh& ground);
void AddBands(const MapPlan& plan, FlatGround& flat, GroundMesh& ground);  // with their edges and dashes

}
