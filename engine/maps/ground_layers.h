#pragma once

#include "engine/maps/ground_mesh.h"

namespace engine {

// What the ground is made of, from the lowest up. Each layer stands in a source file of its own.
void AddCells(const MapPlan& plan, GroundMesh& ground);  // the plan's kinds, and the fields around it
void AddRidges(const MapPlan& plan, GroundMesh& ground);
void AddTufts(const MapPlan& plan, GroundMesh& ground);
void AddBands(const MapPlan& plan, GroundMesh& ground);  // with their edges and dashes

}
