#include "engine/models/shading.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/maths/color.h"

namespace engine {

namespace {

// The mesh in coarse cells, each either touched by a triangle or free.
class Cells {
public:
    explicit Cells(const Mesh& mesh) {
        constexpr float along = 32;  // cells along the longest side
        const Vec3 extent = mesh.highest - mesh.lowest;
        size = std::max({extent.x, extent.y, extent.z, 0.01f}) / along;
        start = mesh.lowest - 2 * size;
        count = glm::ivec3(extent / size) + 5;
        isTouched.resize(static_cast<std::size_t>(count.x) * count.y * count.z);
        for (std::size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
            const auto corner = [&](int k) { return mesh.vertices[mesh.indices[i + k]].position; };
            Touch(corner(0), corner(1), corner(2));
        }
    }

    float CellSize() const { return size; }

    bool IsTouched(Vec3 place) const {
        const glm::ivec3 at = glm::floor((place - start) / size);
        if (glm::any(glm::lessThan(at, glm::ivec3(0))) || glm::any(glm::greaterThanEqual(at, count))) return false;
        return isTouched[Index(at)];
    }

private:
    std::size_t Index(glm::ivec3 at) const { return (static_cast<std::size_t>(at.z) * count.y + at.y) * count.x + at.x; }

    void Touch(Vec3 a, Vec3 b, Vec3 c) {
        const float longest = std::max({glm::distance(a, b), glm::distance(b, c), glm::distance(c, a)});
        const int steps = static_cast<int>(longest / size * 1.5f) + 1;
        for (int i = 0; i <= steps; ++i) {
            for (int k = 0; k <= steps - i; ++k) {
                const Vec2 part = Vec2(i, k) / static_cast<float>(steps);
                const Vec3 place = a + (b - a) * part.x + (c - a) * part.y;
                isTouched[Index(glm::floor((place - start) / size))] = true;
            }
        }
    }

    float size;
    Vec3 start;
    glm::ivec3 count;
    std::vector<char> isTouched;
};

}

void ShadeCorners(Mesh& mesh, float strength) {
    if (strength <= 0 || mesh.vertices.empty()) return;
    const Cells cells(mesh);
    constexpr int rays = 14;
    constexpr float clearance = 1.5f;  // in cells: what is nearer to the surface belongs to it
    constexpr float reach = 7;
    for (Vertex& vertex : mesh.vertices) {
        const Vec3 side = Normalized(glm::cross(vertex.normal, std::abs(vertex.normal.y) < 0.9f ? up : right));
        const Vec3 across = glm::cross(vertex.normal, side);
        float dark = 0, all = 0;
        for (int ray = 0; ray < rays; ++ray) {
            const float height = 0.3f + 0.7f * (static_cast<float>(ray) + 0.5f) / rays;
            const float angle = 2.39996f * static_cast<float>(ray);
            const float flat = std::sqrt(1 - height * height);
            const Vec3 way = vertex.normal * height + (side * std::cos(angle) + across * std::sin(angle)) * flat;
            all += height;
            for (float distance = clearance / height; distance < reach; distance += 1.3f) {
                const Vec3 place = vertex.position + way * (distance * cells.CellSize());
                if (place.y >= mesh.lowest.y && !cells.IsTouched(place)) continue;
                dark += height * (1 - distance / reach);
                break;
            }
        }
        // What light is left has been thrown back by warm colours.
        const Vec3 light = 1.0f - Vec3(0.8f, 1, 0.9f) * (strength * dark / all);
        const std::uint32_t color = vertex.color;
        vertex.color = PackColor(Vec3(color & 255, color >> 8 & 255, color >> 16 & 255) / 255.0f * light);
    }
}

}
