#pragma once

#include <cstdint>
#include <initializer_list>
#include <unordered_map>
#include <vector>

#include "engine/maps/map_plan.h"
#include "engine/models/mesh.h"

namespace engine {

// Gathers the faces of a map's ground, each in the part of the mesh where it lies. What lies on top comes first:
// it spares the work on what it hides.
class GroundMesh {
public:
    static constexpr float partSize = 20;  // units; smaller ones leave out more of what isn't in view, and take longer to look through

    explicit GroundMesh(const MapPlan& plan, const Palette& colors);

    std::uint32_t Color(const Paint& paint) const;  // as the map paints it

    // Corners are clockwise, seen from above.
    void AddFlat(std::initializer_list<Vec2> corners, float height, std::uint32_t color);
    void AddSlope(std::initializer_list<Vec3> corners, std::uint32_t color);

    Mesh Finish();

    const Vec2 inner;  // where the fields around the plan begin, from its middle
    const Vec2 outer;  // and end

private:
    using Indices = std::vector<std::uint32_t>;
    struct Corner {
        Vec2 place;
        float height;
        std::uint32_t color;
        bool operator==(const Corner&) const = default;

        struct Hash {
            std::size_t operator()(const Corner& corner) const;
        };
    };

    Indices& PartOf(Vec2 from, Vec2 to);  // opposite corners of a face
    std::uint32_t IndexOf(const Corner& corner);

    const Palette& palette;
    const Vec2 size;  // of the plan
    const glm::ivec2 partCounts;
    std::vector<Indices> parts;  // the first one has what is larger than a part
    std::vector<Indices> partsAround;
    Mesh mesh;
    std::unordered_map<Corner, std::uint32_t, Corner::Hash> flatCorners;  // the index of each
};

}
