#pragma once

#include <cstdint>
#include <initializer_list>
#include <vector>

#include "engine/maps/ground_mesh.h"
#include "engine/maps/kinds_grid.h"
#include "engine/maths/triangulation.h"

namespace engine {

// All that lies flat on the ground: the plan's kinds, and faces on top of them. It becomes a single layer of triangles, as
// few and as large as borders, light and fog allow. What is hidden isn't there, and neighbours share their corners.
class FlatGround {
public:
    FlatGround(const MapPlan& plan, GroundMesh& ground);

    // Corners are clockwise, seen from above. What is higher hides what is below it.
    void AddFace(std::initializer_list<Vec2> corners, float height, std::uint32_t color);
    void AddOutline(Vec2 from, Vec2 to) { lines.push_back({from, to}); }  // of what faces make up: elsewhere no colour may end

    const GroundKind& KindAt(Vec2 place) const { return plan.kinds[LabelAt(place).kind]; }

    void Finish();

private:
    struct Face {
        Vec2 corners[3];
        float height;
        std::uint32_t color;
    };

    GroundKinds::Label LabelAt(Vec2 place) const { return (IsInside(place) ? kinds : kindsAround).At(place); }
    const Face* FaceAt(Vec2 place) const;  // the highest; null where a kind shows
    bool IsOutline(const std::vector<Vec2>& line) const;  // of faces, or the border between two kinds
    std::uint32_t ColorAt(Vec2 place) const;  // 0 where the ground has ended
    std::vector<std::uint32_t> ColorsOf(const Triangulation& triangulation) const;
    void AddSquareOutline(Vec2 half);
    void AddBorder(const std::vector<Vec2>& line, Triangulation& triangulation) const;
    void AddPointsBetween(Triangulation& triangulation, float gap, Vec2 from, Vec2 to) const;
    bool IsInside(Vec2 place) const { return glm::all(glm::lessThan(glm::abs(place), ground.inner)); }

    const MapPlan& plan;
    GroundMesh& ground;
    const KindsGrid kinds, kindsAround;
    std::vector<std::uint32_t> kindColors;
    std::vector<KindsGrid::Line> lines;  // where colours may meet
    std::vector<Face> faces;
    const glm::ivec2 cellCounts;
    std::vector<std::vector<int>> facesIn;  // by cell
};

}
