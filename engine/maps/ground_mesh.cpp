/*
 * Collects the ground's triangles in one vertex list and sorts their indices into parts by where
 * each face lies. Flat faces share equal corners through a map, while slopes get vertices of their
 * own. Both choose their part through PartOf, and Finish then appends the parts to the mesh in a
 * fixed order. The palette is only referred to, so it must live until the last colour is looked
 * up.
 */
#include "engine/maps/ground_mesh.h"

#include <algorithm>
#include <functional>
#include <string_view>
#include <utility>

namespace engine {

namespace {

constexpr int partsAcross = 6;  // of the ground around the plan

}

std::size_t GroundMesh::Corner::Hash::operator()(const Corner& corner) const {
    // Hashing the raw bytes needs a Corner without padding: two floats, a float and a 32-bit
    // number fill it exactly. A new field must keep it so, or equal corners could hash apart.
    const auto* const bytes = reinterpret_cast<const char*>(&corner);
    return std::hash<std::string_view>{}({bytes, sizeof(Corner)});
}

// The members are set in the order the header declares them, and the sizes of later ones build on
// `size` and `partCounts`. A plan 90 units wide gets 5 parts across, since 90 / 20 is rounded up.
GroundMesh::GroundMesh(const MapPlan& plan, const Palette& colors)
    : inner(plan.Size() / 2.0f + plan.cell),
      outer(plan.Size() / 2.0f + std::max(plan.beyond, plan.cell)),
      palette(colors),
      size(plan.Size()),
      partCounts(glm::max(glm::ivec2(glm::ceil(size / partSize)), glm::ivec2(1))),
      parts(1 + partCounts.x * partCounts.y),
      partsAround(partsAcross * partsAcross) {}

std::uint32_t GroundMesh::Color(const Paint& paint) const { return PackColor(Vec3(palette.Find(paint.name))); }

void GroundMesh::AddFlat(std::initializer_list<Vec2> corners, float height, std::uint32_t color) {
    Vec2 lowest = *corners.begin(), highest = lowest;
    for (const Vec2 corner : corners) {
        lowest = glm::min(lowest, corner);
        highest = glm::max(highest, corner);
    }
    Indices& part = PartOf(lowest, highest);
    const Vec2* const all = corners.begin();
    // A fan around the first corner, so the face has to be convex. Four corners give the triangles
    // 0 1 2 and 0 2 3.
    for (std::size_t i = 2; i < corners.size(); ++i) {
        for (const Vec2 corner : {all[0], all[i - 1], all[i]}) part.push_back(IndexOf({corner, height, color}));
    }
}

// Lit as if it were flatter than it is.
void GroundMesh::AddSlope(std::initializer_list<Vec3> corners, std::uint32_t color) {
    const Vec3* const all = corners.begin();
    // Takes the first and third corners as opposite ones, so at least three are needed.
    Indices& part = PartOf({all[0].x, all[0].z}, {all[2].x, all[2].z});
    // Halfway between the true normal and straight up: an upright wall is lit as if it leaned back
    // by 45 degrees.
    const Vec3 normal = Normalized(Normalized(glm::cross(all[1] - all[0], all[2] - all[0])) + up);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const Vec3& corner : corners) mesh.vertices.push_back({corner, normal, color});
    for (std::uint32_t i = 2; i < corners.size(); ++i) part.insert(part.end(), {first, first + i - 1, first + i});
}

// Moves the mesh out, so it has to be the last call, and made once.
Mesh GroundMesh::Finish() {
    for (auto* const all : {&parts, &partsAround}) {
        for (const Indices& part : *all) mesh.AddPart(part);
    }
    mesh.ComputeBounds();
    mesh.ShrinkToFit();
    return std::move(mesh);
}

GroundMesh::Indices& GroundMesh::PartOf(Vec2 from, Vec2 to) {
    const Vec2 extent = glm::abs(to - from), middle = (from + to) / 2.0f;
    // Tested before the size, so even a large face out here is sorted by its middle.
    if (glm::any(glm::greaterThan(glm::abs(middle), inner))) {
        const Vec2 share = (middle + outer) / (2.0f * outer);
        const glm::ivec2 part = glm::clamp(glm::ivec2(share * static_cast<float>(partsAcross)), 0, partsAcross - 1);
        return partsAround[part.x + part.y * partsAcross];
    }
    if (std::max(extent.x, extent.y) > 2 * partSize) return parts.front();
    // With a plan of 90 by 90 a face in the middle gets 45 / 20, cut to 2, both ways, and so index
    // 1 + 2 + 2 * 5 = 13. The clamp takes in faces just past the plan's rim.
    const glm::ivec2 part = glm::clamp(glm::ivec2((middle + size * 0.5f) / partSize), glm::ivec2(0), partCounts - 1);
    return parts[1 + part.x + part.y * partCounts.x];
}

std::uint32_t GroundMesh::IndexOf(const Corner& corner) {
    // The number stored for a new corner is the place its vertex takes on the next line, so
    // nothing may be added in between. Colour is part of the key: faces of different colours never
    // share a vertex.
    const auto [found, isNew] = flatCorners.try_emplace(corner, static_cast<std::uint32_t>(mesh.vertices.size()));
    if (isNew) mesh.vertices.push_back({{corner.place.x, corner.height, corner.place.y}, up, corner.color});
    return found->second;
}

}
