#pragma once

#include <array>

#include "engine/maths/vectors.h"

namespace engine {

// Of a box, which may stand in the world turned and stretched.
using Corners = std::array<Vec3, 8>;

inline Corners CornersBetween(Vec3 lowest, Vec3 highest) {
    Corners corners;
    for (int i = 0; i < 8; ++i) corners[i] = glm::mix(lowest, highest, glm::bvec3(i & 1, i & 2, i & 4));
    return corners;
}

}
