#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/triangulation.h"

namespace engine {

// The lines along which triangles of different colours meet. Each goes from one meeting of several lines to the next, or
// comes back to its first point. `colors`: of each triangle.
std::vector<std::vector<Vec2>> BordersBetween(const Triangulation& triangulation, const std::vector<std::uint32_t>& colors);

// Takes points out of a line that moves no further than this. Its ends remain; one that encloses too little becomes empty.
void Simplify(std::vector<Vec2>& line, float furthest);

}
