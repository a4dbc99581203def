/*
 * Converts between angles in degrees and quaternions, builds rotations from directions and moves
 * values in limited steps. `ToAngles` reads its angles from the matrix that the turning order of
 * `FromAngles` yields, so the two can only be changed together. The rotations made from directions
 * get their axes from `Normalized` and compare them with an exact 0 to notice that there is none.
 */
#include "engine/maths/vectors.h"

#include <cmath>

#include <glm/gtc/matrix_transform.hpp>

namespace engine {

namespace {

constexpr float shortestDirection = 0.00001f;

float Wrapped(float degrees) {
    const float wrapped = std::fmod(degrees, 360.0f);
    // -30 becomes 330. The second fmod is for tiny negative angles: adding 360 to them rounds to
    // 360 itself, which has to become 0.
    return wrapped < 0 ? std::fmod(wrapped + 360.0f, 360.0f) : wrapped;
}

}

Quat FromAngles(Vec3 degrees) {
    const Vec3 half = glm::radians(degrees) * 0.5f;
    const Quat aboutX(std::cos(half.x), std::sin(half.x), 0, 0);
    const Quat aboutY(std::cos(half.y), 0, std::sin(half.y), 0);
    const Quat aboutZ(std::cos(half.z), 0, 0, std::sin(half.z));
    return aboutY * aboutX * aboutZ;
}

Vec3 ToAngles(const Quat& rotation) {
    const glm::mat3 matrix = glm::mat3_cast(rotation);
    const float sinX = -matrix[2][1];
    if (std::abs(sinX) > 0.99999f) {  // looking straight up or down: y and z turn about the same axis
        return {sinX > 0 ? 90.0f : 270.0f, Wrapped(glm::degrees(std::atan2(-matrix[0][2], matrix[0][0]))), 0};
    }
    // asin only reaches from -90 to 90, so an x of 120 comes back as 60, with y and z half a turn
    // further: other angles, but the same rotation.
    return {Wrapped(glm::degrees(std::asin(sinX))), Wrapped(glm::degrees(std::atan2(matrix[2][0], matrix[2][2]))),
            Wrapped(glm::degrees(std::atan2(matrix[0][1], matrix[1][1])))};
}

Quat LeanTowards(Vec3 way, float degrees) {
    const Vec3 axis = Normalized(glm::cross(up, way));
    return axis == Vec3(0) ? Quat(1, 0, 0, 0) : glm::angleAxis(glm::radians(degrees), axis);
}

Quat LookRotation(Vec3 direction, Vec3 upwards) {
    const Vec3 ahead = Normalized(direction);
    if (ahead == Vec3(0)) return {1, 0, 0, 0};
    Vec3 side = Normalized(glm::cross(upwards, ahead));
    // `ahead` runs along `upwards`, which leaves the side open. The x axis helps out unless
    // `ahead` is close to it, where the cross product would shrink towards 0.
    if (side == Vec3(0)) side = std::abs(ahead.x) < 0.9f ? Normalized(glm::cross(Vec3(1, 0, 0), ahead)) : Vec3(0, 0, 1);
    return glm::quat_cast(glm::mat3(side, glm::cross(ahead, side), ahead));
}

Vec2 Normalized(Vec2 vector) {
    const float length = glm::length(vector);
    return length > shortestDirection ? vector / length : Vec2(0);
}

Vec3 Normalized(Vec3 vector) {
    const float length = glm::length(vector);
    return length > shortestDirection ? vector / length : Vec3(0);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float maxDistance) {
    const Vec3 way = to - from;
    const float distance = glm::length(way);
    return distance <= maxDistance || distance == 0 ? to : from + way * (maxDistance / distance);
}

float MoveTowards(float from, float to, float maxDistance) {
    return std::abs(to - from) <= maxDistance ? to : from + std::copysign(maxDistance, to - from);
}

}
