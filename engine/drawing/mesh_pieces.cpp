/*
 * Packs meshes into pieces of 64 corners that a shader reads from one texture of numbers. Of hands
 * a mesh and its simpler shapes to Add once and remembers their ranges; Add turns triangles into
 * quads, packs the corners and works out a ball for each piece. The corners gather in memory
 * first, and Upload later sends what the texture lacks. Ranges, corners and balls belong together,
 * so Clear drops them in one go, and ranges handed out before it mean nothing afterwards.
 */
#include "engine/drawing/mesh_pieces.h"

#include <algorithm>

#include "engine/maths/vectors.h"

namespace engine {

namespace {

// 21 bits for each coordinate: up to 128 units away from the origin, in steps of 1/8192.
constexpr float farthest = 127;
constexpr float stepsPerUnit = 8192;
// Added so that no coordinate is negative: 127 units become 1040384 + 1048576 = 2088960, still
// below the 2097152 that 21 bits can count.
constexpr float middleStep = 1 << 20;

constexpr int usualRows = 512;  // of the texture: what a place takes, so that it doesn't have to grow there

// Two triangles in a row that share an edge become one quad, split from its first corner to its third.
std::vector<std::uint32_t> QuadsOf(const std::vector<std::uint32_t>& triangles) {
    std::vector<std::uint32_t> quads;
    const auto add = [&](std::size_t triangle) {
        const std::uint32_t* const corner = &triangles[triangle];
        // Tries the 3 edges of this triangle against the 3 of the next. Neighbours run along a
        // shared edge in opposite directions: 0 1 2 and 0 2 3 share the edge between 0 and 2 and
        // give the quad 0 1 2 3.
        for (std::size_t i = 0; triangle + 6 <= triangles.size() && i < 9; ++i) {
            const std::size_t own = i / 3, next = i % 3;
            const std::uint32_t first = corner[own], third = corner[(own + 2) % 3];
            if (corner[3 + next] != first || corner[3 + (next + 1) % 3] != third) continue;
            quads.insert(quads.end(), {first, corner[(own + 1) % 3], third, corner[3 + (next + 2) % 3]});
            return 6;
        }
        // A triangle without a partner repeats its last corner, so the second half of its quad has
        // no area.
        quads.insert(quads.end(), {corner[0], corner[1], corner[2], corner[2]});
        return 3;
    };
    for (std::size_t i = 0; i < triangles.size();) i += add(i);
    return quads;
}

Vec4 BallAround(const Mesh& shape, std::span<const std::uint32_t> corners) {
    // Starts inside out, with the bounds swapped, so that the corners pull both ends to
    // themselves. The shape's bounds must have been computed.
    Vec3 lowest = shape.highest, highest = shape.lowest;
    for (const std::uint32_t corner : corners) {
        lowest = glm::min(lowest, shape.vertices[corner].position);
        highest = glm::max(highest, shape.vertices[corner].position);
    }
    return {(lowest + highest) / 2.0f, glm::distance(lowest, highest) / 2};
}

}

std::vector<std::uint32_t> MeshPieces::Indices() {
    std::vector<std::uint32_t> indices;
    for (std::uint32_t quad = 0; quad < vertexCount; quad += 4) {
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad + corner);
    }
    return indices;
}

MeshPieces::Packed MeshPieces::Pack(const Vertex& vertex) {
    const glm::uvec3 place(vertex.position * stepsPerUnit + middleStep + 0.5f);
    const glm::uvec3 normal((vertex.normal * 0.5f + 0.5f) * 1023.0f + 0.5f);
    // The 21 bits of y are split: the lower 11 sit above x in the first number, the upper 10 below
    // z in the second.
    return {{place.x | place.y << 21, place.y >> 11 | place.z << 10, normal.x | normal.y << 10 | normal.z << 20, vertex.color}};
}

MeshPieces::Range MeshPieces::Of(int meshId, const Mesh& mesh, int detail) {
    std::vector<Range>& details = ranges[meshId];
    // The shape and its simpler ones go in together, so a later call for another detail finds it
    // here. An empty range is remembered as well.
    if (details.empty()) {
        details.push_back(Add(mesh));
        for (const Mesh& simpler : mesh.simpler) details.push_back(Add(simpler));
    }
    return details[detail];
}

MeshPieces::Range MeshPieces::Add(const Mesh& shape) {
    const Vec3 reach = glm::max(glm::abs(shape.lowest), glm::abs(shape.highest));
    if (std::max({reach.x, reach.y, reach.z}) > farthest) return {};
    const std::vector<std::uint32_t> quads = QuadsOf(shape.indices);
    const int first = static_cast<int>(vertices.size());
    // Rounds up: 100 corners make 2 pieces, and the 28 places left over are filled below with
    // copies of the last corner, which draw nothing.
    const int count = (static_cast<int>(quads.size()) + vertexCount - 1) / vertexCount;
    // Stays set until Clear, so after the first mesh without room even a small one is turned away.
    isFull |= first + count * vertexCount > textureWidth * mostRows;
    if (isFull) return {};
    vertices.reserve(usualRows * textureWidth);
    for (const std::uint32_t index : quads) vertices.push_back(Pack(shape.vertices[index]));
    if (count > 0) vertices.resize(first + count * vertexCount, vertices.back());
    for (std::size_t i = 0; i < quads.size(); i += vertexCount) {
        balls.push_back(BallAround(shape, std::span(quads).subspan(i, std::min<std::size_t>(vertexCount, quads.size() - i))));
    }
    return {first, count};
}

void MeshPieces::Clear() {
    ranges.clear();
    vertices.clear();
    balls.clear();
    uploaded = 0;
    isFull = false;
}

void MeshPieces::Upload(int unit) {
    if (uploaded == vertices.size()) return;
    glActiveTexture(GL_TEXTURE0 + unit);  // what is written takes the place of what is bound there
    const int count = static_cast<int>(vertices.size()), fullRows = count / textureWidth;
    if (texture.Height() * textureWidth < count) {
        // A quarter more rows than needed, so that it doesn't grow again at once: 600 full rows
        // ask for 750. A new texture is empty, so everything is sent again.
        texture = gl::Texture(textureWidth, std::clamp(fullRows + fullRows / 4, usualRows, mostRows), gl::PixelFormat::Numbers);
        uploaded = 0;
    }
    // Begins with the row that was left half full. With 1536 corners sent and 3200 there, rows 1
    // and 2 go out whole, then 128 corners of row 3.
    const int firstRow = static_cast<int>(uploaded) / textureWidth;
    const auto write = [&](int row, int width, int rows) {
        if (width > 0 && rows > 0) texture.Write(0, row, width, rows, &vertices[static_cast<std::size_t>(row) * textureWidth]);
    };
    write(firstRow, textureWidth, fullRows - firstRow);
    write(fullRows, count % textureWidth, 1);
    uploaded = vertices.size();
}

void MeshPieces::Bind(int unit) {
    Upload(unit);
    texture.Bind(unit);
}

}
