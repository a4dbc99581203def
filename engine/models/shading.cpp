#include "engine/models/shading.h"

#include <algorithm>
#include <array>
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
        start = mesh.lowest - margin * size;
        count = glm::ivec3(extent / size) + 5;
        isTouched.resize(static_cast<std::size_t>(count.x) * count.y * count.z);
        for (std::size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
            const auto corner = [&](int k) { return InCells(mesh.vertices[mesh.indices[i + k]].position); };
            Touch(corner(0), corner(1), corner(2));
        }
    }

    Vec3 InCells(Vec3 place) const { return (place - start) / size; }

    // Everything below the mesh is ground.
    bool IsTouched(Vec3 inCells) const {
        if (inCells.y < margin) return true;
        if (inCells.x < 0 || inCells.z < 0) return false;
        const glm::ivec3 at(inCells);
        return at.x < count.x && at.y < count.y && at.z < count.z && isTouched[Index(at)];
    }

private:
    std::size_t Index(glm::ivec3 at) const { return (static_cast<std::size_t>(at.z) * count.y + at.y) * count.x + at.x; }

    void Touch(Vec3 a, Vec3 b, Vec3 c) {
        const float longest = std::max({glm::distance(a, b), glm::distance(b, c), glm::distance(c, a)});
        const int steps = static_cast<int>(longest * 1.5f) + 1;
        const Vec3 along = (b - a) / static_cast<float>(steps), across = (c - a) / static_cast<float>(steps);
        for (int i = 0; i <= steps; ++i) {
            Vec3 place = a + along * static_cast<float>(i);
            for (int k = 0; k <= steps - i; ++k, place += across) isTouched[Index(glm::ivec3(place))] = true;
        }
    }

    static constexpr float margin = 2;  // free cells around the mesh

    float size;
    Vec3 start;
    glm::ivec3 count;
    std::vector<char> isTouched;
};

// The same for all surfaces, so worked out once: where each ray passes, around an upright normal.
struct Rays {
    static constexpr int count = 14;
    struct Ray {
        Vec3 way;  // along the surface's side, its other side and its normal
        float clearance;  // in cells: what is nearer to the surface belongs to it
    };
    std::array<Ray, count> all;
    float light = 0;  // of all of them together

    Rays() {
        for (int i = 0; i < count; ++i) {
            const float height = 0.3f + 0.7f * (static_cast<float>(i) + 0.5f) / count;
            const float angle = 2.39996f * static_cast<float>(i);
            const float flat = std::sqrt(1 - height * height);
            all[i] = {{std::cos(angle) * flat, std::sin(angle) * flat, height}, 1.5f / height};
            light += height;
        }
    }
};

void Shade(std::vector<Vertex>& vertices, const Cells& cells, float strength) {
    static const Rays rays;
    constexpr float reach = 7;
    for (Vertex& vertex : vertices) {
        const Vec3 side = Normalized(glm::cross(vertex.normal, std::abs(vertex.normal.y) < 0.9f ? up : right));
        const Vec3 across = glm::cross(vertex.normal, side);
        const Vec3 from = cells.InCells(vertex.position);
        float dark = 0;
        for (const Rays::Ray& ray : rays.all) {
            const Vec3 way = side * ray.way.x + across * ray.way.y + vertex.normal * ray.way.z;
            for (float distance = ray.clearance; distance < reach; distance += 1.3f) {
                if (!cells.IsTouched(from + way * distance)) continue;
                dark += ray.way.z * (1 - distance / reach);
                break;
            }
        }
        // What light is left has been thrown back by warm colours.
        const Vec3 light = 1.0f - Vec3(0.8f, 1, 0.9f) * (strength * dark / rays.light);
        const std::uint32_t color = vertex.color;
        vertex.color = (PackColor(Vec3(color & 255, color >> 8 & 255, color >> 16 & 255) / 255.0f * light) & 0xffffff) | (color & 0xff000000);
    }
}

}

void ShadeCorners(Mesh& mesh, float strength) {
    if (strength <= 0 || mesh.vertices.empty()) return;
    const Cells cells(mesh);
    Shade(mesh.vertices, cells, strength);
    for (Mesh& simpler : mesh.simpler) Shade(simpler.vertices, cells, strength);
}

}
