#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

// x points right, y up, z away from the camera. Angles are degrees.
namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;
using Color = glm::vec4;  // red, green, blue, alpha from 0 to 1

inline constexpr Vec3 right{1, 0, 0};
inline constexpr Vec3 up{0, 1, 0};
inline constexpr Vec3 forward{0, 0, 1};

// Turns about z, then x, then y.
Quat FromAngles(Vec3 degrees);
// Each angle from 0 to 360, 360 left out.
Vec3 ToAngles(const Quat& rotation);
// Looks along `direction`; without a direction, no rotation.
Quat LookRotation(Vec3 direction, Vec3 upwards = up);
Quat LeanTowards(Vec3 way, float degrees);  // from upright; not at all without a way

// A vector of length up to 0.00001 has no direction: the result is 0.
Vec2 Normalized(Vec2 vector);
Vec3 Normalized(Vec3 vector);

Vec3 MoveTowards(Vec3 from, Vec3 to, float maxDistance);
float MoveTowards(float from, float to, float maxDistance);

}
