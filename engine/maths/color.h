#pragma once

#include <cstdint>

#include "engine/maths/vectors.h"

namespace engine {

// With less of its colour, from 0 to 1, and more of another one. It stays as bright as before.
inline Color Pale(const Color& color, float amount, const Color& other = Color(1)) {
    constexpr Vec3 light(0.3f, 0.59f, 0.11f);
    const float brightness = glm::dot(Vec3(color), light) / glm::max(glm::dot(Vec3(other), light), 0.01f);
    return {glm::mix(Vec3(color), Vec3(other) * brightness, amount), color.a};
}

// Four bytes, as vertices hold them: red in the lowest, alpha in the highest. Parts outside 0 to 1 are cut off.
inline std::uint32_t PackColor(const Color& color) {
    const Color bytes = glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f;
    return static_cast<std::uint32_t>(bytes.r) | static_cast<std::uint32_t>(bytes.g) << 8 |
           static_cast<std::uint32_t>(bytes.b) << 16 | static_cast<std::uint32_t>(bytes.a) << 24;
}
inline std::uint32_t PackColor(Vec3 color) { return PackColor(Color(color, 1)); }

}
