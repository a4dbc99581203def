/*
 * Builds up and reworks triangle meshes: appends placed copies of others, splits long faces, adds
 * separately bounded parts and measures the whole. Indices are tied to positions in `vertices`,
 * and `solids` and `parts` to positions in `indices`, so whatever moves one has to mind the
 * others. `CutLongFaces` adjusts `solids` but not `parts`, and therefore belongs before `AddPart`.
 * The bounds of the mesh are only brought up to date by `ComputeBounds`.
 */
#include "engine/models/mesh.h"

#include <array>
#include <limits>

namespace engine {

void Mesh::AddPart(std::span<const std::uint32_t> partIndices) {
    if (partIndices.empty()) return;
    Part part{static_cast<std::uint32_t>(indices.size()), static_cast<std::uint32_t>(partIndices.size()),
              vertices[partIndices[0]].position, vertices[partIndices[0]].position};
    for (const std::uint32_t index : partIndices) {
        part.lowest = glm::min(part.lowest, vertices[index].position);
        part.highest = glm::max(part.highest, vertices[index].position);
    }
    indices.insert(indices.end(), partIndices.begin(), partIndices.end());
    parts.push_back(part);
}

// Halves the longest edge of a triangle until it is short enough, with `waiting` as a stack of
// what is still to be checked. With `longest` 3, a right triangle with legs of 4 ends as four
// triangles. Edges are only split in the middle, so neighbours get the same points along a shared
// edge and no gap opens. `longest` must be above 0.
void Mesh::CutLongFaces(float longest) {
    std::vector<std::uint32_t> cut, waiting;
    cut.reserve(indices.size());
    auto solid = solids.begin();
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        // Compares with the old position and stores the new one, so the starts have to be in
        // ascending order.
        if (solid != solids.end() && *solid == i) *solid++ = static_cast<std::uint32_t>(cut.size());
        waiting.assign(indices.begin() + static_cast<std::ptrdiff_t>(i), indices.begin() + static_cast<std::ptrdiff_t>(i) + 3);
        while (!waiting.empty()) {
            const std::array<std::uint32_t, 3> corners{*(waiting.end() - 3), *(waiting.end() - 2), *(waiting.end() - 1)};
            waiting.resize(waiting.size() - 3);
            const auto length = [&](int k) {
                return glm::distance(vertices[corners[k]].position, vertices[corners[(k + 1) % 3]].position);
            };
            const int first = length(0) >= length(1) && length(0) >= length(2) ? 0 : length(1) >= length(2) ? 1 : 2;
            if (length(first) <= longest) {
                cut.insert(cut.end(), corners.begin(), corners.end());
                continue;
            }
            const std::uint32_t a = corners[first], b = corners[(first + 1) % 3], tip = corners[(first + 2) % 3];
            const auto middle = static_cast<std::uint32_t>(vertices.size());
            const Vec3 normal = Normalized(vertices[a].normal + vertices[b].normal);
            vertices.push_back({(vertices[a].position + vertices[b].position) / 2.0f, normal, vertices[a].color});
            // Both halves keep the winding of the whole.
            waiting.insert(waiting.end(), {middle, b, tip, a, middle, tip});
        }
    }
    indices = std::move(cut);
}

void Mesh::ComputeBounds() {
    lowest = Vec3(vertices.empty() ? 0 : std::numeric_limits<float>::max());
    highest = -lowest;
    for (const Vertex& vertex : vertices) {
        lowest = glm::min(lowest, vertex.position);
        highest = glm::max(highest, vertex.position);
    }
}

void Mesh::ShrinkToFit() {
    vertices.shrink_to_fit();
    indices.shrink_to_fit();
    for (Mesh& each : simpler) each.ShrinkToFit();
}

// `other` can't be this mesh, as its lists are read while these grow. Only its vertices, indices
// and solids are taken over.
void Mesh::Append(const Mesh& other, const Mat4& placement) {
    // Has to come before the indices are added, while their count is still the offset.
    for (const std::uint32_t first : other.solids) solids.push_back(static_cast<std::uint32_t>(indices.size()) + first);
    const auto start = static_cast<std::uint32_t>(vertices.size());
    // The inverse transpose keeps normals upright on surfaces that are scaled unevenly. A scale of
    // 0 has no inverse.
    const glm::mat3 normals = glm::transpose(glm::inverse(glm::mat3(placement)));
    const bool isMirrored = glm::determinant(glm::mat3(placement)) < 0;
    vertices.reserve(vertices.size() + other.vertices.size());
    for (const Vertex& vertex : other.vertices) {
        vertices.push_back({Vec3(placement * Vec4(vertex.position, 1)), Normalized(normals * vertex.normal), vertex.color});
    }
    for (std::size_t i = 0; i + 2 < other.indices.size(); i += 3) {
        indices.push_back(start + other.indices[i]);
        // Mirroring turns the winding round; swapping two corners makes front faces clockwise
        // again.
        indices.push_back(start + other.indices[isMirrored ? i + 2 : i + 1]);
        indices.push_back(start + other.indices[isMirrored ? i + 1 : i + 2]);
    }
}

}
