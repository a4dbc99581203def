/*
 * Gathers points and the triangles between them, and turns them into a mesh part with normals.
 * Faces are neighbours only if they use the same point index: `AppendTo` blends normals among the
 * triangles at one index, not among points that merely lie at the same place. Points come first,
 * then faces, then `FaceAwayFrom` where the order of corners is open, and `AppendTo` last.
 */
#include "engine/models/surface.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace engine {

int Surface::Add(Vec3 point) {
    points.push_back(point);
    return static_cast<int>(points.size()) - 1;
}

void Surface::AddFace(std::span<const int> corners) {
    // A fan from the first corner: 0, 1, 2, 3 become (0, 1, 2) and (0, 2, 3). Fewer than three
    // corners add nothing.
    for (std::size_t i = 2; i < corners.size(); ++i) triangles.push_back({{corners[0], corners[i - 1], corners[i]}});
}

Surface::Box Surface::Bounds() const {
    if (points.empty()) return {};
    Box box{points[0], points[0]};
    for (const Vec3& point : points) {
        box.lowest = glm::min(box.lowest, point);
        box.highest = glm::max(box.highest, point);
    }
    return box;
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
    struct Face {
        Vec3 area;
        Vec3 normal;
    };
    std::vector<Face> faces(triangles.size());
    std::vector<int> ends(points.size() + 1);  // of each point's part of `around`
    for (std::size_t i = 0; i < triangles.size(); ++i) {
        const Vec3 area = AreaNormal(triangles[i]);
        const float size = glm::length(area);
        if (size < smallestArea) continue;
        faces[i] = {area, area / size};
        for (const int corner : triangles[i].corners) ++ends[corner];
    }
    // Counts become the end of each point's part, and filling backwards then moves each end to its
    // start. Two points with 2 and 1 triangles go from 2, 1, 0 to 2, 3, 3 and finally to 0, 2, 3.
    std::partial_sum(ends.begin(), ends.end(), ends.begin());
    std::vector<int> around(ends.back());  // the triangles at each point, one point after the other
    for (std::size_t i = triangles.size(); i-- > 0;) {
        if (faces[i].area == Vec3(0)) continue;
        for (const int corner : triangles[i].corners) around[--ends[corner]] = static_cast<int>(i);
    }

    struct Made {
        std::uint32_t index;
        int next;  // of the same point
    };
    std::vector<Made> made;  // one vertex for each normal at a point
    std::vector<int> firstMade(points.size(), -1);
    // Half a degree to spare, so that rounding does not split faces that meet at exactly
    // `roundness`.
    const float limit = std::cos(glm::radians(roundness + 0.5f));
    Mesh part;
    part.indices.reserve(triangles.size() * 3);
    for (std::size_t i = 0; i < triangles.size(); ++i) {
        if (faces[i].area == Vec3(0)) continue;
        for (const int corner : triangles[i].corners) {
            Vec3 sum{0};
            for (int k = ends[corner]; k < ends[corner + 1]; ++k) {
                const Face& other = faces[around[k]];
                if (glm::dot(faces[i].normal, other.normal) >= limit) sum += other.area;
            }
            const Vec3 normal = Normalized(sum);
            int same = firstMade[corner];
            while (same >= 0 && glm::dot(part.vertices[made[same].index].normal, normal) <= 0.999f) same = made[same].next;
            // No earlier vertex at this point has nearly the same normal. A box without a bevel
            // and with sharp edges gets three at each corner, 24 in all.
            if (same < 0) {
                same = static_cast<int>(made.size());
                made.push_back({static_cast<std::uint32_t>(part.vertices.size()), firstMade[corner]});
                firstMade[corner] = same;
                part.vertices.push_back({points[corner], normal, color});
            }
            part.indices.push_back(made[same].index);
        }
    }
    part.solids = {0};
    mesh.Append(part, placement);
}

}
