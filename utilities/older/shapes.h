#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/kinds.h"
#include "engine/maths/area.h"
#include "engine/maths/vectors.h"

namespace utilities::older {

// An authored rectangle.
struct RectLink {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static RectLink Of(const engine::Area& area) { return {area.min.x, area.min.y, area.Size().x, area.Size().y}; }

    operator engine::Area() const { return {{x, y}, {x + width, y + height}}; }
    bool operator==(const RectLink&) const = default;
    std::size_t GetHashCode() const;
    std::string ToString() const;

    static void Describe(engine::Fields<RectLink>& fields) {
        fields("x", &RectLink::x);
        fields("y", &RectLink::y);
        fields("width", &RectLink::width);
        fields("height", &RectLink::height);
    }
};

// The box around a mesh.
struct MeshCorners {
    engine::Vec3 min{0};
    engine::Vec3 max{0};

    engine::Vec3 Size() const { return max - min; }
    float SizeMax() const;
    engine::Vec3 Center() const { return (min + max) * 0.5f; }

    MeshCorners& operator+=(engine::Vec3 offset);
    MeshCorners& operator-=(engine::Vec3 offset) { return *this += -offset; }
    MeshCorners& operator*=(engine::Vec3 factor);
    MeshCorners& operator*=(float factor) { return *this *= engine::Vec3(factor); }
    MeshCorners& operator/=(engine::Vec3 divisor);  // a 0 in it counts as 1
    MeshCorners& operator/=(float divisor) { return *this *= 1 / divisor; }

    std::string ToString() const;
};

// A triangle seen from above: heights don't count.
struct Triangle3 {
    engine::Vec3 a{0};
    engine::Vec3 b{0};
    engine::Vec3 c{0};

    // The whole-numbered points of the ground that it covers, and those up to about one unit outside its edges.
    std::vector<glm::ivec3> GetPointsInside() const;

private:
    bool IsPointInside(engine::Vec3 point) const;
};

}
