#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/models/mesh.h"

namespace engine {

// A shape while it is built: flat faces over shared points. Normals come at the end,
// so that one number decides which edges look round and which stay sharp.
class Surface {
public:
    std::vector<Vec3> points;

    int Add(Vec3 point);
    // Corners of a flat, convex face, clockwise seen from outside.
    void AddFace(std::span<const int> corners);
    void AddFace(std::initializer_list<int> corners) { AddFace(std::span(corners.begin(), corners.size())); }

    struct Box {
        Vec3 lowest{0};
        Vec3 highest{0};
    };
    Box Bounds() const;
    Vec3 Size() const { return Bounds().highest - Bounds().lowest; }

    // Turns faces that look at `middle` around: for convex shapes, whose faces then may come in any order of corners.
    void FaceAwayFrom(Vec3 middle);

    // Faces that meet at up to `roundness` degrees are shaded as one round surface. Large faces stay flat and bend
    // the small ones between them, so that a narrow bevel looks like a rounded edge.
    void AppendTo(Mesh& mesh, const Mat4& placement, std::uint32_t color, float roundness) const;

private:
    struct Triangle {
        int corners[3];
    };

    Vec3 AreaNormal(const Triangle& triangle) const;  // as long as twice the triangle's area

    std::vector<Triangle> triangles;
};

}
