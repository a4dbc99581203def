#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/color.h"

namespace engine {

struct Vertex {
    Vec3 position;
    Vec3 normal;
    std::uint32_t color;  // see PackColor
};

// A shape in triangles, coloured by vertex. Front faces are clockwise seen from outside.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    Vec3 lowest{0};
    Vec3 highest{0};

    // The same shape in fewer triangles, for when it is small in the picture: each simpler than the one before.
    std::vector<Mesh> simpler;
    float error = 0;  // how far its surface may lie off the full shape's, in units

    void ComputeBounds();
    void ShrinkToFit();  // it stays as it is from now on
    void Append(const Mesh& other, const Mat4& placement);
};

}
