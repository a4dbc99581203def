#pragma once

#include <optional>

#include "engine/models/mesh.h"

namespace engine {

// Where faces of two colours cover each other in one plane, which of them is seen would change from frame to frame. The
// smaller one is a detail of the larger one, so it is raised by a hair. For meshes that still know their solids.
void RaiseDetails(Mesh& mesh);

// The middle of the largest spot that flickers all the same.
std::optional<Vec3> FindFlicker(const Mesh& mesh);

}
