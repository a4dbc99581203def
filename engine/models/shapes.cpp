/*
 * Builds solids as a `Surface` of points and triangles, leaving normals for later. Round solids
 * take two steps: `Cylinder`, `Ball` and `Capsule` return a profile, which `Simplify` can thin
 * out, and `Lathe` turns it about the upright axis. `Extrusion` first makes its outline clockwise,
 * because `Inset` and `Triangulate` take the right-hand side of each edge as the inside. `Box` has
 * its faces turned outwards while it is still centred, and only then lifts, tapers and shifts its
 * points.
 */
#include "engine/models/shapes.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <numeric>

namespace engine::shapes {

namespace {

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

// Negative for a clockwise outline: the square (0, 0), (1, 0), (1, 1), (0, 1) runs the other way
// and gives +1.
float SignedArea(std::span<const Vec2> outline) {
    float area = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) area += Cross(outline[i], outline[(i + 1) % outline.size()]) / 2;
    return area;
}

// The outline moved inwards by `distance`, its corners kept. Clockwise outlines only.
std::vector<Vec2> Inset(std::span<const Vec2> outline, float distance) {
    std::vector<Vec2> result;
    const std::size_t count = outline.size();
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 before = Normalized(outline[i] - outline[(i + count - 1) % count]);
        const Vec2 after = Normalized(outline[(i + 1) % count] - outline[i]);
        // The sum of both edges' normals. Dividing it by half its squared length keeps the new
        // corner `distance` from both edges: at a right angle it moves by `distance` along each.
        // The lower limit of 0.5 caps the move at twice `distance`.
        const Vec2 inwards = Vec2(before.y, -before.x) + Vec2(after.y, -after.x);
        // Sharp corners would run far away.
        result.push_back(outline[i] + inwards * (distance / std::max(glm::dot(inwards, inwards) / 2, 0.5f)));
    }
    return result;
}

// Cuts a clockwise outline into triangles, one convex corner after the other.
std::vector<std::array<int, 3>> Triangulate(std::span<const Vec2> outline) {
    std::vector<std::array<int, 3>> triangles;
    std::vector<int> left(outline.size());
    std::iota(left.begin(), left.end(), 0);
    const auto isEar = [&](std::size_t i) {
        const int a = left[(i + left.size() - 1) % left.size()], b = left[i], c = left[(i + 1) % left.size()];
        // Convex corners of a clockwise outline have a negative cross product; hollow and straight
        // ones cannot be cut off.
        if (Cross(outline[b] - outline[a], outline[c] - outline[b]) >= 0) return false;
        return std::none_of(left.begin(), left.end(), [&](int other) {
            if (other == a || other == b || other == c) return false;
            const Vec2 p = outline[other];
            const auto isInside = [&](int from, int to) { return Cross(outline[to] - outline[from], p - outline[from]) <= 0; };
            return isInside(a, b) && isInside(b, c) && isInside(c, a);
        });
    };
    while (left.size() >= 3) {
        std::size_t ear = 0;
        while (ear < left.size() && !isEar(ear)) ++ear;
        if (ear == left.size()) break;  // an outline that crosses itself: keep what there is
        triangles.push_back({left[(ear + left.size() - 1) % left.size()], left[ear], left[(ear + 1) % left.size()]});
        left.erase(left.begin() + static_cast<std::ptrdiff_t>(ear));
    }
    return triangles;
}

}

Surface Box(Vec3 size, float bevel, Vec2 top, Vec2 shift) {
    const Vec3 half = size / 2.0f;
    bevel = std::min({bevel, half.x, half.y, half.z});
    Surface surface;
    // Each corner has one point on each of its three faces; without a bevel they are the same.
    int corner[2][2][2][3];
    for (int x = 0; x < 2; ++x) for (int y = 0; y < 2; ++y) for (int z = 0; z < 2; ++z) {
        const Vec3 side{x ? 1 : -1, y ? 1 : -1, z ? 1 : -1};
        for (int face = 0; face < 3; ++face) {
            if (bevel <= 0 && face > 0) {
                corner[x][y][z][face] = corner[x][y][z][0];
                continue;
            }
            // On its own face's plane, and drawn back by `bevel` along the other two axes: a cube
            // of size 2 with bevel 0.25 has (1, 0.75, 0.75) for face 0.
            Vec3 inner = half - Vec3(bevel);
            inner[face] = half[face];
            corner[x][y][z][face] = surface.Add(side * inner);
        }
    }
    // Six sides, and with a bevel also twelve strips along the edges and eight corner triangles,
    // not yet all facing outwards.
    for (int a = 0; a < 2; ++a) {
        surface.AddFace({corner[a][0][0][0], corner[a][0][1][0], corner[a][1][1][0], corner[a][1][0][0]});
        surface.AddFace({corner[0][a][0][1], corner[0][a][1][1], corner[1][a][1][1], corner[1][a][0][1]});
        surface.AddFace({corner[0][0][a][2], corner[0][1][a][2], corner[1][1][a][2], corner[1][0][a][2]});
        if (bevel <= 0) continue;
        for (int b = 0; b < 2; ++b) {
            surface.AddFace({corner[0][a][b][1], corner[0][a][b][2], corner[1][a][b][2], corner[1][a][b][1]});
            surface.AddFace({corner[a][0][b][0], corner[a][0][b][2], corner[a][1][b][2], corner[a][1][b][0]});
            surface.AddFace({corner[a][b][0][0], corner[a][b][0][1], corner[a][b][1][1], corner[a][b][1][0]});
            for (int c = 0; c < 2; ++c) surface.AddFace({corner[a][b][c][0], corner[a][b][c][1], corner[a][b][c][2]});
        }
    }
    // Has to come before the box is lifted: after that the origin lies in the underside, and the
    // test could not tell which way that face looks.
    surface.FaceAwayFrom(Vec3(0));
    for (Vec3& point : surface.points) {
        point.y += half.y;
        // From 0 at the bottom to 1 at the top. With top.x 0.5 and shift.x 0.2, a point halfway up
        // has its x scaled by 0.75 and then moved by 0.1.
        const float height = size.y > 0 ? point.y / size.y : 0;
        point.x = point.x * std::lerp(1.0f, top.x, height) + shift.x * height;
        point.z = point.z * std::lerp(1.0f, top.y, height) + shift.y * height;
    }
    return surface;
}

Surface Lathe(std::span<const Vec2> outline, int sides, float ribs) {
    Surface surface;
    const bool isClosed = outline.size() > 2 && outline.front() == outline.back();
    std::vector<int> below;
    for (const Vec2& ring : outline) {
        std::vector<int> here;
        // A ring of radius 0 becomes a single point that the triangles at a tip share.
        for (int i = 0; i < (ring.x > 0 ? sides : 1); ++i) {
            // Half a step on, so that four sides give a square that stands straight.
            const float angle = 2 * std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f) / static_cast<float>(sides);
            const float radius = ring.x * (i % 2 == 1 ? 1 - ribs : 1);
            here.push_back(surface.Add({radius * std::cos(angle), ring.y, radius * std::sin(angle)}));
        }
        const auto at = [&](const std::vector<int>& points, int i) { return points[points.size() == 1 ? 0 : i % sides]; };
        for (int i = 0; !below.empty() && i < sides; ++i) {
            // Two triangles for each side, less the one that would collapse where a ring is a
            // single point.
            if (here.size() > 1) surface.AddFace({at(below, i), at(here, i), at(here, i + 1)});
            if (below.size() > 1) surface.AddFace({at(below, i), at(here, i + 1), at(below, i + 1)});
        }
        if (below.empty() && here.size() > 1 && !isClosed) surface.AddFace(here);
        below = std::move(here);
    }
    // Reversed so that the last ring's face looks the opposite way to the first one's.
    std::reverse(below.begin(), below.end());
    if (below.size() > 1 && !isClosed) surface.AddFace(below);
    return surface;
}

std::vector<Vec2> Cylinder(float radius, float topRadius, float height, float bevel) {
    if (bevel <= 0) return {{radius, 0}, {topRadius, height}};
    bevel = std::min(bevel, height / 2);
    std::vector<Vec2> outline{{std::max(radius - bevel, 0.0f), 0}, {radius, bevel}};
    // A cone's tip gets no second ring. Radius 1 at both ends, height 2 and bevel 0.1 give (0.9,
    // 0), (1, 0.1), (1, 1.9), (0.9, 2).
    if (topRadius > 0) outline.push_back({topRadius, height - bevel});
    outline.push_back({std::max(topRadius - bevel, 0.0f), height});
    return outline;
}

std::vector<Vec2> Ball(float radius, float height, int rows) {
    std::vector<Vec2> outline{{0, 0}};
    for (int i = 1; i < rows; ++i) {
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(rows);
        outline.push_back({radius * std::sin(angle), height * (1 - std::cos(angle)) / 2});
    }
    outline.push_back({0, height});
    return outline;
}

std::vector<Vec2> Capsule(float radius, float height, int rows) {
    // An even number of rows puts a point at the widest place, where the ball can be parted: 5
    // rows become 4.
    std::vector<Vec2> outline = Ball(radius, std::min(2 * radius, height), 2 * std::max(rows / 2, 1));
    const std::size_t middle = outline.size() / 2;
    const float stretch = height - outline.back().y;
    const Vec2 widest = outline[middle];
    // The upper half rises and a copy of the widest point stays behind, which gives the straight
    // side: radius 1 and height 5 put its ends at heights 1 and 4. Without any stretch the copy
    // would only double a ring.
    for (std::size_t i = middle; i < outline.size(); ++i) outline[i].y += stretch;
    if (stretch > 0) outline.insert(outline.begin() + static_cast<std::ptrdiff_t>(middle), widest);
    return outline;
}

void Simplify(std::vector<Vec2>& outline, float tolerance) {
    const auto offLine = [&](std::size_t i) {
        const Vec2 way = outline[i + 1] - outline[i - 1], own = outline[i] - outline[i - 1];
        const float length = glm::length(way);
        return length > 0 ? std::abs(Cross(way, own)) / length : glm::length(own);
    };
    while (outline.size() > 3) {
        std::size_t nearest = 1;
        // The two ends are never candidates, so a closed profile stays closed. Distances are
        // measured anew after each removal, because neighbours have changed.
        for (std::size_t i = 2; i + 1 < outline.size(); ++i) {
            if (offLine(i) < offLine(nearest)) nearest = i;
        }
        if (offLine(nearest) >= tolerance) return;
        outline.erase(outline.begin() + static_cast<std::ptrdiff_t>(nearest));
    }
}

Surface Extrusion(std::span<const Vec2> given, float depth, float bevel) {
    std::vector<Vec2> outline(given.begin(), given.end());
    if (SignedArea(outline) > 0) std::reverse(outline.begin(), outline.end());
    bevel = std::min(bevel, depth / 2);

    Surface surface;
    const int count = static_cast<int>(outline.size());
    const auto addRing = [&](std::span<const Vec2> ring, float z) {
        for (const Vec2& point : ring) surface.Add({point, z});
    };
    const std::vector<Vec2> cap = bevel > 0 ? Inset(outline, bevel) : outline;
    if (bevel > 0) addRing(cap, -depth / 2);
    addRing(outline, -depth / 2 + bevel);
    addRing(outline, depth / 2 - bevel);
    if (bevel > 0) addRing(cap, depth / 2);

    // The first point of the last ring: four corners with a bevel make 16 points, and `last` is
    // 12.
    const int last = static_cast<int>(surface.points.size()) - count;
    for (int ring = 0; ring < last; ring += count) {
        for (int i = 0; i < count; ++i) {
            const int next = (i + 1) % count;
            surface.AddFace({ring + i, ring + count + i, ring + count + next, ring + next});
        }
    }
    // The cap is the first ring, so its indices are the surface's own. The far cap adds `last` and
    // swaps two corners to face the other way.
    for (const auto& [a, b, c] : Triangulate(cap)) {
        surface.AddFace({a, b, c});
        surface.AddFace({last + a, last + c, last + b});
    }
    return surface;
}

}
