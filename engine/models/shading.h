#pragma once

#include "engine/models/mesh.h"

namespace engine {

// Darkens a mesh's colours where other parts of it, or the ground at its foot, keep the sky's light away:
// under eaves, between stacked things, where a wheel meets the body. `strength` is from 0 to 1.
// Its simpler shapes darken as the full one does.
void ShadeCorners(Mesh& mesh, float strength);

}
