/*
 * Answers small geometric questions about points, directions and rotations, many of them as seen
 * from above, with y as the upright axis. Results depend on the arguments alone. The normalized
 * look builds on the plain one and adds the scaling that makes it a unit rotation.
 */
#pragma once

#include <cmath>
#include <numeric>
#include <vector>

#include "engine/maths/vectors.h"

namespace utilities::maths {

struct Vector3Utility {
    using Vec3 = engine::Vec3;

    static float DistanceXZ(Vec3 from, Vec3 to) { return std::hypot(to.x - from.x, to.z - from.z); }
    static Vec3 Avg(const std::vector<Vec3>& values) {
        // An empty list gives the zero vector instead of a division by 0.
        return values.empty() ? Vec3(0) : std::accumulate(values.begin(), values.end(), Vec3(0)) / static_cast<float>(values.size());
    }
    static Vec3 Create(float value) { return Vec3(value); }
    static std::vector<Vec3> CreateArray(float value, int count) { return std::vector<Vec3>(count, Vec3(value)); }

    // Shorter than 1 when the way also leads up or down.
    static Vec3 GetXZDirection(Vec3 velocity) { return engine::Normalized(velocity) * Vec3(1, 0, 1); }
    static Vec3 GetXZDirection(Vec3 current, Vec3 target) { return GetXZDirection(target - current); }
    // It may pass the target.
    static Vec3 MoveTowardsUnclamped(Vec3 current, Vec3 target, float maxDistanceDelta) {
        return current + engine::Normalized(target - current) * maxDistanceDelta;
    }
    // Evenly around, beginning forwards and going on to the right.
    static std::vector<Vec3> GetDirectionsByAngle(int count) {
        std::vector<Vec3> directions;
        for (int i = 0; i < count; ++i) {
            // For a count of 4 the angles are 0, 90, 180 and 270 degrees, so the first two
            // directions are (0, 0, 1) and (1, 0, 0). With a count of 0 the loop does not run and
            // nothing is divided.
            const float angle = glm::radians(360.0f * static_cast<float>(i) / static_cast<float>(count));
            directions.emplace_back(std::sin(angle), 0, std::cos(angle));
        }
        return directions;
    }
};

struct QuaternionUtility {
    using Quat = engine::Quat;

    // Only the turn about the upright axis of a look along `direction`.
    static Quat LookY(engine::Vec3 direction, engine::Vec3 upward = engine::up) {
        const Quat look = engine::LookRotation(direction, upward);
        // Without x and z the quaternion is shorter than 1 as soon as the look also tilts;
        // LookYNormalized scales it back.
        return {look.w, 0, look.y, 0};
    }
    static Quat LookYNormalized(engine::Vec3 direction, engine::Vec3 upward = engine::up) {
        const Quat look = LookY(direction, upward);
        const float length = glm::length(look);
        // The length is 0 when w and y both are. Dividing would then give values that are not
        // numbers, so the answer is no turn at all.
        return length < std::numeric_limits<float>::denorm_min() ? Quat(1, 0, 0, 0) : look / length;
    }
};

}
