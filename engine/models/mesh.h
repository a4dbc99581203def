#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/maths/color.h"

namespace engine {

struct Vertex {
    Vec3 position;
    Vec3 normal;
    std::uint32_t color;  // see PackColor; its alpha is what doesn't shine after dark
};

// A shape in triangles, coloured by vertex. Front faces are clockwise seen from outside.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    Vec3 lowest{0};
    Vec3 highest{0};

    // The same shape in fewer triangles, for when it is small in the picture: each simpler than the one before.
    std::vector<Mesh> simpler;
    std::vector<std::uint32_t> solids;  // while it is built: the first index of each closed shape
    float error = 0;  // how far its surface may lie off the full shape's, in units

    // Of one so large that it is never in view as a whole: neighbours among its indices that are drawn only where they can
    // be seen. Either all indices belong to parts or none.
    struct Part {
        std::uint32_t firstIndex;
        std::uint32_t indexCount;
        Vec3 lowest;
        Vec3 highest;
    };
    std::vector<Part> parts;
    void AddPart(std::span<const std::uint32_t> partIndices);  // after its vertices; an empty one is left out

    // Cuts faces until no edge is longer: light and fog are worked out at corners, and a large face would show its triangles.
    void CutLongFaces(float longest);
    void ComputeBounds();
    void ShrinkToFit();  // it stays as it is from now on
    void Append(const Mesh& other, const Mat4& placement);
};

}
