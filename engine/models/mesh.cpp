#include "engine/models/mesh.h"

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

void Mesh::CutLongFaces(float longest) {
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        const auto length = [&](std::size_t k) {
            return glm::distance(vertices[indices[i + k]].position, vertices[indices[i + (k + 1) % 3]].position);
        };
        while (true) {
            const std::size_t first = length(0) >= length(1) && length(0) >= length(2) ? 0 : length(1) >= length(2) ? 1 : 2;
            if (length(first) <= longest) break;
            const std::uint32_t a = indices[i + first], b = indices[i + (first + 1) % 3], tip = indices[i + (first + 2) % 3];
            const auto middle = static_cast<std::uint32_t>(vertices.size());
            const Vec3 normal = Normalized(vertices[a].normal + vertices[b].normal);
            vertices.push_back({(vertices[a].position + vertices[b].position) / 2.0f, normal, vertices[a].color});
            indices[i + (first + 1) % 3] = middle;
            indices.insert(indices.end(), {middle, b, tip});  // its turn comes
        }
    }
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

void Mesh::Append(const Mesh& other, const Mat4& placement) {
    const auto start = static_cast<std::uint32_t>(vertices.size());
    const glm::mat3 normals = glm::transpose(glm::inverse(glm::mat3(placement)));
    const bool isMirrored = glm::determinant(glm::mat3(placement)) < 0;
    vertices.reserve(vertices.size() + other.vertices.size());
    for (const Vertex& vertex : other.vertices) {
        vertices.push_back({Vec3(placement * Vec4(vertex.position, 1)), Normalized(normals * vertex.normal), vertex.color});
    }
    for (std::size_t i = 0; i + 2 < other.indices.size(); i += 3) {
        indices.push_back(start + other.indices[i]);
        indices.push_back(start + other.indices[isMirrored ? i + 2 : i + 1]);
        indices.push_back(start + other.indices[isMirrored ? i + 1 : i + 2]);
    }
}

}
