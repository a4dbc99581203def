/*
 * Arithmetic for rectangles, boxes and flat triangles. The triangle part works in x and z:
 * GetPointsInside runs over a grid around the corners and asks IsPointInside about each point
 * after moving it towards the centre.
 */
#include "utilities/older/shapes.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

namespace utilities::older {

using engine::Vec3;

std::size_t RectLink::GetHashCode() const {
    std::size_t hash = 0;
    // Multiplying by 31 before each part makes the order count, so swapping x and y usually gives
    // another hash.
    for (const float part : {x, y, width, height}) hash = hash * 31 + std::hash<float>()(part);
    return hash;
}

std::string RectLink::ToString() const { return fmt::format("Rect(x: {}, y: {}, width: {}, height: {})", x, y, width, height); }

float MeshCorners::SizeMax() const { return std::max({Size().x, Size().y, Size().z}); }

MeshCorners& MeshCorners::operator+=(Vec3 offset) {
    min += offset;
    max += offset;
    return *this;
}

MeshCorners& MeshCorners::operator*=(Vec3 factor) {
    min *= factor;
    max *= factor;
    return *this;
}

MeshCorners& MeshCorners::operator/=(Vec3 divisor) {
    for (int axis = 0; axis < 3; ++axis) {
        // Changes only the local copy of the divisor. A box from 4 to 8 on each axis, divided by
        // (2, 0, 1), becomes 2 to 4 in x and stays as it is in y and z.
        if (divisor[axis] == 0) divisor[axis] = 1;
    }
    min /= divisor;
    max /= divisor;
    return *this;
}

std::string MeshCorners::ToString() const {
    return fmt::format("MeshCorners(x: {}::{}, y: {}::{}, z: {}::{})", min.x, max.x, min.y, max.y, min.z, max.z);
}

bool Triangle3::IsPointInside(Vec3 point) const {
    // Negative, so that points on an edge still count despite rounding.
    constexpr float tolerance = -0.0001f;
    // Twice the signed area. Dividing by it cancels the sign, so the corners may run either way
    // round. If it is exactly 0, the quotients aren't finite and no point passes.
    const float area = (b.z - c.z) * (a.x - c.x) + (c.x - b.x) * (a.z - c.z);
    // u, v and 1 - u - v are the weights of a, b and c. With corners (0, 0), (4, 0) and (0, 4) in
    // x and z, the point (1, 1) gets 0.5, 0.25 and 0.25.
    const float u = ((b.z - c.z) * (point.x - c.x) + (c.x - b.x) * (point.z - c.z)) / area;
    const float v = ((c.z - a.z) * (point.x - c.x) + (a.x - c.x) * (point.z - c.z)) / area;
    return u > tolerance && v > tolerance && 1 - u - v > tolerance;
}

std::vector<glm::ivec3> Triangle3::GetPointsInside() const {
    // One more on either side, because points outside the edges can count too: corners from 0 to 4
    // are searched from -1 to 5.
    const auto first = [](float p, float q, float r) { return static_cast<int>(std::floor(std::min({p, q, r}))) - 1; };
    const auto last = [](float p, float q, float r) { return static_cast<int>(std::ceil(std::max({p, q, r}))) + 1; };
    const Vec3 centre = (a + b + c) / 3.0f;
    std::vector<glm::ivec3> points;
    for (int x = first(a.x, b.x, c.x); x <= last(a.x, b.x, c.x); ++x) {
        for (int z = first(a.z, b.z, c.z); z <= last(a.z, b.z, c.z); ++z) {
            const Vec3 point(x, 0, z);
            if (IsPointInside(point + engine::Normalized(centre - point))) points.push_back({x, 0, z});
        }
    }
    return points;
}

}
