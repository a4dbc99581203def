#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/vectors.h"

namespace engine {

struct Vertex {
    Vec3 position;
    Vec3 normal;
    std::uint32_t color;  // red in the lowest byte, alpha in the highest
};

// A shape in triangles, coloured by vertex. Front faces are clockwise seen from outside.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    Vec3 lowest{0};
    Vec3 highest{0};

    void ComputeBounds();
    void Append(const Mesh& other, const Mat4& placement);
};

}
