#pragma once

#include "engine/models/mesh.h"

namespace engine {

// Recipes push solids through one another: a window is a box that runs through the whole house. Takes away what lies inside
// another solid, where nobody ever sees it. Of its simpler shapes also boxes' sides that are too thin to be made out.
void RemoveHiddenFaces(Mesh& mesh);

}
