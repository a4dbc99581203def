#include "engine/models/flat_overlaps.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace engine {

namespace {

constexpr float hair = 0.03f;        // units: more than a depth buffer needs to tell them apart at the widest view
constexpr float sameHeight = 0.01f;  // what it can't
constexpr float seen = 0.1f;         // square units of a spot that somebody could notice
constexpr int sameColor = 10;        // of 255: nobody sees these flicker

bool DoColorsDiffer(std::uint32_t a, std::uint32_t b) {
    for (int shift = 0; shift < 24; shift += 8) {
        if (std::abs(static_cast<int>(a >> shift & 255) - static_cast<int>(b >> shift & 255)) > sameColor) return true;
    }
    return false;
}

struct Triangle {
    Vec3 corners[3];
    std::size_t first;  // among the mesh's indices
};

// One side of a solid: what it has in one plane.
struct Side {
    std::vector<Triangle> triangles;
    std::size_t solid = 0;
    Vec3 normal{0};
    float height = 0;  // of the plane
    float area = 0;
    std::uint32_t color = 0;
    int layer = 0;  // how many others it lies on
};

float AreaOf(const std::vector<Vec3>& polygon) {
    Vec3 sum{0};
    for (std::size_t i = 2; i < polygon.size(); ++i) sum += glm::cross(polygon[i - 1] - polygon[0], polygon[i] - polygon[0]);
    return glm::length(sum) / 2;
}

// What is left of a triangle inside another one in its plane.
std::vector<Vec3> Shared(const Triangle& own, const Triangle& by, Vec3 normal) {
    std::vector<Vec3> left(std::begin(own.corners), std::end(own.corners)), inside;
    for (int side = 0; side < 3 && !left.empty(); ++side) {
        const Vec3 from = by.corners[side], inwards = glm::cross(normal, by.corners[(side + 1) % 3] - from);
        inside.clear();
        for (std::size_t i = 0; i < left.size(); ++i) {
            const Vec3 start = left[i], end = left[(i + 1) % left.size()];
            const float startsIn = glm::dot(inwards, start - from), endsIn = glm::dot(inwards, end - from);
            if (startsIn >= 0) inside.push_back(start);
            if ((startsIn >= 0) != (endsIn >= 0)) inside.push_back(glm::mix(start, end, startsIn / (startsIn - endsIn)));
        }
        std::swap(left, inside);
    }
    return left;
}

// The largest piece that both have; nothing if nobody would see it.
std::vector<Vec3> SpotOf(const Side& a, const Side& b) {
    std::vector<Vec3> largest;
    float size = seen;
    for (const Triangle& own : a.triangles) {
        for (const Triangle& by : b.triangles) {
            std::vector<Vec3> spot = Shared(own, by, b.normal);
            const float area = AreaOf(spot);
            if (area <= size) continue;
            size = area;
            largest = std::move(spot);
        }
    }
    return largest;
}

// By the way they look, those of each from the lowest plane up. Without solids each triangle counts as one.
using Sides = std::unordered_map<int, std::vector<Side>>;

Sides SidesOf(const Mesh& mesh) {
    constexpr float tiny = 0.01f;  // square units: such a triangle is part of something round
    Sides all;
    std::size_t solid = 0;
    for (std::size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
        if (mesh.solids.empty()) solid = i;
        else if (solid + 1 < mesh.solids.size() && mesh.solids[solid + 1] == i) ++solid;
        const auto corner = [&](std::size_t k) { return mesh.vertices[mesh.indices[i + k]].position; };
        const Triangle triangle{{corner(0), corner(1), corner(2)}, i};
        const Vec3 across = glm::cross(triangle.corners[1] - triangle.corners[0], triangle.corners[2] - triangle.corners[0]);
        const float area = glm::length(across) / 2;
        if (area < tiny || across.y < -area) continue;  // nobody looks from below
        const Vec3 normal = across / (2 * area);
        const glm::ivec3 steps(glm::round(normal * 50.0f));
        std::vector<Side>& sides = all[(steps.x * 128 + steps.y) * 128 + steps.z];
        const float height = glm::dot(normal, triangle.corners[0]);
        auto own = sides.end();
        for (auto last = sides.rbegin(); last != sides.rend() && last->solid == solid; ++last) {
            if (std::abs(last->height - height) < sameHeight / 2) own = last.base() - 1;
        }
        if (own == sides.end()) own = sides.insert(own, {{}, solid, normal, height, 0, mesh.vertices[mesh.indices[i]].color});
        own->triangles.push_back(triangle);
        own->area += area;
    }
    for (auto& [way, sides] : all) {
        std::erase_if(sides, [](const Side& side) { return side.area < seen; });
        std::ranges::stable_sort(sides, {}, &Side::height);
    }
    return all;
}

// Calls `meet` for all sides that flicker: both, and the spot.
void ForEachOverlap(std::vector<Side>& sides, const auto& meet) {
    for (std::size_t i = 0; i < sides.size(); ++i) {
        for (std::size_t k = i + 1; k < sides.size() && sides[k].height - sides[i].height < sameHeight; ++k) {
            if (!DoColorsDiffer(sides[i].color, sides[k].color)) continue;
            if (const std::vector<Vec3> spot = SpotOf(sides[i], sides[k]); !spot.empty()) meet(sides[i], sides[k], spot);
        }
    }
}

}

void RaiseDetails(Mesh& mesh) {
    for (auto& [way, sides] : SidesOf(mesh)) {
        std::vector<std::pair<Side*, Side*>> pairs;  // what lies on what
        ForEachOverlap(sides, [&](Side& a, Side& b, const std::vector<Vec3>&) {
            pairs.push_back(a.area < b.area ? std::pair(&a, &b) : std::pair(&b, &a));
        });
        std::ranges::stable_sort(pairs, std::greater(), [](const auto& pair) { return pair.second->area; });
        for (const auto& [detail, below] : pairs) detail->layer = std::max(detail->layer, below->layer + 1);
        for (const Side& side : sides) {
            if (side.layer == 0) continue;
            std::vector<std::uint32_t> corners;
            for (const Triangle& triangle : side.triangles) {
                corners.insert(corners.end(), &mesh.indices[triangle.first], &mesh.indices[triangle.first] + 3);
            }
            std::ranges::sort(corners);
            corners.erase(std::unique(corners.begin(), corners.end()), corners.end());
            for (const std::uint32_t corner : corners) mesh.vertices[corner].position += side.normal * (hair * static_cast<float>(side.layer));
        }
    }
}

std::optional<Vec3> FindFlicker(const Mesh& mesh) {
    std::optional<Vec3> place;
    float largest = 0;
    for (auto& [way, sides] : SidesOf(mesh)) {
        ForEachOverlap(sides, [&](const Side&, const Side&, const std::vector<Vec3>& spot) {
            const float area = AreaOf(spot);
            if (area <= largest) return;
            largest = area;
            place = Vec3(0);
            for (const Vec3& corner : spot) *place += corner / static_cast<float>(spot.size());
        });
    }
    return place;
}

}
