#include "utilities/older/vector_extension.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/physics/physics.h"

namespace utilities::older {

using engine::Vec3;

Vec3 Vector3Extension::DivideValues(Vec3 a, Vec3 b) {
    for (int i = 0; i < 3; ++i) a[i] /= b[i] == 0 ? 1 : b[i];
    return a;
}

Vec3 Vector3Extension::Rotate(Vec3 point, Vec3 center, Vec3 rotate) {
    Vec3 way = point - center;
    for (int i = 0; i < 3; ++i) {
        Vec3 axis(0);
        axis[i] = 1;
        way = glm::angleAxis(glm::radians(rotate[i]), axis) * way;
    }
    return center + way;
}

bool Vector3Extension::IsInsideXZ(Vec3 position, const std::vector<Vec3>& polygon) {
    bool isInside = false;
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        const Vec3 to = polygon[i], from = polygon[i == 0 ? polygon.size() - 1 : i - 1];
        const bool isCrossed = (position.z < from.z) != (position.z < to.z);
        if (isCrossed && position.x < to.x + (position.z - to.z) * (from.x - to.x) / (from.z - to.z)) isInside = !isInside;
    }
    return isInside;
}

bool Vector3Extension::IsContainNearest(const std::vector<Vec3>& positions, Vec3 position, float distance) {
    return std::any_of(positions.begin(), positions.end(), [&](Vec3 each) { return glm::distance(each, position) < distance; });
}

std::vector<Vec3>& Vector3Extension::FilterNearest(std::vector<Vec3>& list, const std::vector<Vec3>& filter, float distance) {
    std::erase_if(list, [&](Vec3 each) { return IsContainNearest(filter, each, distance); });
    return list;
}

std::vector<Vec3>& Vector3Extension::FilterLineCast(std::vector<Vec3>& list, Vec3 from, int layerMask) {
    std::erase_if(list, [&](Vec3 each) { return engine::Physics::LineCast(from, each, layerMask).has_value(); });
    return list;
}

std::string ColorExtension::ToHex(const engine::Color& color) {
    const auto byte = [](float part) { return static_cast<int>(std::clamp(part, 0.0f, 1.0f) * 255); };
    return fmt::format("#{:02X}{:02X}{:02X}", byte(color.r), byte(color.g), byte(color.b));
}

}
