#include "engine/models/surface.h"

#include <algorithm>
#include <cmath>

namespace engine {

int Surface::Add(Vec3 point) {
    points.push_back(point);
    return static_cast<int>(points.size()) - 1;
}

void Surface::AddFace(std::span<const int> corners) {
    for (std::size_t i = 2; i < corners.size(); ++i) triangles.push_back({{corners[0], corners[i - 1], corners[i]}});
}

Vec3 Surface::AreaNormal(const Triangle& triangle) const {
    const Vec3 start = points[triangle.corners[0]];
    return glm::cross(points[triangle.corners[1]] - start, points[triangle.corners[2]] - start);
}

void Surface::FaceAwayFrom(Vec3 middle) {
    for (Triangle& triangle : triangles) {
        if (glm::dot(AreaNormal(triangle), points[triangle.corners[0]] - middle) < 0) {
            std::swap(triangle.corners[1], triangle.corners[2]);
        }
    }
}

void Surface::AppendTo(Mesh& mesh, const Mat4& placement, std::uint32_t color, float roundness) const {
    constexpr float smallestArea = 1e-7f;  // tapering to an edge leaves triangles without an area
    std::vector<Vec3> areas(triangles.size());
    std::vector<std::vector<int>> around(points.size());  // the triangles at each point
    for (std::size_t i = 0; i < triangles.size(); ++i) {
        areas[i] = AreaNormal(triangles[i]);
        if (glm::length(areas[i]) < smallestArea) continue;
        for (const int corner : triangles[i].corners) around[corner].push_back(static_cast<int>(i));
    }

    struct Made {
        Vec3 normal;
        std::uint32_t index;
    };
    std::vector<std::vector<Made>> made(points.size());  // one vertex for each normal at a point
    const float limit = std::cos(glm::radians(roundness + 0.5f));
    Mesh part;
    for (std::size_t i = 0; i < triangles.size(); ++i) {
        if (glm::length(areas[i]) < smallestArea) continue;
        const Vec3 own = glm::normalize(areas[i]);
        for (const int corner : triangles[i].corners) {
            Vec3 sum{0};
            for (const int other : around[corner]) {
                if (glm::dot(own, glm::normalize(areas[other])) >= limit) sum += areas[other];
            }
            const Vec3 normal = Normalized(sum);
            auto& here = made[corner];
            const auto isAlike = [&](const Made& other) { return glm::dot(other.normal, normal) > 0.999f; };
            auto same = std::find_if(here.begin(), here.end(), isAlike);
            if (same == here.end()) {
                same = here.insert(here.end(), {normal, static_cast<std::uint32_t>(part.vertices.size())});
                part.vertices.push_back({points[corner], normal, color});
            }
            part.indices.push_back(same->index);
        }
    }
    mesh.Append(part, placement);
}

}
